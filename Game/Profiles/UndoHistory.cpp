/*
 * Turns the steps of the rules into a list of boards per gameplay mode, kept in the session
 * profile with the present board last. LevelToPlay comes before a board is taken up: it compares
 * the due level with the one that was begun and either keeps the record or clears it. RecordAction
 * then follows the play and saves after each real action.
 */
#include "Game/Profiles/UndoHistory.hpp"

#include "Game/Configs/MergesConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Rules/Levels/LevelValidator.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

namespace {

// The same in every run of the program, for levels that start alike.
std::int64_t HashOf(const Gameplay::LevelData& level)
{
    // The text of the starting board is part of the hash. If its format changes, levels that were
    // begun no longer match their saved hash and are treated as changed.
    auto text = Gameplay::MergesGame::GetInitialState(level)->ToDiagnosticString() + std::to_string(level.Moves);
    std::uint32_t hash = 2166136261;
    // Unsigned arithmetic wraps at 32 bits by definition, so the result is never negative in the
    // wider type.
    for (unsigned char character : text)
        hash = (hash ^ character) * 16777619;
    return hash;
}

} // namespace

const Gameplay::RecordedGridData* UndoHistory::CurrentState() const
{
    auto history = _profile->RecordedStates.find(_sessionInfo->GameplayMode);
    return history == _profile->RecordedStates.end() || history->second.empty() ? nullptr : &history->second.back();
}

std::vector<Gameplay::RecordedGridData>& UndoHistory::TryGetRecordedStates()
{
    return _profile->RecordedStates[_sessionInfo->GameplayMode];
}

void UndoHistory::RecordAction(Gameplay::MergesAction action, const Gameplay::StatePtr& state,
                               const Gameplay::StepPtr& step)
{
    using enum Gameplay::MergesAction;
    auto& history = TryGetRecordedStates();
    // Reseting goes on to record the new board as the only one; Braking leaves the history empty.
    if (action == Reseting || action == Braking)
        history.clear();
    // Initialize records only into an empty history, so a board taken up again keeps its earlier
    // moves.
    if (action == Recordable || action == Reseting || (action == Initialize && history.empty())) {
        history.push_back({state, {step}});
        auto limit = static_cast<std::size_t>(std::max(1, _config->RecordedStepsLimit));
        // The oldest go first: with a limit of 3 and 4 boards, one is erased. The limit is at
        // least 1, which keeps the present board.
        if (history.size() > limit)
            history.erase(history.begin(), history.end() - static_cast<std::ptrdiff_t>(limit));
    } else if (action == Overriding && history.empty()) {
        history.push_back({state, {}});
    } else if (action == Overriding || (action == Updating && !history.empty())) {
        // Updating adds a step to the present board but leaves its state as it was; Overriding
        // replaces the state too.
        history.back().Steps.push_back(step);
        if (action == Overriding)
            history.back().State = state;
    } else if (action == Undo && !history.empty()) {
        // The present board goes, and the one before it becomes present, with the state given
        // here.
        history.pop_back();
        if (!history.empty())
            history.back().State = state;
    }
    // One board is the present one, so there is something to take back only from two on.
    _profile->IsUndoEnabled = history.size() > 1;
    if (action != None)
        _profile->Save(); // whoever leaves in the middle of a board finds it again
}

void UndoHistory::ClearData()
{
    _profile->RecordedStates.erase(_sessionInfo->GameplayMode);
    _profile->Moves.erase(_sessionInfo->GameplayMode);
    _profile->StepsTaken.erase(_sessionInfo->GameplayMode);
    _profile->IsUndoEnabled = false;
    _profile->Save();
}

std::shared_ptr<const Gameplay::LevelData> UndoHistory::LevelToPlay(BegunLevel due)
{
    auto mode = _sessionInfo->GameplayMode;
    auto& begun = _profile->Levels[mode];
    auto& begunHash = _profile->InitializeStateHash[mode];
    auto hash = HashOf(due.Data);
    bool wasChanged = hash != begunHash;
    // The saved hash stays that of the begun level, so the due one counts as changed next time too
    // and this choice is made again until the board is done.
    if (wasChanged && due.Name == begun.Name && mode == Gameplay::GameplayMode::Regular && CanGoOnWith(begun.Data))
        return std::make_shared<Gameplay::LevelData>(begun.Data);
    // ClearData leaves Levels and InitializeStateHash alone, so the references taken above stay
    // valid.
    if (wasChanged || !CanGoOnWith(due.Data))
        ClearData();
    begunHash = hash;
    begun = std::move(due);
    return std::make_shared<Gameplay::LevelData>(begun.Data);
}

bool UndoHistory::CanGoOnWith(const Gameplay::LevelData& level) const
{
    auto& skins = _profile->SessionSkinTypes[_sessionInfo->GameplayMode];
    auto isWhole = [&](const Gameplay::RecordedGridData& record) {
        return record.State && record.State->IsBoardOf(level);
    };
    // Each recorded board has to fit the level, not just the last, since undo can bring any of
    // them back.
    return CurrentState() && skins.size() == level.SkinsParams.size() &&
           Gameplay::LevelValidator::FindFaults(level).empty() &&
           std::ranges::all_of(_profile->RecordedStates[_sessionInfo->GameplayMode], isWhole);
}

} // namespace Corvanne::Pimbrel
