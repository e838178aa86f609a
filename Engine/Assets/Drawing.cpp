#include "Engine/Assets/Drawing.hpp"

#include <algorithm>
#include <array>
#include <charconv>
#include <fmt/format.h>
#include <limits>
#include <numeric>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace Corvanne::Drawing {

namespace {

constexpr std::size_t MostBytes = 1 << 20, MostNumbers = 50'000;
constexpr int MostParts = 1000;
constexpr double MostDashes = 100'000;
// How much longer a line can be than its numbers together: a circle is 6.3 times its radius.
constexpr double LongestLine = 6.3;
constexpr std::array Shapes{"path", "rect", "circle", "ellipse", "line", "polyline", "polygon"};

std::string Without(std::string tag, std::string_view name)
{
    auto value = AttributeOf(tag, name);
    if (!value.empty())
        tag.erase(static_cast<std::size_t>(value.data() - tag.data()) - name.size() - 2,
                  name.size() + value.size() + 3);
    return tag;
}

// All numbers of a text, but for those in colours.
std::vector<double> NumbersOf(std::string_view text)
{
    std::vector<double> numbers;
    auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
    for (auto at = text.begin(); at != text.end();) {
        double number = 0;
        if (*at == '#')
            at = std::find_if_not(at + 1, text.end(), [](unsigned char letter) { return std::isalnum(letter); });
        else if (!isDigit(*at) && *at != '.')
            ++at;
        else if (auto end = std::from_chars(at, text.end(), number).ptr; end == at)
            ++at;
        else {
            numbers.push_back(number);
            at = end;
        }
    }
    return numbers;
}

double Sum(const std::vector<double>& numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0.0); }

// The length of the shortest dash that a part of a drawing asks for, or none.
std::optional<double> ShortestDash(std::string_view part)
{
    constexpr std::string_view name = "stroke-dasharray";
    std::optional<double> shortest;
    for (auto at = part.find(name); at != part.npos; at = part.find(name, at + 1)) {
        auto list = part.substr(at + name.size());
        list.remove_prefix(std::min(list.find_first_not_of(" \t\r\n=:\"'"), list.size()));
        list = list.substr(0, list.find_first_of(";\"'}"));
        auto dashes = NumbersOf(list);
        if (auto sum = Sum(dashes); sum > 0) { // else the line is whole
            auto length = list.contains('%') ? std::numeric_limits<double>::min() : sum / std::ssize(dashes);
            shortest = std::min(length, shortest.value_or(length));
        }
    }
    return shortest;
}

} // namespace

std::string_view AttributeOf(std::string_view tag, std::string_view name)
{
    for (auto at = tag.find(name); at != tag.npos; at = tag.find(name, at + 1)) {
        auto value = tag.substr(at + name.size());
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
        return fmt::format(R"({} width="{}" height="{}" viewBox="{}"{})", tag, width, height, box,
                           drawing.substr(content));
    }
    return std::nullopt;
}

void MustBeSimple(std::string_view drawing)
{
    if (drawing.size() > MostBytes || std::ranges::count(drawing, '<') > MostParts ||
        NumbersOf(drawing).size() > MostNumbers)
        throw std::runtime_error("it has too many parts to be drawn");
    double dashes = 0;
    std::optional<double> inherited;
    for (auto at = drawing.find('<'); at != drawing.npos;) {
        auto next = drawing.find('<', at + 1);
        auto part = drawing.substr(at, next - at);
        auto dash = ShortestDash(part);
        auto isShape = [&](std::string_view shape) { return part.substr(1).starts_with(shape); };
        if (dash && std::ranges::none_of(Shapes, isShape))
            inherited = std::min(*dash, inherited.value_or(*dash));
        if (!dash)
            dash = inherited;
        if (dash)
            dashes += LongestLine * Sum(NumbersOf(Without(std::string(part), "id"))) / *dash;
        at = next;
    }
    if (!(dashes < MostDashes))
        throw std::runtime_error("it has too many dashes to be drawn");
}

} // namespace Corvanne::Drawing
