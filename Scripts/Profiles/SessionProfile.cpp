/*
 * Keeps the history of the board being played in each mode and chooses the pictures of its tiles.
 * RecordAction turns each action of the rules into a change of the present mode's history and
 * saves it; CurrentState hands back the last record. KeepDataOf compares a level with the one
 * whose board is recorded and drops the board if they differ. PopulateSkins fills the list of
 * pictures, from which GetSkinType reads by tile type. The history always follows the mode in
 * SessionInfo, while the picture methods are told the mode.
 */
#include "Scripts/Profiles/SessionProfile.hpp"

#include "Scripts/Configs/MergesConfig.hpp"
#include "Scripts/Gameplay/Cells/CellUtilities.hpp"
#include "Scripts/Gameplay/MergesGame.hpp"
#include "Scripts/Profiles/SessionInfo.hpp"
#include "Scripts/Session/UnlockItemsController.hpp"
#include "Utilities/ListExtensions.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::CellType;
using Gameplay::GameplayMode;
using Gameplay::SkinType;
using Gameplay::SkinUtilities::GetMaxSkinSideValue;

namespace {

template <class T>
bool Contains(const std::vector<T>& list, T value)
{
    return std::ranges::find(list, value) != list.end();
}

// The same in every run of the program, for levels that start alike.
std::int64_t HashOf(const Gameplay::LevelData& level)
{
    // This is 32-bit FNV-1a over the starting board's text followed by the number of moves; the
    // unsigned product wraps by design. The result is saved, and std::hash would not promise equal
    // values in another run.
    auto text = Gameplay::MergesGame::GetInitialState(level)->ToDiagnosticString() + std::to_string(level.Moves);
    std::uint32_t hash = 2166136261;
    for (unsigned char character : text)
        hash = (hash ^ character) * 16777619;
    return hash;
}

} // namespace

void SessionProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("RecordedStates", &SessionProfile::RecordedStates);
    table.Member("Moves", &SessionProfile::Moves);
    table.Member("IsUndoEnabled", &SessionProfile::IsUndoEnabled);
    table.Member("SessionSkinTypes", &SessionProfile::SessionSkinTypes);
    table.Member("InitializeStateHash", &SessionProfile::InitializeStateHash);
}

// ---- The history

const Gameplay::RecordedGridData* SessionProfile::CurrentState() const
{
    auto history = RecordedStates.find(_sessionInfo->GameplayMode);
    // Uses find instead of the index operator, which would add an empty history and cannot be
    // called on a const map.
    return history == RecordedStates.end() || history->second.empty() ? nullptr : &history->second.back();
}

std::vector<Gameplay::RecordedGridData>& SessionProfile::TryGetRecordedStates()
{
    return RecordedStates[_sessionInfo->GameplayMode];
}

void SessionProfile::RecordAction(Gameplay::MergesAction action, const Gameplay::StatePtr& state,
                                  const Gameplay::StepPtr& step)
{
    using enum Gameplay::MergesAction;
    auto& history = TryGetRecordedStates();
    // Reseting goes on to push its state as the new first record, while Braking leaves the history
    // empty. Initialize with a history that is not empty changes nothing, so a resumed board
    // stays.
    if (action == Reseting || action == Braking)
        history.clear();
    if (action == Recordable || action == Reseting || (action == Initialize && history.empty())) {
        history.push_back({state, {step}});
        // At least one record is kept even if the config says 0 or less. With a limit of 3, a
        // fourth record makes the oldest one go.
        auto limit = static_cast<std::size_t>(std::max(1, _config->RecordedStepsLimit));
        if (history.size() > limit)
            history.erase(history.begin(), history.end() - static_cast<std::ptrdiff_t>(limit));
    } else if (action == Overriding && history.empty()) {
        history.push_back({state, {}});
    } else if (action == Overriding || (action == Updating && !history.empty())) {
        // The step joins the present record, so no further undo point arises. Overriding also
        // replaces the state.
        history.back().Steps.push_back(step);
        if (action == Overriding)
            history.back().State = state;
    } else if (action == Undo && !history.empty()) {
        // From records A, B, C the present board C goes, and B becomes the present one with the
        // state that was passed in.
        history.pop_back();
        if (!history.empty())
            history.back().State = state;
    }
    // The last record is the present board itself, so an undo needs a second one beneath it.
    IsUndoEnabled = history.size() > 1;
    if (action != None)
        Save(); // who leaves in the middle of a board finds it again
}

void SessionProfile::ClearData()
{
    RecordedStates.erase(_sessionInfo->GameplayMode);
    Moves.erase(_sessionInfo->GameplayMode);
    IsUndoEnabled = false;
    Save();
}

void SessionProfile::KeepDataOf(const Gameplay::LevelData& level)
{
    auto mode = _sessionInfo->GameplayMode;
    auto hash = HashOf(level);
    auto isWhole = [](const Gameplay::RecordedGridData& record) { return record.State && record.State->IsValid(); };
    // A mode without an entry reads as hash 0 and no pictures. An empty history counts as whole,
    // since all_of is true for an empty list.
    if (InitializeStateHash[mode] != hash || SessionSkinTypes[mode].size() != level.SkinsParams.size() ||
        !std::ranges::all_of(TryGetRecordedStates(), isWhole))
        ClearData();
    InitializeStateHash[mode] = hash;
}

// ---- The pictures

void SessionProfile::PopulateSkins(GameplayMode mode, const Gameplay::LevelData& level)
{
    bool isRetry = Contains(IsEntryOnGameScene, mode);
    auto& shown = SessionSkinTypes[mode];
    auto& drawn = RandomSessionSkinTypes[mode];
    // Candidates are the level's random pictures and then the unlocked ones, without repeats and
    // without those drawn on earlier tries.
    std::vector<SkinType> pool;
    auto offer = [&](const std::vector<SkinType>& skins) {
        for (auto skin : skins)
            if (!Contains(pool, skin) && !Contains(drawn, skin))
                pool.push_back(skin);
    };
    offer(level.RandomSkinsTypes);
    offer(_unlockItems->GetAvailableSkins());

    for (auto& param : level.SkinsParams) {
        auto skin = param.SkinType;
        if (isRetry && param.IsRandom) {
            auto fits = pool;
            // A substitute must have the same greatest side value as the picture it replaces. If
            // none fits, the level's own picture stays.
            std::erase_if(fits, [&](auto other) { return GetMaxSkinSideValue(other) != GetMaxSkinSideValue(skin); });
            if (!fits.empty()) {
                skin = Utilities::Deranged(fits, Utilities::Random(_random.Next())).front();
                // Leaving the pool keeps a later tile of this board from drawing it again; joining
                // the drawn list keeps a later try from offering it.
                std::erase(pool, skin);
                drawn.push_back(skin);
            }
        }
        shown.push_back(skin);
    }
    SkinType required;
    _unlockItems->TryApplyRequiredSkin(mode, required);
    // Entered last, so the test at the top is still false on the first try.
    IsEntryOnGameScene.push_back(mode);
}

SkinType SessionProfile::GetSkinType(GameplayMode mode, CellType type) const
{
    auto skins = SessionSkinTypes.find(mode);
    if (type < CellType::Type1 || type > CellType::Type16 || skins == SessionSkinTypes.end())
        return SkinType::None;
    // Type1 gives index 0. The range was tested above, because a smaller type would wrap around in
    // this unsigned subtraction.
    auto index = static_cast<std::size_t>(type) - static_cast<std::size_t>(CellType::Type1);
    return index < skins->second.size() ? skins->second[index] : SkinType::None;
}

} // namespace Corvanne::Pimbrel
