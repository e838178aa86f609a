#pragma once

#include "Core/Money/Campaigns/CampaignResult.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Purchases/PurchaseInfo.hpp"
#include "Core/Panels/IPanel.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class ErrorPanel;
class FullscreenSpinner;
class NetworkService;
class ProductRunner;
class PurchaseHandler;
class PurchasesService;
class QuellonCampaigns;
class QuellonService;
class RefillService;
class Wallet;
struct IBonusProcessor;

// One campaign from its request to its end: finds out what it can sell, prepares and shows its panel, and gets the
// player whatever they choose there, as often as the offer allows.
class CampaignRun final : public Object {
public:
    // The campaign has a creative.
    explicit CampaignRun(CampaignHandle campaign);

    Task<CampaignResult> ShowCampaign(std::stop_token token);

private:
    // ---- What it sells
    Orbisk::ProductList ProductsOf(const Orbisk::ICampaignWithCreative& campaign) const;
    bool CanBeHad(const Orbisk::ProductDef& product) const;
    PurchaseInfo PurchaseOf(Orbisk::ProductPtr product) const;

    // ---- Its panel
    Task<CampaignResult> ProcessCampaignWithCreative(std::stop_token token);
    bool IsRefused(CampaignResult& result);
    Task<CampaignResult> PrepareCreativeForShow(std::string screenId, std::stop_token token);
    Task<CampaignResult> Show(std::stop_token token);
    CreativePanelArgs Arguments() const;
    const IBonusProcessor& Offer() const;
    void TrackShowImpression() const;
    void Fail(const std::string& reason) const;

    // ---- While it stands
    Task<> Buy(Orbisk::ProductPtr product);
    bool IsTaken(const Orbisk::ProductDef& product) const;
    void HearOfApproval(const PurchaseInfo& purchase);
    Task<> TakeApproval(Orbisk::ProductPtr product);
    Task<CampaignResult> TryToGet(Orbisk::ProductPtr product);
    Task<> Conclude(std::shared_ptr<CreativePanel> panel, Orbisk::ProductPtr product, CampaignResult result);
    Task<> TellPanel(CampaignResult result, Orbisk::ProductPtr product);
    bool StaysOpen();
    bool TrySwap(const Orbisk::CampaignPtr& campaign);
    void FollowUpdates();
    Task<> TakeUpdate(Orbisk::CampaignPtr update);
    bool IsClosed() const;
    Task<> Congratulate();

    std::string _placement;
    Orbisk::CampaignWithCreativePtr _campaign;
    Utilities::NamedValues _parameters;
    Orbisk::ProductList _products; // as the panel shows them
    std::vector<Orbisk::ProductPtr> _bought;
    CampaignResult _result = CampaignResult::None; // of the last attempt
    bool _isBuying = false;                        // the player is getting one of its products
    bool _isClosing = false;

    IBonusProcessor* _processor = nullptr; // may be none
    IPanel<CreativePanel>* _loader = nullptr;
    Handle<CreativePanel> _panel;
    Subscription _updates;

    Need<Container> _scope{this};
    Need<QuellonService> _quellon{this};
    Need<QuellonCampaigns> _campaigns{this};
    Need<ProductRunner> _runner{this};
    Need<QuellonConfig> _config{this};
    Need<Wallet> _wallet{this};
    Need<RefillService*> _refills{this};
    Need<PurchasesService> _purchases{this};
    Need<PurchaseHandler> _purchaseHandler{this};
    Need<AnalyticsService> _analytics{this};
    Need<NetworkService> _network{this};
    Need<FullscreenSpinner*> _spinner{this};
    Need<IPanel<ErrorPanel>*> _errorPanel{this};
};

} // namespace Corvanne::Core
