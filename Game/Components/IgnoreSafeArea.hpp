#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Pimbrel {

// Stretches its rectangle, which lies in a safe area, back over the whole height of the screen: for backgrounds that
// may well run under a camera hole.
class IgnoreSafeArea final : public Component {
public:
    void ApplySize();

    void Started() override;
    static void Describe(MemberTable& table);

private:
    bool _applyOnStart = true;
};

} // namespace Corvanne::Pimbrel
