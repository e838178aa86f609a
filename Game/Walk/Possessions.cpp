/*
 * Gathers what the player owns from the wallet, the profiles and the daily gift of the running
 * game into one flat table of names and amounts, so that two counts can be compared entry by
 * entry. Nothing is kept between calls: each one resolves its objects anew through the container
 * of the app. AreKnown therefore has to have said yes before a count, the gift, the day or the
 * lessons are asked for.
 */
#include "Game/Walk/Possessions.hpp"

#include "Core/App/BaseApp.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/BattlePass/BattlePassProfile.hpp"
#include "Core/Offers/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Time.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"

#include <fmt/format.h>

namespace Corvanne::Pimbrel {

namespace {

template <class T>
T& Get()
{
    // The app is dereferenced unchecked, so it has to exist by now.
    return Container::Of(*World::FindComponent<Core::BaseApp>())->Resolve<T>();
}

// Of the reached stages; the paid ones wait for whoever buys premium.
int CountWaiting(const Core::BattlePassInfo& pass, bool isPaid)
{
    // LastOpenedStage works as a count, not as an index: with 3, the stages 0, 1 and 2 are looked
    // at.
    int waiting = 0;
    for (int stage = 0; stage < pass.UserInfo.LastOpenedStage; ++stage)
        waiting += !pass.UserInfo.IsCollected(isPaid, stage);
    return waiting;
}

template <class... Sections>
bool AreRead()
{
    return (Get<Sections>().OnSectionReady() && ...);
}

} // namespace

bool Possessions::AreKnown()
{
    // The app is looked for first, because && then keeps Get from following a null pointer.
    return World::FindComponent<Core::BaseApp>() &&
           AreRead<Core::CommonProfile, Core::BattlePassProfile, Core::DailyChallengeProfile, GeneralProfile,
                   TutorialProfile>();
}

Goods Possessions::Count()
{
    Goods owned;
    // A thing that the player has none of is still entered, with 0.
    for (auto name : {"cancel_move", "hop", "additional_box", "revive", "stars"})
        owned[name] = Get<Core::Wallet>().Currencies.Count(name);
    owned["late premiums"] = Get<Core::BattlePassProfile>().LatePremiums;
    for (auto& product : Get<Core::CommonProfile>().BoughtNonConsumables)
        owned["bought " + product] = 1;
    owned["no_ads"] = Get<Core::Wallet>().NonConsumables.IsOwned("no_ads");
    owned["won boards"] = Get<GeneralProfile>().LevelPassedTotal;
    owned["finished orders"] = Get<GeneralProfile>().CurrentOrderNumber;
    owned["points of the chest"] = Get<Core::CommonProfile>().ProgressChestPoints;
    // These names don't say which pass is meant, so the amounts of several passes have to be added
    // up.
    for (auto& [id, pass] : Get<Core::BattlePassProfile>().PassEntries)
        if (!pass.AmountAside) {
            owned["waiting free rewards of the pass"] += CountWaiting(pass, false);
            owned["waiting paid rewards of the pass"] += CountWaiting(pass, true);
        } else if (pass.StartDate <= Time::UtcNow()) { // else it comes again: the clock was put back
            owned["waiting rewards of other passes"] += static_cast<int>(pass.GetNotCollectedItems().size());
        }
    auto& days = Get<Core::DailyChallengeProfile>();
    owned["won days"] = days.TotalPassedDays;
    // In January 2026 these two lines fill "won days of 2026-01" and "won days of 2025-12".
    owned[DaysOf(days.Today())] = static_cast<int>(days.CurrentMonthPassedDays.Size());
    owned[DaysOf(days.Today().AddMonths(-1))] = static_cast<int>(days.PrevMonthPassedDays.Size());
    for (auto& [month, left] : days.OtherMonths)
        owned["won days of " + month] = static_cast<int>(left.PassedDays.size());
    return owned;
}

std::string Possessions::DaysOf(const Utilities::CalendarDay& month)
{
    return fmt::format("won days of {}-{:02}", month.Year(), month.Month());
}

bool Possessions::IsGiftReady() { return Get<Core::DailyGiftProcessor>().IsAvailable(); }

Utilities::CalendarDay Possessions::Today() { return Get<Core::DailyChallengeProfile>().Today(); }

std::set<std::string> Possessions::Lent()
{
    // The names are the same as the keys in Count, so that a caller can find the entries to leave
    // out.
    std::set<std::string> lent;
    if (!Get<TutorialProfile>().IsCompleted(TutorialType::ShiftCellsTutorial))
        lent.insert("hop");
    if (!Get<TutorialProfile>().IsCompleted(TutorialType::AdditionalBoxTutorial))
        lent.insert("additional_box");
    return lent;
}

} // namespace Corvanne::Pimbrel
