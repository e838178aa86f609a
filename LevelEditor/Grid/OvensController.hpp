#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "LevelEditor/Rules.hpp"

#include <utility>
#include <vector>

namespace Corvanne::LevelEditor {

class GridCellObjectsContainer;
class GridFieldController;
class LevelButton;
class LevelsPanel;
class SkinController;

// What the ovens of the level bake, as pictures: kinds of tiles get other numbers while the grid is painted. Every list
// follows its oven.
class OvensController final : public Object, public IInitializable, public IDisposable {
public:
    void Initialize() override;
    void Dispose() override { _selection.Dispose(); }
    void OnLevelSelect(const LevelButton& levelButton);

    void AddLocalDropSkin(Coord oven, SkinType skinType);
    // False, and nothing changes, if the level has no room for another kind of tile.
    bool UpdateLocalDropParams(Coord oven, const std::vector<SkinType>& skinTypes);
    // To be called before two cells change places.
    void TryChangePosition(Coord currentPosition, Coord nextPosition);
    bool TryGetSkinsFromOven(Coord oven, std::vector<SkinType>& skinTypes) const;
    std::vector<SkinType> GetUniqueSkinTypes() const;
    void Clear() { _localDropParams.clear(); }
    // Writes the lists and the grid into the level.
    void Save();

private:
    std::vector<SkinType>* Find(Coord oven);

    std::vector<std::pair<Coord, std::vector<SkinType>>> _localDropParams;
    Need<LevelsPanel> _levelsPanel{this};
    Need<SkinController> _skinController{this};
    Need<GridCellObjectsContainer> _cells{this};
    Need<GridFieldController> _grid{this};
    Subscription _selection;
};

} // namespace Corvanne::LevelEditor
