#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Pimbrel {

// A small offer inside a popup of a level. It has one product.
class BasePromoPanel : public Core::CreativePanel {
public:
    void SetNoInternetState() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void ArgumentsUpdated() override;
    virtual void OnPromoClicked() { Detach(ChooseAfterClick(Products().front())); }
    bool IsForVideo() const { return Campaign()->Type == Orbisk::CampaignType::RewardedVideo; }

    Need<Core::ILocalizer> _localizer{this};

private:
    Handle<Button> _button;
    Handle<Node> _adBadge; // shown when a video pays for it
};

// No advertisements.
class PromoNoAdsPanel final : public BasePromoPanel {};

// Another mode of the game. The way there is short, and needs no second try.
class ModePromoPanel final : public BasePromoPanel {
public:
    void SetNoInternetState() override { CreativePanel::SetNoInternetState(); }

protected:
    void OnPromoClicked() override;

private:
    Need<Core::AudioService> _audioService{this};
};

} // namespace Corvanne::Pimbrel
