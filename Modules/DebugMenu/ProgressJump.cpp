/*
 * Rebuilds the player's progress from zero by passing board after board until a condition on the
 * order and level number holds, then saves the profiles. Play resets the counters and hands the
 * condition down, first through the common orders, then the repeat ones, then repeated orders
 * without a fixed end. PlayOrder alone advances the counters, and its true result travels up and
 * stops the walk.
 */
#include "Modules/DebugMenu/ProgressJump.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Levels/LevelProvider.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

namespace {

void Add(Property<int>& number, int change = 1) { number = number.Value() + change; }

} // namespace

void ProgressJump::ToLevel(int number)
{
    // With >= a number below 1 ends the walk at the very first board.
    Play([number](int, int level) { return level >= number; });
}

void ProgressJump::ToOrder(int number)
{
    Play([number](int order, int) { return order >= number; });
}

void ProgressJump::Play(const IsThere& isThere)
{
    _progress->ClearSavedLevelData();
    // The days of the challenge are passed in its calendar.
    if (_sessionInfo->GameplayMode == Gameplay::GameplayMode::Regular) {
        for (auto mode : {ModesType::Common, ModesType::Repeat}) {
            auto& info = (*_common->LevelsInfo)[Utilities::EnumText(mode)];
            info.PassedLevels = 0;
            info.CompletedLevelsCount = 0;
            info.LevelAttempts = 1;
            info.RandomLevelsChain.clear();
            _general->CurrentStageNumber[mode] = 1;
        }
        _general->CurrentOrderNumber = 0;
        _general->LevelPassedTotal = 0;
        bool isCommon = PlayPack(ModesType::Common, isThere);
        // Not arriving within the common orders is what moves the player to the repeat mode. Order
        // and level numbers are not reset in between, they run on.
        _progress->StayOnRepeat = _general->StayOnRepeat = !isCommon;
        _general->CurrentModeType = isCommon ? ModesType::Common : ModesType::Repeat;
        if (!isCommon && !PlayPack(ModesType::Repeat, isThere))
            PlayRepeatedOrders(isThere);
        // The calendar opened by itself once, on the way.
        if (_general->LevelPassedTotal >= _dailyConfig->DCFirstOpen.LevelNumber)
            _daily->FirstDailyOpen = true;
    }
    _general->Save();
    _common->Save();
    _daily->Save();
}

bool ProgressJump::PlayPack(ModesType mode, const IsThere& isThere)
{
    if (_provider->GetLevelsCount(Utilities::EnumText(mode)) < 1) // the player has never been near it
        _provider->UpdateLevelsCountFromLocalManifest(Utilities::EnumText(mode));
    _groups->PrepareGroupLevels(mode);
    for (auto& [number, order] : _groups->LevelGroups[mode].LevelsGroups)
        if (order.GroupData.empty() || PlayOrder(mode, order.GroupData, isThere))
            return true;
    return false;
}

// After the last pack its orders come again in random sequence.
void ProgressJump::PlayRepeatedOrders(const IsThere& isThere)
{
    for (;;) {
        auto order = _groups->GetLevelsGroup(ModesType::Repeat, _progress->GetRepeatLevelNumber()).second.GroupData;
        // The check for an empty order keeps the loop finite: PlayOrder would pass no board, and a
        // jump to a level would never arrive.
        if (order.empty() || PlayOrder(ModesType::Repeat, order, isThere))
            return;
    }
}

bool ProgressJump::PlayOrder(ModesType mode, const std::vector<int>& boards, const IsThere& isThere)
{
    auto& info = (*_common->LevelsInfo)[Utilities::EnumText(mode)];
    auto& stage = _general->CurrentStageNumber[mode];
    // Raised before the first check: the count starts at 0, so the first order is number 1.
    Add(_general->CurrentOrderNumber);
    stage = 1;
    for (int board : boards) {
        // The level asked about is the one to be played next. ToLevel(12) stops here with 11
        // passed, and stage already points at the board of level 12.
        if (isThere(_general->CurrentOrderNumber, _general->LevelPassedTotal + 1))
            return true;
        // PassedLevels never grows beyond the number of levels in the mode. After that a board is
        // taken out of the random chain instead.
        if (info.PassedLevels < info.LevelsCount)
            Add(info.PassedLevels);
        else
            std::erase(info.RandomLevelsChain, board);
        Add(info.CompletedLevelsCount);
        Add(_general->LevelPassedTotal);
        ++stage;
    }
    stage = 1;
    return false;
}

} // namespace Corvanne::Pimbrel
