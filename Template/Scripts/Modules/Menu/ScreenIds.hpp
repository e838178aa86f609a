#pragma once

namespace Corvanne::Pimbrel::ScreenIds {

// Under these ids the menu's screens are bound, and links lead to them.
inline constexpr char Modes[] = "modes_popup";
inline constexpr char Home[] = "main_menu_popup";
inline constexpr char Settings[] = "settings_popup";
inline constexpr char Locations[] = "meta_location_list";
inline constexpr char DailyChallenge[] = "daily_challenge";

} // namespace Corvanne::Pimbrel::ScreenIds
