/*
 * Reads numbers from text and fills or sets dropdowns. Both TryParseValue overloads go through one
 * Parse template, built on std::from_chars, which ignores the locale.
 */
#include "LevelEditor/Panels/UiHelper.hpp"

#include "Utilities/StringExtensions.hpp"

#include <charconv>

namespace Corvanne::LevelEditor {

namespace {

template <class T>
bool Parse(std::string_view text, T min, T max, T& value)
{
    text = Utilities::StringExtensions::Trimmed(text);
    // std::from_chars accepts a minus sign but no plus, so a leading plus is taken off: "+5" gives
    // 5.
    if (text.starts_with('+'))
        text.remove_prefix(1);
    T read = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    // The whole text has to be read, so "12a" fails, as does a number too large for T. Comparing
    // read with itself rejects NaN. With limits 1 and 10, "25" gives 10 and true, while "abc"
    // gives 0 and false, although 0 is below the minimum.
    bool isNumber = !text.empty() && error == std::errc() && end == text.data() + text.size() && read == read;
    value = isNumber ? std::clamp(read, min, max) : 0;
    return isNumber;
}

} // namespace

void UiHelper::InitDropDown(Dropdown& dropdown, const std::vector<SkinType>& skins, const IconsConfig& icons)
{
    std::vector<DropdownOption> options;
    for (auto skin : skins)
        options.push_back({Utilities::EnumName(skin), icons.GetSkinIcon(skin)});
    dropdown.SetOptions(std::move(options));
}

void UiHelper::Choose(Dropdown& dropdown, std::string_view text)
{
    auto found = std::ranges::find(dropdown.Options(), text, &DropdownOption::Text);
    if (found != dropdown.Options().end())
        dropdown.Value.SetSilently(static_cast<int>(found - dropdown.Options().begin()));
}

bool UiHelper::TryParseValue(std::string_view text, int min, int max, int& value)
{
    return Parse(text, min, max, value);
}

bool UiHelper::TryParseValue(std::string_view text, float min, float max, float& value)
{
    return Parse(text, min, max, value);
}

} // namespace Corvanne::LevelEditor
