#pragma once

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Config/ConfigSection.hpp"
#include "SceneUtilities/AssetReference.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

// After which free rewards the player is offered the premium pass.
struct BattlePassPromoOnFreeRewardClaimedSettings {
    std::vector<int> Stages{2}; // counted from 1
    int DailyLimit = 1;         // 0 sets no limit
    static void Describe(Utilities::MemberTable& table);
};

struct BattlePassBubbleSetup {
    bool Show = false;
    bool AlwaysIncludePaid = false;
    int TimeFromSec = 0;
    int TimeToSec = 0;
    static void Describe(Utilities::MemberTable& table);
};

// A picture above the stages. A pass chooses one by its id.
struct BattlePassHeader {
    std::string Id;
    Utilities::AssetReference Reference;
    static void Describe(Utilities::MemberTable& table);
};

class BattlePassConfig final : public ConfigSection {
public:
    Utilities::AssetReference BattlePassLtoTemplate; // the badge on the home screen
    float BattlePassValuesUpdateDelay = 1;           // seconds before the opened pass counts up
    float BattlePassStateUpdateDelay = 1;            // and before its locks go
    std::string BattlePassPromoPopupType;            // the id of a premium offer other than the usual one
    std::string BattlePassPromoPopupPlacement;       // where it is shown: { "activate": true, "paid_track": false }
    BattlePassPromoOnFreeRewardClaimedSettings PromoOnFreeRewardClaimedSettings;
    bool BattlePassAllowMultiple = false; // else a new pass ends the one before
    BattlePassBubbleSetup BubbleSetup;
    std::string BattlePassClosedSpot = "battle_pass_closed"_spot;
    std::string HeaderDefaultId = "header_default";
    std::vector<BattlePassHeader> Headers;

    bool HasHeader(const std::string& id) const;
    // The default one if there is none of that id. Throws if there is neither.
    const Utilities::AssetReference& GetHeaderById(const std::string& headerId) const;

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core
