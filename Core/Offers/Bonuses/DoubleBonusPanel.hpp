#pragma once

#include "Core/Offers/Bonuses/BonusPanelBase.hpp"

namespace Corvanne::Core {

// Claim the bonus as it is, or watch a video and get it twice. What isn't offered has no button.
class DoubleBonusPanel : public BonusPanelBase {
public:
    static void Describe(MemberTable& table);

protected:
    void SetupButtons() override;
    virtual void SetupButtonsBindings(bool hasBonus, bool hasRewarded);
    virtual void SetupButtonsAppearance(bool hasBonus, bool hasRewarded);

    Handle<Button> _claimButton, _doubleButton;
};

} // namespace Corvanne::Core
