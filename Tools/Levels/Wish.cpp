#include "Tools/Levels/Wish.hpp"

#include <algorithm>
#include <map>
#include <numeric>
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

int Wish::Boxes() const { return std::accumulate(Rows.begin(), Rows.end(), 0); }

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
    for (auto& row : Split(word, '/'))
        wish.Rows.push_back(std::stoi(row));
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
    if (std::ranges::any_of(wish.Rows, [&](int boxes) { return (boxes + wish.Rows[0]) % 2 != 0 && !wish.Apart; }))
        throw std::invalid_argument("rows of even and of odd length don't stand under each other");
    if (wish.Kinds == 0)
        wish.Kinds = wish.Boxes() - wish.Locked - wish.Ovens - 2;
    return wish;
}

} // namespace Corvanne::Gameplay::Levels
