#pragma once

#include "Rules/Solver/SolverMoves.hpp"

#include <memory>
#include <vector>

namespace Corvanne::Gameplay::Levels {

// Judges a board by playing it with the game's own rules.
class BoardGrader {
public:
    explicit BoardGrader(std::shared_ptr<const LevelData> level);

    // How many of so many careless players win: a measure of how many ways lead there. They see no further than the
    // next move, but they don't carry tiles back and forth.
    double Ease(int players, std::uint64_t seed);
    // How many of so many people win at their first try. They bring together what belongs together and come back to no
    // board that they have seen; every other one thinks of the move after the next, and some are hastier than others.
    double Winners(int players, std::uint64_t seed);
    // A short way to the win, found by following the best-sorted boards of each move; empty when there is none.
    std::vector<BoxMove> ShortWay(std::size_t width);

private:
    bool PlayCarelessly(Utilities::Random& random);
    bool PlaySensibly(Utilities::Random& random, bool looksAhead);
    std::vector<BoxMove> SensibleMoves(const MergesState& state, const BoxMove& last) const;

    MergesGame _game{1};
    StatePtr _start;
};

} // namespace Corvanne::Gameplay::Levels
