#include "Tools/Levels/Wish.hpp"

#include <algorithm>
#include <map>
#include <sstream>
#include <stdexcept>

namespace Corvanne::Gameplay::Levels {

static std::vector<std::string> Split(const std::string& text, char sign)
{
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, sign);)
        parts.push_back(part);
    return parts;
}

int Wish::Boxes() const
{
    int boxes = 0;
    for (auto& row : Rows)
        for (char sign : row)
            boxes += sign == '-' ? LyingIn(row) : sign - '0';
    return boxes;
}

int Wish::LyingIn(const std::string& row) const { return (HeightOf(row) + 1) / 2; }

int Wish::WidthOf(const std::string& row) const
{
    int columns = 0;
    for (char sign : row)
        columns += sign == '-' ? High : (sign - '0') * (1 + Apart);
    return columns - Apart;
}

bool Wish::HasLying() const
{
    return std::ranges::any_of(Rows, [](auto& row) { return row.contains('-'); });
}

Wish Wish::Parse(std::string_view line)
{
    Wish wish;
    std::map<std::string, int Wish::*> numbers{
        {"high", &Wish::High},     {"kinds", &Wish::Kinds}, {"loose", &Wish::Loose}, {"locked", &Wish::Locked},
        {"hidden", &Wish::Hidden}, {"ice", &Wish::Ice},     {"frost", &Wish::Frost}, {"ovens", &Wish::Ovens},
        {"bakes", &Wish::Bakes},   {"long", &Wish::Long},   {"shut", &Wish::Shut},   {"apart", &Wish::Apart}};
    std::map<std::string, double Wish::*> shares{{"ease", &Wish::Ease}, {"moves", &Wish::Moves}};
    std::map<std::string, std::vector<std::string> Wish::*> lists{{"draw", &Wish::Draw}, {"look", &Wish::Look}};

    std::istringstream words{std::string(line)};
    std::string word;
    words >> word;
    if (word.find_first_not_of("123456789-/") != word.npos)
        throw std::invalid_argument("\"" + word + "\" are no rows of boxes");
    wish.Rows = Split(word, '/');
    while (words >> word) {
        auto equals = word.find('=');
        auto name = word.substr(0, equals), value = equals == word.npos ? "" : word.substr(equals + 1);
        if (auto number = numbers.find(name); number != numbers.end() && !value.empty())
            wish.*number->second = std::stoi(value);
        else if (auto share = shares.find(name); share != shares.end() && !value.empty())
            wish.*share->second = std::stod(value);
        else if (auto list = lists.find(name); list != lists.end() && !value.empty())
            wish.*list->second = Split(value, ',');
        else
            throw std::invalid_argument("\"" + word + "\" is no wish");
    }
    if (wish.Apart > 0 && wish.HasLying())
        throw std::invalid_argument("only upright boxes stand apart");
    if (std::ranges::any_of(
            wish.Rows, [&](auto& row) { return (wish.WidthOf(row) + wish.WidthOf(wish.Rows[0])) % 2 && !wish.Apart; }))
        throw std::invalid_argument("rows of even and of odd width don't stand under each other");
    if (wish.Kinds == 0)
        wish.Kinds = wish.Boxes() - wish.Locked - wish.Ovens - 2;
    return wish;
}

} // namespace Corvanne::Gameplay::Levels
