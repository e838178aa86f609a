#pragma once

#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/Creatives/CreativeControls.hpp"
#include "CampaignSdk/Creatives/UniversalElementsContainer.hpp"
#include "CampaignSdk/Types/ContentHandle.hpp"
#include "CampaignSdk/Types/LtoInfo.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"

#include <optional>

namespace Corvanne {
class Label;
}

namespace Corvanne::Core {

class CommonProfile;
class PurchasesService;
class ProductPlaceView;
class TimerPanel;
struct ILocalizer;
struct PriceInfo;

// Shows a campaign whose screen is loaded whole, as designers made it: it puts the screen into itself, colours it,
// counts down to the end of the offer, and sells what the player taps. Offers with a game of their own derive from it.
class BundleCreativePanel : public CreativePanel {
public:
    Task<std::string> PrepareCreative(Orbisk::CampaignWithCreativePtr campaign, float timeoutSeconds,
                                      std::stop_token token) override;
    void SetNoInternetState() override;
    void SetErrorState() override;
    void Update() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void ArgumentsUpdated() override;

    // ---- For offers that look different
    // Takes from the campaign what the screen will show. A text says what is wrong with it: nothing is shown then.
    virtual std::string TakeCampaign(const Orbisk::ICampaignWithCreative& campaign);
    virtual void CollectCloseButtons();
    virtual void TimerUpdate();
    virtual void SetupProducts();

    // The sound of the tap, then the purchase.
    void OnProductClicked(Orbisk::ProductPtr product);
    void TimerUpdate(TimerPanel& timer);
    void TimerUpdate(Label& text);

    Orbisk::CreativeControls& Controls() const { return *_controls; }

    Need<AudioService> _audioService{this};
    Need<CommonProfile> _profile{this};
    Need<ILocalizer> _localizer{this};
    Need<PurchasesService> _purchases{this};

private:
    void ShowBackground();
    void FillDynamicLabels();
    void HideDisabledElements();
    void TellOfUnknown(const std::string& setting, const std::string& part) const;
    void ShowItems(const Orbisk::ProductDef& product, const ProductPlaceView& place);
    static void UpdatePrice(const PriceInfo& price, const ProductPlaceView& place, const Orbisk::ProductDef& product);
    bool IsTimerShown(Utilities::TimeSpan left) const;

    Handle<Node> _parent;
    Orbisk::ContentHandle<Orbisk::AssetBundle> _content; // kept loaded while it is seen
    Handle<Orbisk::CreativeControls> _controls;
    std::optional<Orbisk::LtoInfo> _offer;
    Orbisk::ProductPtr _chosen;
    std::vector<Handle<Node>> _items; // that show what products give
};

} // namespace Corvanne::Core
