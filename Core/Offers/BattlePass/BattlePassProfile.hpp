#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Core/Offers/BattlePass/BattlePassInfo.hpp"
#include "Utilities/CalendarDay.hpp"

#include <map>

namespace Corvanne::Core {

// Every battle pass that the player has met.
class BattlePassProfile final : public ProfileSection {
public:
    std::map<std::string, BattlePassInfo> PassEntries; // by id
    // How often the premium pass was offered after a free reward on that day of the device's calendar.
    Utilities::CalendarDay FreeClaimedPromoLastDate;
    int FreeClaimedPromoCounter = 0;
    int LatePremiums = 0; // paid, but too late to open anything: for the next passes in which something is reached

    std::string Name() const override { return "BattlePass"; }
    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<BattlePassProfile>(); }
    static void Describe(Utilities::MemberTable& table)
    {
        ProfileSection::Describe(table);
        table.Member("PassEntries", &BattlePassProfile::PassEntries);
        table.Member("FreeClaimedPromoLastDate", &BattlePassProfile::FreeClaimedPromoLastDate);
        table.Member("FreeClaimedPromoCounter", &BattlePassProfile::FreeClaimedPromoCounter);
        table.Member("LatePremiums", &BattlePassProfile::LatePremiums);
    }
};

} // namespace Corvanne::Core
