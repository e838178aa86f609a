#pragma once

#include "Core/Offers/Bonuses/BonusProcessor.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeService.hpp"

namespace Corvanne::Core {

class IJsonSerializer;
class QuellonService;

// A chest for so many passed days of a month.
struct DailyChallengeModel {
    int Month = 0; // the group of chests that it belongs to
    int Capacity = 0;
    std::vector<ItemModel> Items;

    static void Describe(Utilities::MemberTable& table);
};

// Gives the chests of the daily challenge. Each month has a few, one after the other, and each is given once; one that
// was earned late waits through the next month.
class DailyChallengeProcessor final : public BonusProcessor {
    using Month = DailyChallengeService::Month;
    using Models = std::vector<DailyChallengeModel>;

public:
    DailyChallengeProcessor();

    // Whether a chest can be claimed.
    bool IsAvailable() override { return IsCurrentAvailable() || IsPrevAvailable(); }
    bool IsCurrentAvailable() { return IsAvailable(Month::Current); }
    bool IsPrevAvailable() { return IsAvailable(Month::Previous); }
    bool IsSelectedAvailable() { return IsAvailable(_service->SelectedMonth); }

    // The chests of a month by their capacity; none without settings for it.
    Models GetModels(Month month);
    Models GetCurrentModels() { return GetModels(_service->SelectedMonth); }
    // The next chest of a month, and after the last one still that.
    std::optional<DailyChallengeModel> GetCurrentModel(Month month);
    std::optional<DailyChallengeModel> GetCurrentModel(); // of the selected day's month
    std::optional<DailyChallengeModel> GetChestAvailableModel() { return GetCurrentModel(GetAvailableMonth()); }
    Month GetAvailableMonth() { return IsCurrentAvailable() ? Month::Current : Month::Previous; }
    // The days that the next chest needs, but never more than the month has.
    int GetMaxCapacity(Month month);

    // For when no bar is on the screen to show the last days.
    void ApplyChestProgress();
    // Opens the chest that waits, once the bar has shown that it is full.
    Task<> GetGiftIfAvailable(std::stop_token token);
    // Touches nothing meanwhile. At once if the month that is shown has no chest to give; false if the token ends it.
    Task<bool> WaitUntilBarIsFull(std::stop_token token);

    void ModifyProducts(Orbisk::ProductList& products) override;
    void PreprocessShow() override;

protected:
    void OnClaimed() override;

private:
    bool IsAvailable(Month month);
    Utilities::CalendarDay DayIn(Month month) const;
    Models GetModels(const Utilities::CalendarDay& month);
    void LoadModels();

    std::optional<Models> _models;          // as they were last read
    Utilities::CalendarDay _availableMonth; // of the chest that is on the screen

    Need<QuellonService> _quellon{this};
    Need<RemoteConfigService> _remoteConfig{this};
    Need<DailyChallengeProfile> _profile{this};
    Need<DailyChallengeService> _service{this};
    Need<DailyChallengeEventService> _events{this};
    Need<IJsonSerializer> _json{this};
};

} // namespace Corvanne::Core
