#pragma once

namespace Corvanne::Pimbrel::PanelIds {

// The game's panels are bound and asked for under these ids. Links and campaigns know them too.

// the menu's screens
inline constexpr char Modes[] = "modes_popup";
inline constexpr char Home[] = "main_menu_popup";
inline constexpr char Settings[] = "settings_popup";
inline constexpr char Locations[] = "meta_location_list";
inline constexpr char DailyChallenge[] = "daily_challenge";

// a level
inline constexpr char GameplayBackground[] = "GameplayBackgroundPanel";
inline constexpr char Win[] = "win_popup";
inline constexpr char Lose[] = "lose_popup";
inline constexpr char Pause[] = "pause_popup";
inline constexpr char LoseProgress[] = "lose_progress_popup";
inline constexpr char Restart[] = "restart_popup";

// offers inside its popups
inline constexpr char CurrencyPromo[] = "currency_promo";
inline constexpr char NoAdsPromo[] = "no_ads_promo";
inline constexpr char ModePromo[] = "mode_promo";

} // namespace Corvanne::Pimbrel::PanelIds
