/*
 * Ties the session fields to their keys and checks the list of earned tiles once the section is
 * loaded. The check needs the list to be filled already, which is why it sits in OnConfigLoaded.
 * It reports and changes nothing.
 */
#include "Game/Configs/PimbrelSessionConfig.hpp"

#include "Engine/Log.hpp"
#include "Rules/Cells/SkinType.hpp"
#include "Utilities/EnumExtensions.hpp"

namespace Corvanne::Pimbrel {

// These keys apply to each entry of ItemUnlockProgressNew, not to the section itself.
void ProgressItemData::Describe(Utilities::MemberTable& table)
{
    table.Member("Start", &ProgressItemData::Start);
    table.Member("Id", &ProgressItemData::Id);
    table.Member("Duration", &ProgressItemData::Duration);
}

const Utilities::MemberTable& PimbrelSessionConfig::Members() const
{
    return Utilities::TableOf<PimbrelSessionConfig>();
}

// A remote list may name sweets of a newer version; the game's own can't.
void PimbrelSessionConfig::OnConfigLoaded()
{
    // The value written to skin is dropped, as only the success of the lookup counts. An entry
    // with an unknown Id stays in the list after the warning, so code that reads the list must
    // still cope with it. An empty list logs nothing.
    for (auto& item : ItemUnlockProgressNew)
        if (Gameplay::SkinType skin; !Utilities::EnumExtensions::TryGetFromEnumMember(item.Id, skin))
            Log::Warning("Configs/PimbrelSession.json: ItemUnlockProgressNew: there is no sweet " + item.Id);
}

void PimbrelSessionConfig::Describe(Utilities::MemberTable& table)
{
    using C = PimbrelSessionConfig;
    // This field and RequiredSkinLevels have no Remote key.
    table.Member("RetryDelay", &C::RetryDelay);
    table.Member("DailyGiftAvailableLevel", &C::DailyGiftAvailableLevel).Remote("daily_gift_available_level");
    table.Member("LevelChestAvailableLevel", &C::LevelChestAvailableLevel).Remote("level_chest_available_level");
    table.Member("DailyGiftFtue", &C::DailyGiftFtue).Remote("daily_gift_ftue");
    table.Member("FullRestart", &C::FullRestart).Remote("full_restart");
    // The list has a single remote key, with no separate key for an entry.
    table.Member("ItemUnlockProgressNew", &C::ItemUnlockProgressNew).Remote("progress_item_unlock_new");
    table.Member("ReviveAddMoves", &C::ReviveAddMoves).Remote("revive_add_moves");
    table.Member("NonActiveTipDelay", &C::NonActiveTipDelay).Remote("non_active_tip_delay");
    table.Member("FailTipDelay", &C::FailTipDelay).Remote("fail_tip_delay");
    table.Member("NoInternetLock", &C::NoInternetLock).Remote("no_internet_lock");
    table.Member("LosePopup", &C::LosePopup).Remote("lose_popup");
    table.Member("RequiredSkinLevels", &C::RequiredSkinLevels);
}

} // namespace Corvanne::Pimbrel
