#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subject.hpp"
#include "LevelEditor/Rules.hpp"

#include <vector>

namespace Corvanne::LevelEditor {

class GridCellObjectsContainer;
class LevelsPanel;
class OvensController;

// Keeps the level's kinds of tiles in step with what is painted: kinds are numbered in the order in which their
// pictures are met on the grid, then in ovens and among random tiles. A picture that is no longer used leaves the list.
class SkinController final : public Object {
public:
    // With the level's pictures, after they were gathered anew.
    const Subject<const std::vector<SkinParam>&>& SkinRecalculated() const { return _skinRecalculated; }

    // Adds the picture if the level doesn't have it; answers whether it did.
    bool TryAddSkin(SkinType skinType);
    // Whether the level has the picture, or has it now. There are no more kinds than the rules know.
    bool MakeRoomFor(SkinType skinType);
    void RecalculateSkins();

private:
    LevelData& Level() const;

    Need<GridCellObjectsContainer> _cells{this};
    Need<LevelsPanel> _levelsPanel{this};
    Need<OvensController> _ovensController{this};
    Subject<const std::vector<SkinParam>&> _skinRecalculated;
};

} // namespace Corvanne::LevelEditor
