/*
 * Reads one line of a plan into a wish. The first word picks the outline, and each later
 * name=value word is looked up in tables that lead from the name to the member it sets. The checks
 * wait until all words are read, since they compare several members with each other and with the
 * outline, and the words may come in any order.
 */
#include "Tools/Levels/Wish.hpp"

#include <algorithm>
#include <map>
#include <sstream>
#include <stdexcept>

namespace Corvanne::Gameplay::Levels {

// An empty part in the middle is kept, but not one after the last sign: "a,,b" gives three parts
// and "a," one.
static std::vector<std::string> Split(const std::string& text, char sign)
{
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, sign);)
        parts.push_back(part);
    return parts;
}

Wish Wish::Parse(std::string_view line, const Outlines& outlines)
{
    Wish wish;
    // A new whole-number wish needs only an entry here; reading and the range check both go
    // through this table.
    std::map<std::string, int Wish::*> numbers{
        {"kinds", &Wish::Kinds}, {"loose", &Wish::Loose}, {"locked", &Wish::Locked}, {"hidden", &Wish::Hidden},
        {"ice", &Wish::Ice},     {"frost", &Wish::Frost}, {"ovens", &Wish::Ovens},   {"bakes", &Wish::Bakes},
        {"long", &Wish::Long},   {"shut", &Wish::Shut}};
    std::map<std::string, double Wish::*> shares{
        {"ease", &Wish::Ease}, {"moves", &Wish::Moves}, {"across", &Wish::Across}, {"down", &Wish::Down}};
    std::map<std::string, std::vector<std::string> Wish::*> lists{{"draw", &Wish::Draw}, {"look", &Wish::Look}};

    std::istringstream words{std::string(line)};
    std::string word;
    words >> word;
    auto outline = outlines.find(word);
    if (outline == outlines.end())
        throw std::invalid_argument("\"" + word + "\" is not an outline");
    wish.Outline = outline->second;
    while (words >> word) {
        auto equals = word.find('=');
        // A word without an equals sign gets an empty value, which no table accepts, so it ends in
        // the exception below.
        auto name = word.substr(0, equals), value = equals == word.npos ? "" : word.substr(equals + 1);
        if (auto number = numbers.find(name); number != numbers.end() && !value.empty())
            wish.*number->second = std::stoi(value);
        else if (auto share = shares.find(name); share != shares.end() && !value.empty())
            wish.*share->second = std::stod(value);
        else if (auto list = lists.find(name); list != lists.end() && !value.empty())
            wish.*list->second = Split(value, ',');
        else
            throw std::invalid_argument("\"" + word + "\" is not a wish");
    }
    // Checked before the sums below, which therefore stay small.
    constexpr int most = 100;
    for (auto& [name, number] : numbers)
        if (wish.*number < 0 || wish.*number > most)
            throw std::invalid_argument(name + " has to lie between 0 and " + std::to_string(most));
    auto& outlined = wish.Outline.Boxes;
    auto boxes = static_cast<int>(outlined.size());
    // Nine boxes with one locked and one oven leave five kinds and two free boxes.
    if (wish.Kinds == 0)
        wish.Kinds = boxes - wish.Locked - wish.Ovens - 2;
    // The first test also catches a derived number that fell to zero or below. Shut slots need one
    // box more, however many they are: three locked, two ovens and shut=1 take six.
    if (wish.Kinds < 1 || std::max(wish.Kinds, wish.Locked + wish.Ovens + (wish.Shut > 0)) > boxes)
        throw std::invalid_argument("there are too few boxes");
    if (wish.Long > wish.Kinds)
        throw std::invalid_argument("there are too few kinds");
    // Number and lengths both have to fit: "draw=ab,cd" suits only an outline of two boxes with
    // two cells each.
    auto isDrawn = [](auto& drawn, auto& box) { return std::ssize(drawn) == box.Size; };
    if (!wish.Draw.empty() && !std::ranges::equal(wish.Draw, outlined, isDrawn))
        throw std::invalid_argument("the drawing's boxes differ from the outline's");
    return wish;
}

} // namespace Corvanne::Gameplay::Levels
