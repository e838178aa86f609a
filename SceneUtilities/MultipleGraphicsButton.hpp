#pragma once

#include "Engine/Widgets/Button.hpp"

#include <vector>

namespace Corvanne::Utilities {

// A button that colours more than one picture by its state.
class MultipleGraphicsButton final : public Button {
public:
    std::vector<Handle<Graphic>> GraphicsList; // besides the button's own

    void LateUpdate() override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Utilities
