/*
 * Turns keys, times and subscription periods into texts. Lookups go to the string tables, and
 * texts with arguments pass through Fill, which hands each place in braces to FillPlace. The words
 * for short units are kept as copies and renewed when the language changes. Problems with the
 * texts are logged once and never stop the caller: the key or the unfilled place is shown instead.
 */
#include "Core/Panels/Localization/StringTableLocalizer.hpp"

#include "Core/Base/Config/ConfigService.hpp"

#include <charconv>

namespace Corvanne::Core {

using Utilities::BoxedValue;

namespace {

// What one place of a text becomes: "0" is the argument, "0:plural:star|stars" a word that goes with its number.
// Nothing if there is no such argument.
std::optional<std::string> FillPlace(std::string_view place, const TextArguments& arguments)
{
    std::size_t index = 0;
    auto [end, error] = std::from_chars(place.data(), place.data() + place.size(), index);
    // A place that doesn't begin with a number, such as "{name}", is an error here; "{2}" with two
    // arguments is out of range.
    if (error != std::errc() || index >= arguments.size())
        return std::nullopt;
    auto& argument = arguments[index];
    constexpr std::string_view plural = ":plural:";
    std::string_view rest(end, place.data() + place.size());
    if (!rest.starts_with(plural))
        return argument.ToText().value_or("");
    rest.remove_prefix(plural.size());
    auto bar = rest.find('|');
    // For "star|stars" the number 1 gives "star" and any other "stars". Without a bar the whole
    // rest is used for every number.
    return std::string(argument.ToDouble() == 1 || bar == rest.npos ? rest.substr(0, bar) : rest.substr(bar + 1));
}

} // namespace

Task<> StringTableLocalizer::InitializeAsync(std::stop_token)
{
    // The abbreviations are looked up in the tables, so these have to be loaded first.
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
    // Without arguments the text is returned as written: its places stay in it and are not
    // reported.
    if (auto text = _tables.Find(key))
        return arguments.empty() ? *text : Fill(*text, arguments, key);
    TellOnce(fmt::format("There is no text for \"{}\" in {}", key, _tables.SelectedCode().Value()));
    return key;
}

void StringTableLocalizer::TellOnce(const std::string& problem) const
{
    // The insertion succeeds only for a new message. As messages name the language, a missing key
    // is reported once for each language in which it is asked for.
    if (_told.insert(problem).second)
        LogError(problem);
}

std::string StringTableLocalizer::Translate(Utilities::TimeSpan time, TimeFormatType formatType) const
{
    return TimerUtils::ToTimerFormat(time, formatType, _secondShort, _minuteShort, _hourShort, _dayShort);
}

std::string StringTableLocalizer::Translate(const SubscriptionPeriodModel& period, bool isLongTime) const
{
    auto longText = [&] {
        // Each count goes in as {0}, so that the text can choose its plural. The number itself is
        // put in front by ToLongPeriodFormat.
        return TimerUtils::ToLongPeriodFormat(
            period, Translate("day.long.title", {period.Days}), Translate("week.long.title", {period.Weeks}),
            Translate("month.long.title", {period.Months}), Translate("year.long.title", {period.Years}));
    };
    if (isLongTime)
        return longText();
    auto one = TimerUtils::ToShortPeriodFormat(
        period, Translate("subscription.daily.title"), Translate("subscription.weekly.title"),
        Translate("subscription.monthly.title"), Translate("subscription.yearly.title"));
    // One month gives the word for monthly. Three months give an empty text, so the result is the
    // word for "every" and the long form.
    return one.empty() ? Translate("every") + " " + longText() : one;
}

bool StringTableLocalizer::TryTranslate(const std::string& key, std::string& result,
                                        const TextArguments& arguments) const
{
    // A key without a text still counts as translated, since Translate returns the key, which is
    // not empty.
    result = Translate(key, arguments);
    return !result.empty();
}

std::string StringTableLocalizer::PluralFormat(const std::string& format, const TextArguments& arguments) const
{
    return Fill(format, arguments, "A text");
}

std::string StringTableLocalizer::Fill(const std::string& format, const TextArguments& arguments,
                                       std::string_view name) const
{
    std::string text;
    std::size_t at = 0;
    // Everything before "at" has been dealt with. Each round copies the text up to the next brace
    // and then adds the filled place or the brace alone.
    for (auto open = format.find('{'); open != format.npos; open = format.find('{', at)) {
        text.append(format, at, open - at);
        auto close = format.find('}', open);
        auto filled = close == format.npos
                          ? std::nullopt
                          : FillPlace(std::string_view(format).substr(open + 1, close - open - 1), arguments);
        if (!filled)
            TellOnce(fmt::format("{} in {} has a place that can't be filled: \"{}\"", name,
                                 _tables.SelectedCode().Value(), format));
        text += filled.value_or("{");
        // After a failure the search goes on right behind the brace, so that a later place still
        // counts: "{x {0}" with the argument A becomes "{x A".
        at = filled ? close + 1 : open + 1;
    }
    // If the text ends with a place, "at" equals its length and nothing is added.
    return text.append(format, at);
}

} // namespace Corvanne::Core
