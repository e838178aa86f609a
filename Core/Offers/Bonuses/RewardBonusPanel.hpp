#pragma once

#include "Core/Offers/Bonuses/BonusPanelBase.hpp"

namespace Corvanne::Core {

// Claim the bonus by watching a video.
class RewardBonusPanel : public BonusPanelBase {
public:
    void SetNoInternetState() override;
    static void Describe(MemberTable& table);

protected:
    void SetupButtons() override;
    virtual void SetupButtonsBindings();

    Handle<Button> _claimButton;
};

} // namespace Corvanne::Core
