#pragma once

#include "Rules/Levels/LevelData.hpp"

#include <string>
#include <vector>

namespace Corvanne::Gameplay {

// Tells what is wrong with a level before anybody plays it. The rules of the game take a level as it is; one that
// breaks these rules leaves tiles that can never be packed, or boxes that the board cannot draw.
class LevelValidator {
public:
    // One line for each fault, with the cell. A good level has none.
    static std::vector<std::string> FindFaults(const LevelData& level);

private:
    struct Box {
        Coord Anchor;
        std::vector<Coord> Cells; // from the closed to the open end
        bool HasOven = false;
        bool IsLocked = false; // some slot has to be bought first
    };

    explicit LevelValidator(const LevelData& level) : _level(level) {}
    void Fault(Coord at, std::string_view problem);
    const CellData& At(Coord at) const { return _level.InitialValues->Cells[at.X][at.Y]; }
    SkinType SkinOf(CellType kind) const; // None when the level has no picture for it
    void CheckRoom();
    bool IsGridWhole();
    void CollectBoxes();
    void CheckCell(const Box& box, std::size_t place);
    void CheckOven(const Box& box);
    void CheckTwoCellTile(Coord at);
    void CheckKinds();

    const LevelData& _level;
    std::vector<Box> _boxes;
    std::vector<std::string> _faults;
};

} // namespace Corvanne::Gameplay
