// The small types by which the views of a board travel.
#pragma once

#include "Engine/Motion/Curve.hpp"
#include "Game/Board/BoardItem.hpp"
#include "Utilities/Coord.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

using Utilities::Coord;

// What the player's hand holds.
enum class MovingState {
    None,
    Drag,     // the lifted tiles follow the finger
    Selected, // they hover over their box
};

// Why views travel. Each reason may have a pace of its own.
enum class MovingType {
    Default, // a move of the player
    Revert,  // back to where they came from
    Oven,    // out of an oven
};
constexpr auto EnumTable(MovingType) { return Utilities::OwnNames<MovingType>(); }

// The look of views that travel: as the hand lifts them, or with the mark of the shift booster.
enum class MovingEffects { Select, Shift };

// Views that travel together to the cell at a coordinate: a tile and the obstacle that lies on it.
struct MovingInfo {
    Utilities::Coord Coord;
    std::vector<Handle<BoardItem>> Views;
    MovingEffects Effects = MovingEffects::Select;
    bool WasRefused = false; // a box has said so: their way back is silent
};
using MovingItems = std::vector<MovingInfo>;

// How a flight looks. The curves go from 0, its start, to 1, its end.
struct MoveSettings {
    float MovingSpeed = 0; // seconds for each unit of the way; for a release and for dragging the seconds altogether
    float MovingDelay = 0; // seconds before the start, for each view that goes first
    Curve ScaleMod = Curve::Constant(1);
    Curve ScaleCurve = Curve::Constant(0); // broader and flatter; below 0 narrower and higher
    Curve MovingCurve = Ease::QuadOut;     // the part of the way

    static void Describe(MemberTable& table);
};

// The pace of the flights that have a reason of their own.
struct AdvancedSettings {
    Pimbrel::MovingType MovingType = MovingType::Default;
    Pimbrel::MoveSettings MoveSettings, ShiftSettings, SpawnSettings;

    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Pimbrel
