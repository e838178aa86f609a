/*
 * Goes through the labels under every root and prints a warning for each shown text whose layout
 * doesn't fit, once per wording.
 */
#include "Engine/Walk/TextCheck.hpp"

#include "Engine/Render/Label.hpp"
#include "Engine/Scene/World.hpp"

#include <cctype>
#include <fmt/format.h>

namespace Corvanne {

void TextCheck::Look()
{
    for (auto& root : World::Roots())
        for (auto label : root->GetAllInChildren<Label>()) {
            if (label->Text.empty() || label->ShownColor().a == 0 || label->Layout().Fits())
                continue;
            auto name = fmt::format("{}: \"{}\"", label->GetNode().Path(), label->Text);
            auto key = name;
            // With digits made 0, "Score 17" and "Score 42" share one key, while "Score 100" gets
            // its own.
            std::ranges::replace_if(key, [](unsigned char c) { return std::isdigit(c); }, '0');
            if (_found.insert(key).second)
                fmt::print(stderr, "warning: a text doesn't fit its place: {}\n", name);
        }
}

} // namespace Corvanne
