#pragma once

#include "Engine/Scene/Node.hpp"
#include "Utilities/Json.hpp"

#include <memory>
#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// A screen or a badge that is loaded whole: the text of one template, with a BundledTemplate at its top. It uses the
// components and pictures that the game has; it brings no code.
class AssetBundle {
public:
    // Throws, with the place of the mistake, for what isn't such a template. The name is for messages.
    static AssetBundle FromBytes(const std::string& text, std::string_view name);

    // A fresh copy, not yet in the world and not injected.
    std::shared_ptr<Node> MakeMainObject() const;

private:
    Utilities::Json _template;
    std::string _name;
};

} // namespace Corvanne::Orbisk
