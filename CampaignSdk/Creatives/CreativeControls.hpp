#pragma once

#include "Engine/Widgets/Button.hpp"

#include <vector>

namespace Corvanne::Orbisk {

// What the game has to find in a bundle. Some offers add to it.
class CreativeControls : public Component {
public:
    Handle<Button> CloseButton;
    std::vector<Handle<Graphic>> ColoredParts; // take the colour of the creative's background
    std::vector<Handle<Graphic>> OpacityParts; // take its opacity
    std::vector<Handle<Button>> ItemsButtons;  // one for each product

    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Orbisk
