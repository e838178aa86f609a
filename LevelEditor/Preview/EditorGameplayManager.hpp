#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"
#include "Engine/Scene/Node.hpp"
#include "LevelEditor/Rules.hpp"
#include "Rules/MergesGame.hpp"

#include <map>
#include <memory>

namespace Corvanne::Core {
class AudioService;
}

namespace Corvanne::Pimbrel {
class BackgroundController;
class BoardSettings;
class BoxController;
class CameraController;
class CellsContainer;
class FeatsContainer;
class PoolManager;
} // namespace Corvanne::Pimbrel

namespace Corvanne::LevelEditor {

// Shows a level as the game draws it, at its beginning or at any position of a line of play. The pictures stand still:
// to play the board, one saves it and starts the game.
class EditorGameplayManager final : public Object, public IInitializable, public IDisposable {
public:
    // Whether a board is being built, and the moment at which it stands.
    const Property<bool>& Visualizing() const { return _visualizing; }
    const Subject<>& OnVisualizationFinished() const { return _visualizationFinished; }

    void StartSession(const LevelData& levelData);
    // If the level is shown already, only its tiles change.
    void StartSession(const std::shared_ptr<const LevelData>& levelData, const StatePtr& state);
    // Ends when the board stands; cancelled if the session ends before.
    Task<> StartSessionAsync(const LevelData& levelData);
    void EndSession();

    void Initialize() override;
    void Dispose() override { EndSession(); }

private:
    void ShowBoard(const MergesState& state);
    void ShowTiles(const MergesState& state);
    void DrawSkins();
    Task<> FinishVisualization(std::stop_token token);

    Need<Node, "game_field"> _gameField{this};
    Need<MergesGame> _game{this};
    Need<Core::AudioService> _audio{this};
    Need<Pimbrel::BoardSettings> _boardSettings{this};
    Need<Pimbrel::BoxController> _boxes{this};
    Need<Pimbrel::BackgroundController> _background{this};
    Need<Pimbrel::CameraController> _camera{this};
    Need<Pimbrel::PoolManager> _pools{this};
    Need<Pimbrel::CellsContainer> _cells{this};
    Need<Pimbrel::FeatsContainer> _feats{this};

    std::shared_ptr<const LevelData> _level;
    std::map<CellType, SkinType> _sessionSkinTypes;
    Property<bool> _visualizing;
    Subject<> _visualizationFinished;
    Disposables _session;
};

} // namespace Corvanne::LevelEditor
