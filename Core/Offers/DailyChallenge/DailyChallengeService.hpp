#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Engine/Container/Roles.hpp"

namespace Corvanne::Core {

class DailyChallengeEventService;
class QuellonService;
class RemoteConfigService;

// Keeps the daily challenge in step with the device's calendar: notices a new day and a new month, knows which days can
// still be played, and starts the level of the chosen one.
class DailyChallengeService final : public Service, public ITickable {
public:
    enum class Month { Current, Previous };

    Property<Month> SelectedMonth; // the one that the calendar shows

    const Subject<>& OnDayChanged() const { return _onDayChanged; } // within a month
    // True when the next month has begun, false after a longer break or a wrong clock.
    const Subject<bool>& OnMonthChanged() const { return _onMonthChanged; }
    // The level of that day must begin now.
    const Subject<Utilities::DateTime>& OnLevelStarted() const { return _onLevelStarted; }

    // Of the month that the calendar shows.
    int PassedMonthDays() const { return static_cast<int>(PassedDays(SelectedMonth).Size()); }
    int SelectedMonthsGarde() const { return _profile->MonthsGarde[Index(SelectedMonth)]; }
    int SelectedMonthReceivedChest() const { return _profile->ReceivedMonthChest[Index(SelectedMonth)]; }
    bool IsSelectedMonthPlayable() const { return IsMonthPlayable(SelectedMonth); }

    // Whether a day is left to play.
    bool IsMonthPlayable(Month month) const;
    bool IsAnyMonthPlayable() const { return IsMonthPlayable(Month::Current) || IsMonthPlayable(Month::Previous); }
    const ObservableList<int>& PassedDays(Month month) const;
    // The place of a month in the profile's lists.
    static std::size_t Index(Month month) { return static_cast<std::size_t>(month); }
    // The month of a day, of which only two are known.
    Month MonthOf(const Utilities::DateTime& day) const;

    // Earlier days may cost a video, each once a day.
    bool IsPreviousDayFeeExist() const;
    bool IsDayRewardable(int month, int day) const;
    // Starts the level of the selected day.
    Task<> OnPlayButtonClicked(bool rewardable);

    void Tick() override;
    std::string LogTag() const override { return "DailyChallenge"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void CheckNewDate();

    Subject<> _onDayChanged;
    Subject<bool> _onMonthChanged;
    Subject<Utilities::DateTime> _onLevelStarted;
    std::int64_t _checkedSecond = 0;
    bool _isStarting = false; // the player is paying for the day

    Ready<DailyChallengeProfile> _profile{this};
    Need<DailyChallengeEventService> _events{this};
    Need<QuellonService> _quellon{this};
    After<RemoteConfigService> _after{this};
};

} // namespace Corvanne::Core
