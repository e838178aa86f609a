#pragma once

#include "Rules/Levels/LevelsGroupsData.hpp"
#include "Rules/Solver/SolverMoves.hpp"
#include "Tools/Levels/Wish.hpp"

#include <filesystem>
#include <string>
#include <vector>

namespace Corvanne::Gameplay::Levels {

// A board that was found for a wish, and what is known of it.
struct FoundBoard {
    LevelData Level;
    std::vector<BoxMove> Way; // a short way to the win
    double Ease = 0;          // share of careless players who won
};

// All boards of one level pack, from the plan in which a designer ordered them to the files that the game reads.
class Pack {
public:
    // A plan holds one wish on each line and an empty line after each order; "boards N" asks for N boards and starts
    // again from the first line when there are not as many.
    explicit Pack(const std::filesystem::path& plan);

    // Tries so many deals for every board and keeps the one that is as hard as wished.
    void Find(int deals, int threads);
    void Write(const std::filesystem::path& folder) const;

private:
    FoundBoard FindBoard(std::size_t number, int deals) const;

    std::string _tag;
    std::vector<Wish> _wishes;
    std::vector<FoundBoard> _boards;
};

} // namespace Corvanne::Gameplay::Levels
