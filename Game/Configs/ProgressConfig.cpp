/*
 * Ties the switches around a player's progress to their keys, each with a remote key beside the
 * local one.
 */
#include "Game/Configs/ProgressConfig.hpp"

namespace Corvanne::Pimbrel {

const Utilities::MemberTable& ProgressConfig::Members() const { return Utilities::TableOf<ProgressConfig>(); }
void ProgressConfig::Describe(Utilities::MemberTable& table)
{
    using C = ProgressConfig;
    table.Member("FtueSkipMenuMaxLevel", &C::FtueSkipMenuMaxLevel).Remote("ftue_skip_menu_max_level");
    table.Member("WinScreenReturnMenu", &C::WinScreenReturnMenu).Remote("win_screen_return_menu");
    table.Member("DailyGiftEnabled", &C::DailyGiftEnabled).Remote("daily_gift_enabled");
    table.Member("ProgressChestEnabled", &C::ProgressChestEnabled).Remote("progress_chest_enabled");
    // The remote key is worded differently from the field, so searching for one of them won't find
    // the other.
    table.Member("ReviveForViewingAds", &C::ReviveForViewingAds).Remote("revive_ads_enabled");
}

} // namespace Corvanne::Pimbrel
