#include "Core/Panels/Localization/StringTableLocalizer.hpp"

#include "Core/Base/Config/ConfigService.hpp"

#include <charconv>

namespace Corvanne::Core {

using Utilities::BoxedValue;

namespace {

// What one place of a text becomes: "0" is the argument, "0:plural:star|stars" a word that goes with its number.
std::string FillPlace(std::string_view place, const TextArguments& arguments)
{
    std::size_t index = 0;
    auto [end, error] = std::from_chars(place.data(), place.data() + place.size(), index);
    if (error != std::errc() || index >= arguments.size())
        throw std::invalid_argument("there is no argument for {" + std::string(place) + "}");
    auto& argument = arguments[index];
    constexpr std::string_view plural = ":plural:";
    std::string_view rest(end, place.data() + place.size());
    if (!rest.starts_with(plural))
        return argument.ToText().value_or("");
    rest.remove_prefix(plural.size());
    auto bar = rest.find('|');
    return std::string(argument.ToDouble() == 1 || bar == rest.npos ? rest.substr(0, bar) : rest.substr(bar + 1));
}

} // namespace

Task<> StringTableLocalizer::InitializeAsync(std::stop_token)
{
    _tables.Load();
    AddDisposer(_tables.SelectedCode().Subscribe([this](const std::string&) { RefreshAbbreviations(); }));
    co_return;
}

void StringTableLocalizer::RefreshAbbreviations()
{
    _dayShort = Translate("day.short.title");
    _hourShort = Translate("hour.short.title");
    _minuteShort = Translate("minute.short.title");
    _secondShort = Translate("second.short.title");
}

std::string StringTableLocalizer::Translate(const std::string& key, const TextArguments& arguments) const
{
    if (auto text = _tables.Find(key))
        return arguments.empty() ? *text : PluralFormat(*text, arguments);
    if (_missing.insert(key).second)
        LogError("There is no text for \"" + key + "\" in " + _tables.SelectedCode().Value());
    return key;
}

std::string StringTableLocalizer::Translate(Utilities::TimeSpan time, TimeFormatType formatType) const
{
    return TimerUtils::ToTimerFormat(time, formatType, _secondShort, _minuteShort, _hourShort, _dayShort);
}

std::string StringTableLocalizer::Translate(const SubscriptionPeriodModel& period, bool isLongTime) const
{
    auto longText = [&] {
        return TimerUtils::ToLongPeriodFormat(
            period, Translate("day.long.title", {period.Days}), Translate("week.long.title", {period.Weeks}),
            Translate("month.long.title", {period.Months}), Translate("year.long.title", {period.Years}));
    };
    if (isLongTime)
        return longText();
    auto one = TimerUtils::ToShortPeriodFormat(
        period, Translate("subscription.daily.title"), Translate("subscription.weekly.title"),
        Translate("subscription.monthly.title"), Translate("subscription.yearly.title"));
    return one.empty() ? Translate("every") + " " + longText() : one;
}

bool StringTableLocalizer::TryTranslate(const std::string& key, std::string& result,
                                        const TextArguments& arguments) const
{
    try {
        result = Translate(key, arguments);
    } catch (const std::exception&) {
        result.clear();
    }
    return !result.empty();
}

std::string StringTableLocalizer::PluralFormat(const std::string& format, const TextArguments& arguments) const
{
    std::string text;
    for (std::size_t at = 0; at < format.size();) {
        auto open = format.find('{', at);
        auto close = format.find('}', open);
        text += format.substr(at, open - at);
        if (open == format.npos)
            break;
        if (close == format.npos)
            throw std::invalid_argument("a brace is not closed in \"" + format + "\"");
        text += FillPlace(std::string_view(format).substr(open + 1, close - open - 1), arguments);
        at = close + 1;
    }
    return text;
}

} // namespace Corvanne::Core
