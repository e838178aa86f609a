#pragma once

#include "Core/App/Localization/ILocalizer.hpp"
#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"

namespace Corvanne::Core {
class ErrorPanel;
template <class TPanel>
class IPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// A small offer inside a popup of a level. It has one product.
class BasePromoPanel : public Core::CreativePanel {
public:
    BasePromoPanel();
    ~BasePromoPanel() override;
    void SetNoInternetState() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void ArgumentsUpdated() override;
    bool IsForVideo() const { return Campaign()->Type == Orbisk::CampaignType::RewardedVideo; }

    Need<Core::ILocalizer> _localizer{this};

private:
    Task<> OfferRetry();

    Handle<Button> _button;
    Handle<Node> _adBadge; // shown when a video pays for it
    Need<Core::IPanel<Core::ErrorPanel>> _errorPanel{this};
};

// No advertisements.
class PromoNoAdsPanel final : public BasePromoPanel {};

// Another mode of the game.
class ModePromoPanel final : public BasePromoPanel {};

} // namespace Corvanne::Pimbrel
