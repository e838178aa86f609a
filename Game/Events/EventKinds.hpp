// What events say by one word.
#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

// Where the player came to a level from.
enum class GameplaySource { Menu, Gameplay, WinScreenNextLevel, LoseScreenRestart, PauseScreenRestart };
// The parameter has no name because it only selects the overload for its enum. A row holds the
// value, its name in code and the word for events. The two can differ: Gameplay is reported as
// "game_screen_restart".
constexpr auto EnumTable(GameplaySource)
{
    using enum GameplaySource;
    // The outer braces are the array and the inner ones its rows. std::to_array takes the size
    // from them, so a new enumerator needs a row but no count.
    return std::to_array<Utilities::EnumEntry<GameplaySource>>(
        {{Menu, "Menu", "menu"},
         {Gameplay, "Gameplay", "game_screen_restart"},
         {WinScreenNextLevel, "WinScreenNextLevel", "win_screen_next_level"},
         {LoseScreenRestart, "LoseScreenRestart", "lose_screen_restart"},
         {PauseScreenRestart, "PauseScreenRestart", "pause_screen_restart"}});
}

// Reported with BoosterUsedEvent as its booster_type.
enum class BoosterUse { Plate, Undo, Revive, Transfer };
constexpr auto EnumTable(BoosterUse)
{
    using enum BoosterUse;
    // Transfer is reported as "hop", in line with event names such as "hop_tapped".
    return std::to_array<Utilities::EnumEntry<BoosterUse>>({{Plate, "Plate", "plate"},
                                                            {Undo, "Undo", "undo"},
                                                            {Revive, "Revive", "revive"},
                                                            {Transfer, "Transfer", "hop"}});
}

// Why a drop was refused.
enum class MoveRefusal { Full, NotMatched };
// WrongMovedEvent carries this word as its reason.
constexpr auto EnumTable(MoveRefusal)
{
    using enum MoveRefusal;
    return std::to_array<Utilities::EnumEntry<MoveRefusal>>(
        {{Full, "Full", "full"}, {NotMatched, "NotMatched", "not_matched"}});
}

enum class MoveAction { Tap, Drag };
// RollMovedEvent carries this word as its action, so a roll moved by dragging is reported with
// "drag".
constexpr auto EnumTable(MoveAction)
{
    return std::to_array<Utilities::EnumEntry<MoveAction>>(
        {{MoveAction::Tap, "Tap", "tap"}, {MoveAction::Drag, "Drag", "drag"}});
}

// How a mode of the game was entered.
enum class ModeEntry { Tab, Promo };
// Neither word follows from its enumerator: Tab is "tapbar" and Promo is "deeplink". Both go out
// as the source of ModeOpenedEvent.
constexpr auto EnumTable(ModeEntry)
{
    return std::to_array<Utilities::EnumEntry<ModeEntry>>(
        {{ModeEntry::Tab, "Tab", "tapbar"}, {ModeEntry::Promo, "Promo", "deeplink"}});
}

} // namespace Corvanne::Pimbrel
