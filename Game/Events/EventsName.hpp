/*
 * Keeps the outside names of the game's moments in one place, so that event types and campaign
 * spots don't spell them by hand. The names come in two forms. Character arrays keep their length
 * in their type, and the event types take them as template arguments. Names with the _spot suffix
 * are stored as the pointer which that literal operator returns. The C++ name and the text often
 * differ, and it is the text that the services see.
 */
#pragma once

#include "CampaignSdk/Types/Vocabulary.hpp"

namespace Corvanne::Pimbrel {

// The moments of the game that outside services know by name. Most are an event and the spot of a campaign at once.
struct EventsName {
    static constexpr char RollMoved[] = "roll_moved";
    static constexpr char WrongMoved[] = "wrong_moved";
    // The same text is the word for GameplaySource::Gameplay, so it occurs both as an event and as
    // the source of a level's opening.
    static constexpr char GameScreenRestart[] = "game_screen_restart";
    static constexpr char MainScreenNoads[] = "main_screen_noads";
    // As the constant is constexpr, the _spot operator has to be evaluated during compilation. A
    // plain pointer has lost the length of its text, so this form can't simply replace the arrays
    // where a template argument is expected.
    static constexpr const char* MainScreenOpenedTrigger = "main_screen_opened_trigger"_spot;
    static constexpr char BoosterUsed[] = "booster_used";
    // The Empty and Tapped names come in threes, one for each of plate, undo and hop.
    static constexpr char PlateEmpty[] = "plate_empty";
    static constexpr char UndoEmpty[] = "undo_empty";
    // Transfer is "hop" in the text of this group, as in the remote config keys.
    static constexpr char TransferEmpty[] = "hop_empty";
    static constexpr char PlateTapped[] = "plate_tapped";
    static constexpr char UndoTapped[] = "undo_tapped";
    static constexpr char TransferTapped[] = "hop_tapped";
    static constexpr char OrderCompleted[] = "order_completed";
    static constexpr const char* SublevelCompleted = "sublevel_completed"_spot;
    static constexpr const char* PlatePromoClosed = "plate_promo_closed"_spot;
    static constexpr const char* UndoPromoClosed = "undo_promo_closed"_spot;
    // Here the C++ name says Hop too, so a search for Transfer misses this one.
    static constexpr const char* HopPromoClosed = "hop_promo_closed"_spot;
    static constexpr const char* RevivePromoClosed = "revive_promo_closed"_spot;
    // A spot, while its counterpart for modes on the next line is an array that
    // ModeMenuOpenWinScreenEvent uses.
    static constexpr const char* MenuOpenWinScreen = "menu_open_win_screen"_spot;
    static constexpr char ModeMenuOpenWinScreen[] = "mode_menu_open_win_screen";
    static constexpr char LevelOpen[] = "level_open";
    static constexpr char LevelStarted[] = "level_started";
    static constexpr char LevelCompleted[] = "level_completed";
    static constexpr char LevelFailed[] = "level_failed";
    static constexpr char WinScreenOpen[] = "win_screen_open";
    // This text, "lose_screen_restart" and "pause_screen_restart" are also words of
    // GameplaySource. Changing one here without its row in that table would make the event and the
    // source disagree.
    static constexpr char WinScreenNextLevel[] = "win_screen_next_level";
    static constexpr char WinScreenMenu[] = "win_screen_menu";
    static constexpr char LoseScreenOpen[] = "lose_screen_open";
    static constexpr char LoseScreenRestart[] = "lose_screen_restart";
    // The text ends in "promo", although the C++ name ends in Restart.
    static constexpr const char* RestartScreenRestart = "restart_screen_promo"_spot;
    static constexpr char GameScreenResume[] = "game_screen_resume";
    static constexpr char LoseScreenRevive[] = "lose_screen_revive";
    // "losescreen" is one word here, but "lose_screen" in the names around it.
    static constexpr const char* DailyChallengeLoseScreenOpen = "daily_challenge_losescreen_open"_spot;
    static constexpr char LoseScreenMenu[] = "lose_screen_menu";
    static constexpr char TaskScreenOpen[] = "task_screen_open";
    static constexpr char TaskScreenContinue[] = "task_screen_continue";
    static constexpr char TaskScreenClose[] = "task_screen_close";
    static constexpr char PauseScreenOpen[] = "pause_screen_open";
    static constexpr char PauseScreenResume[] = "pause_screen_resume";
    static constexpr char PauseScreenRestart[] = "pause_screen_restart";
    static constexpr char PauseScreenMenu[] = "pause_screen_menu";
    static constexpr char SettingsOpen[] = "settings_open";
    static constexpr char SettingsClose[] = "settings_close";
    static constexpr char BannerCloseButton[] = "banner_close_button";
    static constexpr char HomeCoins[] = "home_coins";
    // The text speaks of a shop and shares no word order with the C++ name, so look it up by the
    // text.
    static constexpr char MenuInAppStore[] = "shop_inapp";
    static constexpr char NoAds[] = "no_ads";
    static constexpr char PauseScreenPromo[] = "pause_screen_promo";
    // "bubble_tap" is the spot and "bubble_tapped" on the next line is the event. They differ by
    // two letters in C++ and in three in the text, and are easy to mix up.
    static constexpr const char* BubbleTap = "bubble_tap"_spot;
    static constexpr char BubbleTapped[] = "bubble_tapped";
    static constexpr const char* DailyChallengePlayNextLevel = "daily_challenge_play_next_level"_spot;
    // This and WinScreenPromo are spots, while PauseScreenPromo is an array and serves as the name
    // of PauseScreenPromoEvent.
    static constexpr const char* LoseScreenPromo = "lose_screen_promo"_spot;
    static constexpr const char* WinScreenPromo = "win_screen_promo"_spot;
    // From here to ModeLevelOpen each text is a regular one with "mode_" in front:
    // "pause_screen_open" becomes "mode_pause_screen_open". This keeps play in a mode apart from
    // regular play in the figures.
    static constexpr char ModePauseScreenOpen[] = "mode_pause_screen_open";
    static constexpr char ModePauseScreenResume[] = "mode_pause_screen_resume";
    static constexpr char ModePauseScreenRestart[] = "mode_pause_screen_restart";
    static constexpr char ModePauseScreenMenu[] = "mode_pause_screen_menu";
    static constexpr char ModeLoseScreenOpen[] = "mode_lose_screen_open";
    static constexpr char ModeLoseScreenRevive[] = "mode_lose_screen_revive";
    static constexpr char ModeLoseScreenRestart[] = "mode_lose_screen_restart";
    static constexpr char ModeLoseScreenMenu[] = "mode_lose_screen_menu";
    static constexpr char ModeWinScreenOpen[] = "mode_win_screen_open";
    static constexpr char ModeWinScreenNextLevel[] = "mode_win_screen_next_level";
    static constexpr char ModeLevelStarted[] = "mode_level_started";
    static constexpr char ModeLevelCompleted[] = "mode_level_completed";
    static constexpr char ModeLevelFailed[] = "mode_level_failed";
    static constexpr char ModeLevelOpen[] = "mode_level_open";
    // These last five concern the mode as a whole and have no regular counterpart.
    static constexpr char ModeUnlocked[] = "mode_unlocked";
    static constexpr char ModeStarted[] = "mode_started";
    static constexpr char ModeCompleted[] = "mode_completed";
    static constexpr char ModeOpened[] = "mode_opened";
    static constexpr char ModeExit[] = "mode_exit";
};

} // namespace Corvanne::Pimbrel
