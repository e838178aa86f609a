#pragma once

#include "Engine/Render/SpriteRenderer.hpp"
#include "Game/Board/Packages/PackageAnimator.hpp"

namespace Corvanne::Pimbrel {

// Lets a screen's template refer to the parts of the package that it shows.
class PackageUI final : public Component {
public:
    Handle<SpriteRenderer> Shadow;

    PackageAnimator& Animator() const { return *_animator; }

    static void Describe(MemberTable& table);

private:
    Handle<PackageAnimator> _animator;
};

} // namespace Corvanne::Pimbrel
