#include "Game/Walk/Possessions.hpp"

#include "Core/App/BaseApp.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Engine/Scene/World.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"

namespace Corvanne::Pimbrel {

namespace {

template <class T>
T& Get()
{
    return Container::Of(*World::FindComponent<Core::BaseApp>())->Resolve<T>();
}

} // namespace

bool Possessions::AreKnown()
{
    return World::FindComponent<Core::BaseApp>() && Get<Core::CommonProfile>().OnSectionReady() &&
           Get<GeneralProfile>().OnSectionReady() && Get<Core::DailyChallengeProfile>().OnSectionReady() &&
           Get<TutorialProfile>().OnSectionReady();
}

Goods Possessions::Count()
{
    Goods owned;
    for (auto name : {"cancel_move", "hop", "additional_box", "revive", "stars"})
        owned[name] = Get<Core::Wallet>().Currencies.Count(name);
    for (auto& product : Get<Core::CommonProfile>().BoughtNonConsumables)
        owned[product] = 1;
    owned["won boards"] = Get<GeneralProfile>().LevelPassedTotal;
    owned["won days"] = Get<Core::DailyChallengeProfile>().TotalPassedDays;
    return owned;
}

Utilities::CalendarDay Possessions::Today() { return Get<Core::DailyChallengeProfile>().Today(); }

std::set<std::string> Possessions::Lent()
{
    std::set<std::string> lent;
    if (!Get<TutorialProfile>().IsCompleted(TutorialType::ShiftCellsTutorial))
        lent.insert("hop");
    if (!Get<TutorialProfile>().IsCompleted(TutorialType::AdditionalBoxTutorial))
        lent.insert("additional_box");
    return lent;
}

} // namespace Corvanne::Pimbrel
