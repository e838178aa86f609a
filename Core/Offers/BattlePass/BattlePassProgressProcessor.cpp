/*
 * Passes progress on to a list of updaters after a configured delay. Counting runs in list order,
 * each updater finishing before the next begins, whereas the change to premium is gathered into
 * one joint wait.
 */
#include "Core/Offers/BattlePass/BattlePassProgressProcessor.hpp"

#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassProgressProcessor);

void BattlePassProgressProcessor::Describe(MemberTable& table)
{
    table.Member("ProgressUpdaters", &BattlePassProgressProcessor::_progressUpdaters);
}

void BattlePassProgressProcessor::Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts)
{
    for (auto& updater : _progressUpdaters)
        updater->Initialize(userInfo, stageCosts);
}

Task<> BattlePassProgressProcessor::UpdateProgressValues(int progress, int stage, std::stop_token token)
{
    // A false result ends the task before any updater has moved.
    if (!co_await TryDelay(_battlePassConfig->BattlePassValuesUpdateDelay, token))
        co_return;
    // The token is looked at before each updater, so a stop during the second one keeps the third
    // from starting.
    for (auto& updater : _progressUpdaters)
        if (!token.stop_requested())
            co_await updater->UpdateTo(progress, stage, token);
}

Task<> BattlePassProgressProcessor::UpdateProgressState(bool isPremiumActive, std::stop_token token)
{
    if (!co_await TryDelay(_battlePassConfig->BattlePassStateUpdateDelay, token))
        co_return;
    // One task per updater, so the joint wait lasts as long as the slowest.
    std::vector<Task<>> updates;
    for (auto& updater : _progressUpdaters)
        updates.push_back(updater->UpdateToPurchasedState(isPremiumActive, token));
    co_await TryWaitFor(WhenAll(std::move(updates)), token);
}

} // namespace Corvanne::Core
