/*
 * Works out which level the player is on and records wins, losses and restarts. CurrentMode picks
 * the pack, GetRealLevelNumber the level due in it, GetCurrentGroup the order holding that level,
 * and GetLevelNumber the order's board at the saved stage. Pack counters are reached through Info
 * and saved by _common; stages and totals are saved by _general. Both must move together:
 * CompleteSubLevel counts each won board, CompleteOrder then sets the stage back to 1, and
 * BringInStep realigns the two when they differ.
 */
#include "Game/Services/PimbrelProgressService.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Engine/Time.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Levels/LevelProvider.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Game/Levels/PimbrelLevelsService.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Utilities/ListExtensions.hpp"

#include <fmt/format.h>

#include <algorithm>

namespace Corvanne::Pimbrel {

using Gameplay::GameplayMode;
using Gameplay::LevelData;
using Gameplay::LevelGroup;
using Utilities::DateTime;
using Utilities::EnumText;

namespace {

void Add(Property<int>& number, int change) { number = std::max(number + change, 0); }

} // namespace

Task<> PimbrelProgressService::InitializeAsync(std::stop_token)
{
    StayOnRepeat = _general->StayOnRepeat;
    // A new build may bring new levels to a player who had passed them all. They come after the order that was begun.
    if (_history->CurrentState()) {
        TryStayOnRepeat(true);
        _general->Save();
    }
    // Must follow the check above, which needs the old count. With 100 of 100 passed the flag goes
    // up, and if the manifest then says 120, IsCommonLevelsMode still answers false until
    // CompleteOrder lowers the flag.
    _provider->UpdateLevelsCountFromLocalManifest(EnumText(ModesType::Common));
    return FinishedTask();
}

Core::LevelsInfo& PimbrelProgressService::Info(ModesType mode) const
{
    return _provider->GetOrCreateLevelsInfo(EnumText(mode));
}

// Modes

PimbrelProgressService::ModesType PimbrelProgressService::CurrentMode() const
{
    switch (_sessionInfo->GameplayMode) {
    case GameplayMode::DailyChallenge:
        return ModesType::DailyChallenge;
    case GameplayMode::Regular:
        // A pack whose size is not yet known counts as one that is not used up.
        return Info(ModesType::Common).LevelsCount < 1 ? ModesType::Common : RegularMode();
    }
    throw std::out_of_range("There is no gameplay mode " + Utilities::EnumName(_sessionInfo->GameplayMode));
}

void PimbrelProgressService::TryChangeCurrentMode(ModesType mode)
{
    if (mode == _general->CurrentModeType)
        return;
    // Any mode but DailyChallenge is replaced by the answer of RegularMode(), so asking for Common
    // may store another pack.
    _general->CurrentModeType = mode == ModesType::DailyChallenge ? mode : RegularMode();
    _levels->SetTagAndPrepareLevels(_general->CurrentModeType);
    _general->Save();
}

bool PimbrelProgressService::IsCommonLevelsMode() const
{
    auto& common = Info(ModesType::Common);
    return common.PassedLevels < common.LevelsCount && !StayOnRepeat;
}

void PimbrelProgressService::TryStayOnRepeat(bool state)
{
    auto& common = Info(ModesType::Common);
    if (state && common.PassedLevels < common.LevelsCount)
        return;
    StayOnRepeat = _general->StayOnRepeat = state;
}

// Numbers

int PimbrelProgressService::LevelPassedTotal() const { return _general->LevelPassedTotal; }
int PimbrelProgressService::CurrentOrderNumber() const { return _general->CurrentOrderNumber; }
int PimbrelProgressService::LevelAttempts() { return Info(CurrentMode()).LevelAttempts; }
bool PimbrelProgressService::FtuePassed() const { return LevelPassedTotal() >= _config->FtueSkipMenuMaxLevel; }
int PimbrelProgressService::GetLevelsCount(const std::string& tag) const { return _provider->GetLevelsCount(tag); }

int PimbrelProgressService::CurrentLevelNumber()
{
    auto mode = CurrentMode();
    bool isKnown = _common->LevelsInfo && _common->LevelsInfo->contains(EnumText(mode));
    if (!isKnown)
        LogError("Can't LoadLevelsGroupFile for Mode:" + EnumText(mode) + " ");
    auto& info = Info(mode);
    int next = info.PassedLevels + 1;
    // The common pack is played on even before anybody knows how long it is.
    bool isOpen = info.LevelsCount < 1 && (mode == ModesType::Common || !isKnown);
    // With 7 of 120 passed this gives 8, and with 120 of 120 it stays at 120. A common pack of
    // unknown length gives 8 after 7.
    return isOpen ? next : std::min(next, info.LevelsCount);
}

int PimbrelProgressService::GetRealLevelNumber()
{
    if (CurrentMode() == ModesType::DailyChallenge)
        return GetDailyChallengeRealLevelNumber(_dailyChallenge->SelectedDay, GetSubLevelPosition(), false);
    return IsCommonLevelsMode() ? CurrentLevelNumber() : GetRepeatLevelNumber();
}

// The pack is first played through by its counter, then from a shuffled chain. The front of the
// chain stays until Increase drops it, so asking twice gives the same level. 0 means that the
// chain could not be filled.
int PimbrelProgressService::GetRepeatLevelNumber()
{
    auto& repeat = Info(ModesType::Repeat);
    if (repeat.PassedLevels < repeat.LevelsCount)
        return repeat.PassedLevels + 1;
    if (repeat.RandomLevelsChain.empty())
        PopulateShuffledLevels(ModesType::Repeat);
    return repeat.RandomLevelsChain.empty() ? 0 : repeat.RandomLevelsChain.front();
}

// Shuffles whole orders, not single levels, so the boards of an order stay together and in
// sequence: 1, 2, 3 and 4, 5 may become 4, 5, 1, 2, 3.
void PimbrelProgressService::PopulateShuffledLevels(ModesType mode)
{
    _groups->PrepareGroupLevels(mode);
    std::vector<std::vector<int>> orders;
    for (auto& [number, group] : _groups->LevelGroups[mode].LevelsGroups)
        orders.push_back(group.GroupData);
    auto random = Utilities::Random::Fresh();
    Utilities::Shuffle(orders, random);
    auto& chain = Info(mode).RandomLevelsChain;
    chain.clear();
    for (auto& order : orders)
        chain.insert(chain.end(), order.begin(), order.end());
}

// The orders of the daily challenge are numbered over two months, the last one and this one.
int PimbrelProgressService::GetDailyChallengeRealLevelNumber(DateTime day, int subLevel, bool lastSublevel)
{
    auto today = _dailyChallenge->Today(), lastMonth = today.AddMonths(-1);
    int order = day.Day();
    // In a March that follows a February of 28 days, 5 March becomes order 33, while 5 February
    // stays order 5.
    if (day.Month() == today.Month())
        order += DateTime::DaysInMonth(lastMonth.Year(), lastMonth.Month());
    auto mode = CurrentMode();
    _groups->PrepareGroupLevels(mode);
    // Boards count from 1, so the size of the order is also the position of its last board.
    if (auto group = _groups->LevelGroups[mode].Find(order); group && lastSublevel)
        subLevel = static_cast<int>(group->GroupData.size());
    return _groups->GetLevelsNumberFromGroup(mode, order, subLevel);
}

// The order and its boards

std::pair<int, LevelGroup> PimbrelProgressService::GetCurrentGroup()
{
    return _groups->GetLevelsGroup(CurrentMode(), GetRealLevelNumber());
}

std::vector<LevelData> PimbrelProgressService::GetCurrentGroupsLevels()
{
    std::vector<LevelData> levels;
    for (int number : GetCurrentGroup().second.GroupData)
        levels.push_back(_levels->GetLevelData(CurrentMode(), number).first);
    return levels;
}

int PimbrelProgressService::GetLevelNumber()
{
    auto group = GetCurrentGroup().second.GroupData;
    if (group.empty())
        throw std::logic_error("No order of \"" + CurrentModeName() + "\" holds the level to be played");
    // After the last win the stage is one past the end until CompleteOrder runs: in an order of
    // three, 4 is read as 3. An empty order has to be ruled out first, since std::clamp needs its
    // upper bound to be no less than 1 here.
    auto place = std::clamp(GetSubLevelPosition(), 1, static_cast<int>(group.size())) - 1;
    return group[static_cast<std::size_t>(place)];
}

LevelData PimbrelProgressService::GetLevelData()
{
    return _levels->GetLevelData(CurrentMode(), GetLevelNumber()).first;
}

std::string PimbrelProgressService::GetLevelName() { return fmt::format("{} {}", CurrentModeName(), GetLevelNumber()); }

int PimbrelProgressService::GetSubLevelPosition()
{
    return _general->CurrentStageNumber.try_emplace(CurrentMode(), 1).first->second;
}

int PimbrelProgressService::GetSubLevelsCount() { return static_cast<int>(GetCurrentGroup().second.GroupData.size()); }

bool PimbrelProgressService::IsLevelLastInGroup(int level)
{
    auto group = _groups->GetLevelsGroup(CurrentMode(), level).second;
    return !group.GroupData.empty() && group.GroupData.back() == level;
}

// Compares the saved stage with the place of the level that is due. If one is a step ahead, the
// missing half of that step is made up; a larger gap only moves the stage.
void PimbrelProgressService::BringInStep()
{
    auto boards = GetCurrentGroup().second.GroupData;
    auto next = std::ranges::find(boards, GetRealLevelNumber());
    int place = static_cast<int>(next - boards.begin()) + 1, size = static_cast<int>(boards.size());
    int& stage = _general->CurrentStageNumber.try_emplace(CurrentMode(), 1).first->second;
    // A level outside the order must leave here, because the warning below dereferences next.
    if (next == boards.end() || stage == place)
        return;
    LogWarning(fmt::format("Board {} of the order was due, but level {} is its board {}", stage, *next, place));
    ClearSavedLevelData(); // of whichever board
    // The stage is ahead, so the level counters catch up. In an order of three that is stage 3
    // with place 2, or stage 1 with place 3, where the remainder wraps round.
    if (stage == place % size + 1) {
        Increase();
    } else {
        // Stage 3 of three with place 1 means the level counters have already reached the next
        // order, so the order number follows.
        if (stage == size && place == 1)
            Add(_general->CurrentOrderNumber, 1);
        if (place == stage % size + 1)
            Add(_general->LevelPassedTotal, 1);
        stage = place;
    }
    _general->Save();
}

// What was won, lost and started again

void PimbrelProgressService::CompleteSubLevel()
{
    auto mode = CurrentMode();
    _general->CurrentStageNumber[mode] = GetSubLevelPosition() + 1;
    _profile->ResetReviveShowed(_sessionInfo->GameplayMode);
    _session->RandomSessionSkinTypes.clear();
    _session->IsEntryOnGameScene.clear();
    // Written together at the end of the frame: whoever ends the program now finds all of it or nothing.
    _general->Save();
    _common->Save();
    if (mode != ModesType::DailyChallenge) {
        Add(_general->LevelPassedTotal, 1);
        Increase();
        // Winning level 120 of 120 uses up the common pack. The flag then holds until the order is
        // complete, even if the count grows meanwhile.
        TryStayOnRepeat(true);
        return TryChangeCurrentMode(CurrentMode());
    }
    auto& info = Info(mode);
    info.PassedLevels = std::min(info.PassedLevels + 1, info.LevelsCount);
    Add(info.CompletedLevelsCount, 1);
    info.LevelAttempts = 1;
}

void PimbrelProgressService::Increase()
{
    // Comes first, while RegularMode() still names the pack that was played; counting the win may
    // change its answer.
    ResetLevelAttempts();
    auto& info = Info(RegularMode());
    // Once the counter has reached the size of the pack, a win drops the front of the chain
    // instead, the level that GetRepeatLevelNumber gave out.
    if (info.PassedLevels < info.LevelsCount)
        Add(info.PassedLevels, 1);
    else if (!info.RandomLevelsChain.empty())
        info.RandomLevelsChain.erase(info.RandomLevelsChain.begin());
    Add(info.CompletedLevelsCount, 1);
    _common->Save();
}

void PimbrelProgressService::CompleteOrder()
{
    ResetCurrentStageNumber();
    if (_sessionInfo->GameplayMode == GameplayMode::Regular) {
        Add(_general->CurrentOrderNumber, 1);
        // Lowered before CurrentMode is asked, so that newly added common levels can start with
        // the next order.
        TryStayOnRepeat(false);
        TryChangeCurrentMode(CurrentMode());
    }
    _general->Save();
}

void PimbrelProgressService::OnLevelLose()
{
    Detach(_events->LevelFailed());
    // Raised only after LevelFailed is called, which wants the count of the lost attempt: 1 for a
    // first loss, then 2 from here on.
    Add(Info(CurrentMode()).LevelAttempts, 1);
}

void PimbrelProgressService::ResetOrderProgress()
{
    auto mode = CurrentMode();
    auto& info = Info(mode);
    // The stage names the board due, so stage 3 means two wins, and 12 passed levels go back to
    // 10. Read it before ResetCurrentStageNumber sets it to 1.
    int played = GetSubLevelPosition() - 1;
    // Wins from the shuffled chain took levels off it without raising PassedLevels, so those
    // levels are put back instead.
    if (mode == ModesType::Repeat && info.PassedLevels >= info.LevelsCount)
        TakeBackRepeatedOrder();
    else
        Add(info.PassedLevels, -played);
    Add(info.CompletedLevelsCount, -played);
    info.LevelAttempts = 1;
    _profile->ResetReviveShowed(_sessionInfo->GameplayMode);
    ResetCurrentStageNumber();
    _general->Save();
    _common->Save();
}

// Puts the order's played boards back to where they were: before those that are still to come.
void PimbrelProgressService::TakeBackRepeatedOrder()
{
    auto played = GetCurrentGroup().second.GroupData;
    auto& chain = Info(ModesType::Repeat).RandomLevelsChain;
    // Boards still in the chain have not been played. With the order 4, 5, 6 and the chain 6, 1,
    // 2, this leaves 4 and 5, and the chain becomes 4, 5, 6, 1, 2.
    std::erase_if(played, [&](int level) { return std::ranges::find(chain, level) != chain.end(); });
    chain.insert(chain.begin(), played.begin(), played.end());
}

void PimbrelProgressService::ClearSavedLevelData() { _history->ClearData(); }

void PimbrelProgressService::ResetShowedRevives() { _profile->ResetReviveShowed(GameplayMode::Regular); }

void PimbrelProgressService::ResetCurrentStageNumber()
{
    if (_sessionInfo->GameplayMode == GameplayMode::DailyChallenge) {
        _general->CurrentStageNumber[CurrentMode()] = 1;
        return;
    }
    // Both regular packs are reset, as the win that used up the common pack may have changed
    // CurrentMode before the order was completed.
    _general->CurrentStageNumber[ModesType::Common] = 1;
    _general->CurrentStageNumber[ModesType::Repeat] = 1;
}

void PimbrelProgressService::ResetLevelAttempts() { Info(RegularMode()).LevelAttempts = 1; }

} // namespace Corvanne::Pimbrel
