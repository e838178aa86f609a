/*
 * Declares a bonus panel with one required claim button and a popup of its own for a lost
 * connection.
 */
#pragma once

#include "Core/Monetization/Quellon/Panels/BonusPanelBase.hpp"

namespace Corvanne::Core {

class ErrorPanel;
template <class TPanel>
class IPanel;

// Claim the bonus by a video.
class RewardBonusPanel : public BonusPanelBase {
public:
    RewardBonusPanel();
    ~RewardBonusPanel() override;
    void SetNoInternetState() override;
    static void Describe(MemberTable& table);

protected:
    void SetupButtons() override;
    virtual void SetupButtonsBindings();

    Handle<Button> _claimButton;

private:
    // Its waits end with the panel's destroy token, since nobody awaits it.
    Task<> OfferRetry();

    Need<IPanel<ErrorPanel>> _errorPanel{this};
};

} // namespace Corvanne::Core
