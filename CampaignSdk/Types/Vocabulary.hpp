#pragma once

#include "Engine/Container/Container.hpp"

#include <map>
#include <set>
#include <string_view>

namespace Corvanne::Orbisk {

// The names that mean something where makers of campaigns may write any: in the free maps of products, items, screens
// and badges, in conditions and as spots. Each is marked where the game uses it, and known from the start of the
// program, so that a misspelt one can be told from it:
//
//     DictionaryExtensions::GetString(product.Context, "color"_setting)
class Vocabulary {
public:
    enum class Use {
        Setting,
        Text,      // a setting that players read, or the key of what they read
        Parameter, // what a moment of the game tells, for conditions
        Spot,      // where the game asks for a campaign, unless an event has the same name
        Link       // a place of the game that a link leads to
    };
    static bool Has(Use use, std::string_view name) { return Names(use).contains(name); }

    template <Use use, FixedText Name>
    static constexpr const char* Mark()
    {
        (void)&Known<use, Name>; // its use is what makes it exist
        return Name.text;
    }

private:
    static std::set<std::string_view>& Names(Use use)
    {
        static std::map<Use, std::set<std::string_view>> names;
        return names[use];
    }
    template <Use use, FixedText Name>
    static inline const bool Known = Names(use).insert(Name).second;
};

} // namespace Corvanne::Orbisk

namespace Corvanne {

template <FixedText Name>
constexpr const char* operator""_setting()
{
    return Orbisk::Vocabulary::Mark<Orbisk::Vocabulary::Use::Setting, Name>();
}
template <FixedText Name>
constexpr const char* operator""_text()
{
    return Orbisk::Vocabulary::Mark<Orbisk::Vocabulary::Use::Text, Name>();
}
template <FixedText Name>
constexpr const char* operator""_parameter()
{
    return Orbisk::Vocabulary::Mark<Orbisk::Vocabulary::Use::Parameter, Name>();
}
template <FixedText Name>
constexpr const char* operator""_spot()
{
    return Orbisk::Vocabulary::Mark<Orbisk::Vocabulary::Use::Spot, Name>();
}
template <FixedText Name>
constexpr const char* operator""_link()
{
    return Orbisk::Vocabulary::Mark<Orbisk::Vocabulary::Use::Link, Name>();
}

} // namespace Corvanne
