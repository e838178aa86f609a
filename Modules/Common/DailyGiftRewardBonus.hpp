#pragma once

#include "Core/Offers/Bonuses/RewardBonusPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Common/ChestRewards.hpp"

namespace Corvanne::Pimbrel {

// A gift that opens by itself. A video lets the player take what is in it.
class DailyGiftRewardBonus final : public Core::RewardBonusPanel {
public:
    static void Describe(MemberTable& table);

protected:
    void SetupButtonsBindings() override;

private:
    Handle<ChestRewards> _rewards;
    Handle<Label> _claimButtonLabel;
    std::string _claimButtonKey = "chest.claim.core.template";
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel
