// The small enumerations of the rules, of the session around them and of the level packs.
#pragma once

#include "Utilities/EnumTable.hpp"

#include <cstdint>

namespace Corvanne::Gameplay {

// What a step of the game does to the history that the player can take back.
enum class MergesAction {
    None,       // nothing; the backward steps of an undo
    Initialize, // starts the history if there is none
    Recordable, // a new record
    Overriding, // joins the latest record, whose board becomes this one
    Reseting,   // the history starts anew from here
    Updating,   // joins the latest record, whose board stays
    Braking,    // the history ends
    Undo,       // drops the latest record; the one before it gets this board
};
constexpr auto EnumTable(MergesAction) { return Utilities::OwnNames<MergesAction>(); }

// The verdict after every change to the board. The rules never give FailByMoves: moves are counted by the session.
enum class ContinueGameState {
    Continue,
    FailByMoves,
    FailByOutOfSpace,
    FailByLoop,
    FailByIce,
    FailByIceWithTip,
    Win,
};
constexpr auto EnumTable(ContinueGameState) { return Utilities::OwnNames<ContinueGameState>(); }

enum class CellEffectType { None };

enum class GameplayMode { Regular, DailyChallenge };
constexpr auto EnumTable(GameplayMode)
{
    using enum GameplayMode;
    return std::to_array<Utilities::EnumEntry<GameplayMode>>(
        {{Regular, "Regular", "regular"}, {DailyChallenge, "DailyChallenge", "daily_challenge"}});
}

// The level packs, each with a progress of its own.
enum class ModesType { Common, Repeat, DailyChallenge };
constexpr auto EnumTable(ModesType)
{
    using enum ModesType;
    return std::to_array<Utilities::EnumEntry<ModesType>>({{Common, "Common", "common"},
                                                           {Repeat, "Repeat", "repeat"},
                                                           {DailyChallenge, "DailyChallenge", "daily_challenge"}});
}

enum class LevelDifficultyType { Low, Middle, High };
constexpr auto EnumTable(LevelDifficultyType)
{
    using enum LevelDifficultyType;
    return std::to_array<Utilities::EnumEntry<LevelDifficultyType>>(
        {{Low, "Low", "low"}, {Middle, "Middle", "middle"}, {High, "High", "high"}});
}

// The collection of pictures that the modes give away.
enum class ModeSkinsCollection { ModeSkinCollection = 1 };
constexpr auto EnumTable(ModeSkinsCollection)
{
    return std::to_array<Utilities::EnumEntry<ModeSkinsCollection>>(
        {{ModeSkinsCollection::ModeSkinCollection, "ModeSkinCollection", "mode_skin_collection"}});
}

// The pictures that the collection can reward, as flags.
enum class SkinsRewardsType { Mochi01 = 1 };
constexpr auto EnumTable(SkinsRewardsType)
{
    return std::to_array<Utilities::EnumEntry<SkinsRewardsType>>(
        {{SkinsRewardsType::Mochi01, "Mochi01", "cell_mochi_01"}});
}

} // namespace Corvanne::Gameplay
