#pragma once

#include "Engine/Widgets/Dropdown.hpp"
#include "Engine/Widgets/InputField.hpp"
#include "LevelEditor/Rules.hpp"

#include <limits>
#include <string_view>
#include <vector>

namespace Corvanne::LevelEditor {

// Fills dropdowns and reads numbers out of text fields. Numbers have a point, whatever the language.
class UiHelper {
public:
    // One option for each item, with its name; pictures of tiles show themselves, too.
    template <Utilities::ListedEnum E>
    static void InitDropDown(Dropdown& dropdown, const std::vector<E>& items)
    {
        std::vector<std::string> names;
        for (auto item : items)
            names.push_back(Utilities::EnumName(item));
        dropdown.SetTexts(names);
    }
    static void InitDropDown(Dropdown& dropdown, const std::vector<SkinType>& skins, const IconsConfig& icons);
    // The names of an enumeration whose values run from 0 without gaps.
    template <Utilities::ListedEnum E>
    static void InitDropDown(Dropdown& dropdown, E)
    {
        std::vector<std::string> names;
        for (std::size_t i = 0; i < Utilities::EnumMembers<E>().size(); ++i) {
            auto entry = Utilities::FindEnumEntry(static_cast<E>(i));
            names.emplace_back(entry ? entry->name : "");
        }
        dropdown.SetTexts(names);
    }
    // The member that the chosen option names.
    template <Utilities::ListedEnum E>
    static E Chosen(const Dropdown& dropdown)
    {
        return Utilities::ParseEnum<E>(dropdown.ChosenText()).value_or(E{});
    }
    // Shows an option without telling anyone; a text that isn't an option changes nothing.
    static void Choose(Dropdown& dropdown, std::string_view text);

    // A number is brought within the limits; anything else gives 0 and false.
    static bool TryParseValue(std::string_view text, int min, int max, int& value);
    static bool TryParseValue(std::string_view text, float min, float max, float& value);
    static bool TryParseValue(std::string_view text, int& value)
    {
        return TryParseValue(text, std::numeric_limits<int>::min(), std::numeric_limits<int>::max(), value);
    }
    static bool TryParseValue(const InputField& field, int min, int max, int& value)
    {
        return TryParseValue(field.Text.Value(), min, max, value);
    }
    static bool TryParseValue(const InputField& field, int min, int& value)
    {
        return TryParseValue(field, min, std::numeric_limits<int>::max(), value);
    }
};

} // namespace Corvanne::LevelEditor
