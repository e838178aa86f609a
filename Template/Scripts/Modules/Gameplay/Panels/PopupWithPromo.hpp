#pragma once

#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/Monetization/Wallet/RefillService.hpp"
#include "Core/UI/Panels/Popup.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
#include "Template/Scripts/Modules/Gameplay/PopupsController.hpp"

namespace Corvanne::Pimbrel {

using namespace Engine;

// A popup of the gameplay module with room for an offer. Whenever the player takes one, it asks for the next; while a
// reward flies to its counter, the popup can step aside.
template <class TResult>
class PopupWithPromo : public Core::PopupWith<TResult>, public ITemporaryPopup {
public:
    using Inherits = Core::Panel;
    void Construct(PopupsController& popupsController, Core::QuellonService& quellon, Core::RefillService& refill,
                   PimbrelProgressService& progress)
    {
        _popupsController = &popupsController;
        _quellonService = &quellon;
        _refillService = &refill;
        _progressService = &progress;
    }

    void TemporaryHide() override
    {
        if (!std::exchange(_temporaryHide, true))
            for (auto& animator : this->_animators)
                animator.PlayHide(true);
    }
    void Restore() override
    {
        if (std::exchange(_temporaryHide, false))
            for (auto& animator : this->_animators)
                animator.PlayShow(false);
    }

    static void Describe(MemberTable& table)
    {
        Core::Panel::Describe(table);
        table.Member("DelayAfterRefill", &PopupWithPromo::_delayAfterRefill);
    }

protected:
    // The place of the popup's offers in the campaigns.
    virtual std::string NeededSpot() const = 0;
    // An offer was taken.
    virtual Task<> OnCampaignCompleted() { return AddPromo(); }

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
        Core::PopupWith<TResult>::DeInitialize();
    }

    Task<> AddPromo()
    {
        auto result =
            co_await _quellonService->RequestCampaign(NeededSpot(), {{"mode", _progressService->CurrentModeName()}});
        _campaignCompleted.Publish(result);
    }
    // Steps aside until the reward has reached its counter.
    Task<> ShowRefill()
    {
        _popupsController->TemporaryHideLastPopup();
        co_await WaitWhile([refill = _refillService] { return refill->InProgress(); });
        co_await Delay(_delayAfterRefill);
        _popupsController->RestoreLastPopup();
    }
    // For popups that ask for another offer only after a reward.
    Task<> ShowRefillAndAddPromo()
    {
        if (!_refillService->InProgress())
            co_return;
        Detach(AddPromo());
        co_await ShowRefill();
    }

    Subject<Core::CampaignResult> _campaignCompleted;
    PopupsController* _popupsController = nullptr;
    Core::QuellonService* _quellonService = nullptr;
    Core::RefillService* _refillService = nullptr;
    PimbrelProgressService* _progressService = nullptr;

private:
    float _delayAfterRefill = 0.75f;
    bool _temporaryHide = false;
};

} // namespace Corvanne::Pimbrel
