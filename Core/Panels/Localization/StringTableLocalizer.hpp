/*
 * Declares the localizer that owns the game's string tables. Texts and periods are looked up at
 * each call, while times use the stored abbreviations, so a change of language must reach
 * RefreshAbbreviations.
 */
#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Localization/StringTables.hpp"

#include <set>

namespace Corvanne::Core {

class ConfigService;

// Takes the texts from the tables of the chosen language.
class StringTableLocalizer final : public Service, public ILocalizer {
public:
    // Gives access for changing too: a language selected through it counts for everyone who uses
    // this localizer.
    StringTables& Tables() { return _tables; }

    // Find's pointer turns into true if it isn't null, so a text that exists only in English
    // counts as well.
    bool HasTranslate(const std::string& key) const override { return _tables.Find(key); }
    std::string Translate(const std::string& key, const TextArguments& arguments = {}) const override;
    std::string Translate(Utilities::TimeSpan time, TimeFormatType formatType) const override;
    std::string Translate(const SubscriptionPeriodModel& subscriptionPeriod, bool isLongTime) const override;
    bool TryTranslate(const std::string& key, std::string& result, const TextArguments& arguments = {}) const override;
    std::string PluralFormat(const std::string& format, const TextArguments& arguments) const override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void RefreshAbbreviations();
    std::string Fill(const std::string& format, const TextArguments& arguments, std::string_view name) const;
    void TellOnce(const std::string& problem) const;

    StringTables _tables;
    // These letters serve until the first RefreshAbbreviations.
    std::string _dayShort = "d", _hourShort = "h", _minuteShort = "m", _secondShort = "s";
    // Mutable because the const lookups note here what they have already logged.
    mutable std::set<std::string> _told; // what is wrong with the texts
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core
