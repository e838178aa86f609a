#pragma once

#include "Rules/Levels/LevelData.hpp"
#include "Tools/Levels/Wish.hpp"
#include "Utilities/Random.hpp"

#include <string>
#include <vector>

namespace Corvanne::Gameplay::Levels {

// Deals one board after another as a wish describes them. Whether a board can be won is for others to say.
class BoardMaker {
public:
    BoardMaker(Wish wish, std::uint64_t seed) : _wish(std::move(wish)), _random(seed) {}

    // Throws std::invalid_argument for a wish that no board can fulfil.
    LevelData Make();

private:
    // A box by its cells from the closed to the open end, as in a wish's drawing; O is an oven.
    using Sketch = std::vector<std::string>;

    Sketch SketchBoxes();
    bool Fill(Sketch& boxes, std::string& baked);
    bool PlaceLongTiles(Sketch& boxes);
    void Spread(LevelData& level) const;
    void Hide(std::vector<std::vector<CellData>>& boxes, const Sketch& sketch);
    void Freeze(std::vector<std::vector<CellData>>& boxes, const Sketch& sketch);
    std::vector<SkinParam> ChooseSkins();
    bool IsLong(char tile) const { return tile >= 'A' && tile < 'A' + _wish.Long; }

    const Wish _wish;
    Utilities::Random _random;
};

} // namespace Corvanne::Gameplay::Levels
