#pragma once

#include "Core/Panels/Localization/TimerUtils.hpp"
#include "Utilities/BoxedValue.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

using TextArguments = std::vector<Utilities::BoxedValue>;

// Everything that players read comes from here, by a key such as "popup.exit.title".
struct ILocalizer {
    virtual bool HasTranslate(const std::string& key) const = 0;
    // The arguments take the places {0}, {1} … of the text; a place without an argument stays as it is written. A key
    // without a text is given back itself.
    virtual std::string Translate(const std::string& key, const TextArguments& arguments = {}) const = 0;
    virtual std::string Translate(Utilities::TimeSpan time, TimeFormatType formatType) const = 0;
    // "monthly", or "every 3 months"; the long form is "3 months".
    virtual std::string Translate(const SubscriptionPeriodModel& subscriptionPeriod, bool isLongTime) const = 0;
    // False for an empty text.
    virtual bool TryTranslate(const std::string& key, std::string& result,
                              const TextArguments& arguments = {}) const = 0;
    // Fills a text that is at hand: "{0} {0:plural:star|stars}".
    virtual std::string PluralFormat(const std::string& format, const TextArguments& arguments) const = 0;
    virtual ~ILocalizer() = default;

    // "2/5" on the way to a repeated goal; without one, the text of the key.
    std::string LocalizeRewardGoal(int value, int target, const std::string& localizationKey) const
    {
        return target == 0 ? Translate(localizationKey) : std::to_string(value % target) + "/" + std::to_string(target);
    }
    // The text of a key that may be a text itself.
    std::string TranslateOrKeep(const std::string& keyOrText) const
    {
        return HasTranslate(keyOrText) ? Translate(keyOrText) : keyOrText;
    }
};

} // namespace Corvanne::Core
