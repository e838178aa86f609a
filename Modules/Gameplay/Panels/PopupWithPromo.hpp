#pragma once

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Game/Events/EventsName.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Modules/Gameplay/PopupsController.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

// The loader of an offer that can stand inside a popup; null where the game has no such offer.
using PromoPanel = Core::IPanel<Core::CreativePanel>;

// A popup of the gameplay module with room for an offer. Whenever the player takes one, it asks for the next; while a
// reward flies to its counter, the popup can step aside.
template <class TResult>
class PopupWithPromo : public Core::PopupWith<TResult>, public ITemporaryPopup {
public:
    void Construct() override
    {
        _promoPanels = {_boostersPromoPanel, _noAdsPromoPanel, _modePromoPanel};
        for (auto panel : _promoPanels)
            if (panel)
                SetupPromoPanel(*panel);
        this->UntilDestroyed() += this->State().SubscribeChanges([this](Core::PanelState state) {
            if (state == Core::PanelState::Hide)
                HideOffers();
        });
    }

    std::string Id() const override { return "GetType"; }
    void TemporaryHide() override
    {
        if (SetAside(true))
            for (auto& animator : this->_animators)
                animator.PlayHide(true);
    }
    void Restore() override
    {
        // The Back key may have closed it.
        if (SetAside(false) && Core::IsShownOrShowing(this->State()))
            for (auto& animator : this->_animators)
                animator.PlayShow(false);
    }

    static void Describe(MemberTable& table)
    {
        Core::Panel::Describe(table);
        table.Member("PromoHolder", &PopupWithPromo::_promoHolder).Required();
        table.Member("DelayAfterRefill", &PopupWithPromo::_delayAfterRefill);
    }

protected:
    // The place of the popup's offers in the campaigns.
    virtual std::string NeededSpot() const = 0;
    // An offer was taken.
    virtual Task<> OnCampaignCompleted() { return AddPromo(); }
    // One of the offers comes into view.
    virtual void OnPromoPanelShowing(PromoPanel& panel) {}
    const PromoPanel* ModePromoPanel() const { return _promoPanels[2]; }
    // Offers go with their popup.
    void HideOffers()
    {
        for (auto loader : _promoPanels)
            if (auto panel = loader ? loader->GetPanel() : nullptr; panel && Core::IsShownOrShowing(panel->State())) {
                panel->InstantHide = true;
                panel->HideWithResult(Core::CreativeResult::Closed);
            }
    }

    void Initialize() override
    {
        Core::PopupWith<TResult>::Initialize();
        this->_disposers += _campaignCompleted.Subscribe([this](Core::CampaignResult result) {
            if (result == Core::CampaignResult::Applied)
                Detach(OnCampaignCompleted());
        });
        _popupsController->RegisterPopup(*this);
        Detach(AddPromo());
    }
    void DeInitialize() override
    {
        _popupsController->UnregisterPopup(*this);
        SetAside(false);
        Core::PopupWith<TResult>::DeInitialize();
    }

    Task<> AddPromo()
    {
        auto result = co_await _quellonService->RequestCampaign(
            NeededSpot(), {{"mode"_parameter, _progressService->CurrentModeName()}});
        _campaignCompleted.Publish(result);
    }
    // Steps aside until the reward has reached its counter.
    Task<> ShowRefill()
    {
        _popupsController->TemporaryHideLastPopup();
        co_await WaitWhile([refill = &*_refillService] { return refill->InProgress(); });
        co_await Delay(_delayAfterRefill);
        _popupsController->RestoreLastPopup();
    }
    // Does so, and asks for the next offer meanwhile.
    Task<> ShowRefillAndAddPromo()
    {
        auto refill = ShowRefill();
        Detach(AddPromo());
        return refill;
    }

    Subject<Core::CampaignResult> _campaignCompleted;
    Need<PopupsController> _popupsController{this};
    Need<Core::QuellonService> _quellonService{this};
    Need<Core::RefillService> _refillService{this};
    Need<PimbrelProgressService> _progressService{this};

private:
    // Nobody presses what they can't see. Answers whether anything has changed.
    bool SetAside(bool isAside)
    {
        if (std::exchange(_temporaryHide, isAside) == isAside)
            return false;
        this->GetNode().template GetOrAdd<CanvasGroup>().Interactable = !isAside;
        return true;
    }
    // An offer stands in the popup that was made last.
    void SetupPromoPanel(PromoPanel& panel)
    {
        panel.SetDefaultParent(_promoHolder);
        this->UntilDestroyed() += panel.State().SubscribeChanges([this, &panel](Core::PanelLoaderState state) {
            if (state == Core::PanelLoaderState::Showing)
                OnPromoPanelShowing(panel);
        });
    }

    std::array<PromoPanel*, 3> _promoPanels{}; // a currency, no ads, a mode of the game
    Handle<Node> _promoHolder;
    float _delayAfterRefill = 0.75f;
    bool _temporaryHide = false;
    Need<PromoPanel*, PanelIds::CurrencyPromo> _boostersPromoPanel{this};
    Need<PromoPanel*, PanelIds::NoAdsPromo> _noAdsPromoPanel{this};
    Need<PromoPanel*, PanelIds::ModePromo> _modePromoPanel{this};
};

} // namespace Corvanne::Pimbrel
