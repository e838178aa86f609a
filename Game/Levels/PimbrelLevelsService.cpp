/*
 * Directs two services that load in parallel: the provider gets the packs of levels by tag, and
 * the groups service gets the orders by mode. Each preparation turns to the provider first and to
 * the groups after it. Progress in the profiles decides when the packs that come next are prepared
 * early.
 */
#include "Game/Levels/PimbrelLevelsService.hpp"

#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Levels/LevelProvider.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Game/Profiles/GeneralProfile.hpp"

#include <algorithm>

namespace Corvanne::Pimbrel {

using Utilities::EnumText;

std::pair<Gameplay::LevelData, std::string> PimbrelLevelsService::GetLevel(ModesType, int n)
{
    return _provider->GetLevel(n);
}

void PimbrelLevelsService::SetTagAndPrepareLevels(ModesType mode)
{
    auto tag = EnumText(mode);
    auto& info = _provider->GetOrCreateLevelsInfo(tag);
    LevelNumbers next; // in sequence, until all were passed
    // Once every level was passed, a stored random chain sets the sequence. Without one the list
    // stays empty, which stands for the plain sequence.
    if (info.PassedLevels >= info.LevelsCount && !info.RandomLevelsChain.empty())
        next = info.RandomLevelsChain;
    // The loader first: it knows how many levels have to be put into orders.
    _provider->SetTagAndStartBackgroundCaching(tag, std::move(next));
    _groups->PrepareGroupLevels(mode);
}

void PimbrelLevelsService::PrepareModeLevels(const std::vector<ModesType>& modes)
{
    std::vector<std::string> tags;
    for (auto mode : modes)
        tags.push_back(EnumText(mode));
    _provider->PreparePacks(tags);
    for (auto mode : modes)
        _groups->PrepareGroupLevels(mode);
}

void PimbrelLevelsService::TryStartPrepareLevels()
{
    if (_general->CurrentModeType != ModesType::Common)
        return;
    auto tag = EnumText(ModesType::Common);
    if (int count = _provider->GetLevelsCount(tag); count > 0) {
        // The next level is kept within the pack, so a finished pack looks at its last level. A
        // count of 0 has to be ruled out before, as clamp needs bounds in order.
        int next = std::clamp(_provider->GetOrCreateLevelsInfo(tag).PassedLevels + 1, 1, count);
        auto order = [&](int level) { return _groups->GetLevelsGroup(ModesType::Common, level).first; };
        // True from the last order but one: if the last level is in order 12, "repeat" is prepared
        // from order 11 on.
        if (order(next) >= order(count) - 1)
            PrepareModeLevels({ModesType::Repeat});
    }
    // With a lock count of 20 this begins at 16 passed levels, since 16 + 3 reaches 19.
    if (_general->LevelPassedTotal + LevelsCacheCapacity >= _dailyChallenge->LevelLockCount - 1)
        PrepareModeLevels({ModesType::DailyChallenge});
}

} // namespace Corvanne::Pimbrel
