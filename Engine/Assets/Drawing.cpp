/*
 * Cuts one named picture out of an SVG drawing by searching its text, without a full XML parser.
 * PartOf finds the view with that id and gives the root tag the view's size and box; the content
 * stays whole, and the box decides what is seen.
 */
#include "Engine/Assets/Drawing.hpp"

#include <algorithm>
#include <fmt/format.h>
#include <sstream>

namespace Corvanne::Drawing {

namespace {

std::string Without(std::string tag, std::string_view name)
{
    auto value = AttributeOf(tag, name);
    // The value points into tag, so its address gives the place. For width="24" the cut starts 7
    // characters before the value and takes 5 + 2 + 3 = 10.
    if (!value.empty())
        tag.erase(static_cast<std::size_t>(value.data() - tag.data()) - name.size() - 2,
                  name.size() + value.size() + 3);
    return tag;
}

} // namespace

std::string_view AttributeOf(std::string_view tag, std::string_view name)
{
    for (auto at = tag.find(name); at != tag.npos; at = tag.find(name, at + 1)) {
        auto value = tag.substr(at + name.size());
        // The space before the name keeps "width" from matching in "stroke-width". value[1] is the
        // opening quote, so the same kind has to close it.
        if (at > 0 && std::isspace(static_cast<unsigned char>(tag[at - 1])) &&
            (value.starts_with("=\"") || value.starts_with("='")))
            return value.substr(2, value.find(value[1], 2) - 2);
    }
    return {};
}

std::optional<std::string> PartOf(std::string_view drawing, std::string_view name)
{
    auto root = drawing.find("<svg"), content = drawing.find('>', root);
    if (content == drawing.npos)
        return std::nullopt;
    for (auto at = drawing.find("<view", content); at != drawing.npos; at = drawing.find("<view", at + 1)) {
        auto view = drawing.substr(at, drawing.find('>', at) - at);
        std::string box(AttributeOf(view, "viewBox")), x, y, width, height;
        std::ranges::replace(box, ',', ' ');
        if (AttributeOf(view, "id") != name || !(std::istringstream(box) >> x >> y >> width >> height))
            continue;
        std::string tag(drawing.substr(root, content - root));
        for (auto old : {"width", "height", "viewBox"})
            tag = Without(std::move(tag), old);
        // A box of "24,0,16,16" gives width 16, height 16 and viewBox "24 0 16 16". The rest of
        // the drawing starts with the root's own closing bracket.
        return fmt::format(R"({} width="{}" height="{}" viewBox="{}"{})", tag, width, height, box,
                           drawing.substr(content));
    }
    return std::nullopt;
}

} // namespace Corvanne::Drawing
