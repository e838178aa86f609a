/*
 * Draws a level on the game's own board and keeps it there until EndSession or another level. The
 * pointer to the level marks the session: the same pointer keeps the drawn pictures and the boxes
 * and renews only the tiles, whereas a new one takes the old session down first. Each start raises
 * the visualizing flag, which a detached task lowers again.
 */
#include "LevelEditor/Preview/EditorGameplayManager.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Board/BackgroundController.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/PoolManager.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "Utilities/ListExtensions.hpp"

namespace Corvanne::LevelEditor {

void EditorGameplayManager::Initialize() { Detach(_audio->LoadAsync({})); }

void EditorGameplayManager::StartSession(const LevelData& levelData)
{
    // A fresh copy has a new address, and sessions are told apart by address, so this overload
    // starts a new one even for equal data.
    auto level = std::make_shared<const LevelData>(levelData);
    StartSession(level, _game->GetInitializeGridStep(true, MergesGame::GetInitialState(*level), level)->Final);
}

void EditorGameplayManager::StartSession(const std::shared_ptr<const LevelData>& levelData, const StatePtr& state)
{
    bool isNew = _level != levelData;
    if (isNew) {
        EndSession();
        _level = levelData;
        DrawSkins();
    }
    _game->Initialize(state, levelData);
    if (isNew)
        ShowBoard(*state);
    ShowTiles(*state);
    // Raised before the task starts and before StartSessionAsync waits for it to fall.
    _visualizing = true;
    Detach(FinishVisualization(_session.Token()));
}

Task<> EditorGameplayManager::StartSessionAsync(const LevelData& levelData)
{
    StartSession(levelData);
    co_await WaitForValue<bool>(_visualizing, [](bool isBusy) { return !isBusy; }, _session.Token());
}

// Layouts, camera and background find their places by the end of the next frame.
Task<> EditorGameplayManager::FinishVisualization(std::stop_token token)
{
    // If either wait reports false, the flag and the message are left alone; EndSession lowers the
    // flag itself.
    if (!co_await TryNextFrame(token) || !co_await TryEndOfFrame(token))
        co_return;
    _visualizing = false;
    _visualizationFinished.Publish();
}

void EditorGameplayManager::EndSession()
{
    // Lets EndSession be called with nothing shown, as on the first start or on disposal after an
    // earlier end.
    if (!_level)
        return;
    _session.Clear();
    _cells->Clear();
    _feats->Clear();
    _boxes->Dispose();
    _gameField->SetActive(false);
    _level.reset();
    _visualizing = false;
}

// A random picture is drawn once, from those of the pool that have the size of the one it replaces.
void EditorGameplayManager::DrawSkins()
{
    _sessionSkinTypes.clear();
    // A copy, because each drawn picture is taken out of it: with three fitting pictures and two
    // random slots, the second slot draws from the two that are left.
    auto pool = _level->RandomSkinsTypes;
    auto type = CellType::Type1;
    for (auto& slot : _level->SkinsParams) {
        auto skin = slot.SkinType;
        std::vector<SkinType> candidates;
        for (auto other : pool)
            if (slot.IsRandom && SkinUtilities::GetMaxSkinSideValue(other) == SkinUtilities::GetMaxSkinSideValue(skin))
                candidates.push_back(other);
        // A slot that is not random, or for which no picture of its size is left, has no
        // candidates and keeps its own picture.
        if (auto drawn = Utilities::GetRandom(candidates, _game->Sequence)) {
            skin = *drawn;
            pool.erase(std::ranges::find(pool, skin));
        }
        _sessionSkinTypes[type] = skin;
        // Slots belong to cell types by position, the first to Type1 and the second to the value
        // after it, so the order of SkinsParams matters.
        type = static_cast<CellType>(std::to_underlying(type) + 1);
    }
}

void EditorGameplayManager::ShowBoard(const MergesState& state)
{
    _gameField->SetActive(true);
    _boardSettings->Initialize(_level);
    _pools->Initialize(std::span(_level.get(), 1));
    auto columns = _level->Columns, rows = _level->Rows;
    // A cell's breadth stays free all around.
    auto bottomLeft = _boardSettings->GetCellPosition(columns, -1, -1);
    // With 5 columns and 7 rows the corners are (-1, -1) and (5, 7), while the cells run from (0,
    // 0) to (4, 6).
    auto topRight = _boardSettings->GetCellPosition(columns, static_cast<float>(columns), static_cast<float>(rows));
    _camera->ApplyCameraData(_camera->GetCameraData(bottomLeft.Flat(), topRight.Flat()));
    _background->Initialize();
    _boxes->Initialize();
    for (auto at : state.GetPlayableCoords())
        _boxes->UpdateBox(at, state[at]);
}

void EditorGameplayManager::ShowTiles(const MergesState& state)
{
    _cells->Clear();
    _feats->Clear();
    for (auto at : state.GetPlayableCoords()) {
        auto& cell = state[at];
        auto skin = _sessionSkinTypes.find(cell.CellType);
        // A cell whose type has no slot in the level is spawned with None.
        auto shown = skin == _sessionSkinTypes.end() ? SkinType::None : skin->second;
        _feats->Spawn(cell, shown, at);
        _cells->Spawn(cell, shown, at);
    }
}

} // namespace Corvanne::LevelEditor
