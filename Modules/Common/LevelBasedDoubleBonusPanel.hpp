#pragma once

#include "Core/Offers/Bonuses/DoubleBonusPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Common/ChestRewards.hpp"

namespace Corvanne::Pimbrel {

// A chest to open. The player takes what is in it, or watches a video and gets it twice.
class LevelBasedDoubleBonusPanel : public Core::DoubleBonusPanel {
public:
    static void Describe(MemberTable& table);

protected:
    void SetupButtonsBindings(bool hasBonus, bool hasRewarded) override;
    void SetupButtonsAppearance(bool hasBonus, bool hasRewarded) override;

    // What flies out of the chest: what its free product gives, unless a panel knows better.
    virtual ChestRewards::Payouts Rewards() const;
    // The player has chosen; the campaign hears of it next.
    virtual void OnClaim(bool isDoubled) {}

private:
    void Open();
    template <class Kind>
    void ConnectClaim(Button& button);

    Handle<ChestRewards> _rewards;
    Handle<Button> _openButton;
    bool _autoOpen = false; // without a tap
    Handle<Label> _openButtonLabel, _claimButtonLabel, _doubleButtonLabel;
    Handle<Node> _adText; // says that doubling takes a video
    std::string _openButtonKey = "chest.tap.to.open.core.template";
    std::string _claimButtonKey = "chest.claim.core.template";
    std::string _doubleButtonKey = "chest.double.button.core.template";
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel
