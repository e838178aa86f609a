/*
 * Ties the battle pass settings to the keys they have in data, and finds the header picture for an
 * id. The Describe functions fill member tables, the nested types having their own, and Members
 * hands the section's table to the code that reads and writes it. The header look-ups search the
 * Headers list of the section.
 */
#include "Core/Base/Config/BattlePassConfig.hpp"

#include <algorithm>
#include <stdexcept>

namespace Corvanne::Core {

using Utilities::MemberTable;

void BattlePassPromoOnFreeRewardClaimedSettings::Describe(MemberTable& table)
{
    table.Member("stages", &BattlePassPromoOnFreeRewardClaimedSettings::Stages);
    table.Member("daily_limit", &BattlePassPromoOnFreeRewardClaimedSettings::DailyLimit);
}

void BattlePassBubbleSetup::Describe(MemberTable& table)
{
    table.Member("show", &BattlePassBubbleSetup::Show);
    table.Member("always_include_paid", &BattlePassBubbleSetup::AlwaysIncludePaid);
    table.Member("time_from", &BattlePassBubbleSetup::TimeFromSec);
    table.Member("time_to", &BattlePassBubbleSetup::TimeToSec);
}

void BattlePassHeader::Describe(MemberTable& table)
{
    table.Member("Id", &BattlePassHeader::Id);
    table.Member("Reference", &BattlePassHeader::Reference);
}

const Utilities::MemberTable& BattlePassConfig::Members() const { return Utilities::TableOf<BattlePassConfig>(); }
void BattlePassConfig::Describe(MemberTable& table)
{
    using C = BattlePassConfig;
    table.Member("BattlePassLtoTemplate", &C::BattlePassLtoTemplate);
    table.Member("BattlePassValuesUpdateDelay", &C::BattlePassValuesUpdateDelay);
    table.Member("BattlePassStateUpdateDelay", &C::BattlePassStateUpdateDelay);
    // Remote gives a member a second key besides its own: this one is BattlePassPromoPopupType in
    // the table and battle_pass_paid_popup_type remotely.
    table.Member("BattlePassPromoPopupType", &C::BattlePassPromoPopupType).Remote("battle_pass_paid_popup_type", true);
    table.Member("BattlePassPromoPopupPlacement", &C::BattlePassPromoPopupPlacement)
        .Remote("battle_pass_paid_popup_placement", true);
    table.Member("PromoOnFreeRewardClaimedSettings", &C::PromoOnFreeRewardClaimedSettings)
        .Remote("battle_pass_free_reward_claimed", true);
    table.Member("BattlePassAllowMultiple", &C::BattlePassAllowMultiple).Remote("battle_pass_allow_multiple", true);
    table.Member("BubbleSetup", &C::BubbleSetup).Remote("battle_pass_bubble");
    table.Member("BattlePassClosedSpot", &C::BattlePassClosedSpot);
    table.Member("HeaderDefaultId", &C::HeaderDefaultId);
    table.Member("Headers", &C::Headers);
}

bool BattlePassConfig::HasHeader(const std::string& id) const
{
    // The default header is not considered here, so GetHeaderById can still succeed after a false.
    return std::ranges::find(Headers, id, &BattlePassHeader::Id) != Headers.end();
}

const Utilities::AssetReference& BattlePassConfig::GetHeaderById(const std::string& headerId) const
{
    // With only "header_default" in the list, "gold" fails in the first round and the default is
    // returned in the second. Among equal ids the first entry wins. The result refers into
    // Headers, so it must not outlive a change of that list.
    for (auto& id : {headerId, HeaderDefaultId})
        if (auto header = std::ranges::find(Headers, id, &BattlePassHeader::Id); header != Headers.end())
            return header->Reference;
    throw std::runtime_error("GetHeaderById shouldn't return null for " + headerId);
}

} // namespace Corvanne::Core
