#pragma once

#include "Core/Base/Profile/BundleDataModel.hpp"
#include "Core/Money/Campaigns/IBonusProcessor.hpp"
#include "Core/Money/Purchases/IPurchaseHandler.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Container/Roles.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class ProfileCleanerService;
class ProfileService;
class PurchasesService;
class QuellonCampaigns;
class Wallet;

// The base of offers that go on over several purchases, showings and starts of the game. Their progress is a record in
// the profile, made when the offer is first opened. A step is noted in the same save that pays the player for it, so
// that they never have one without the other, however the program ends. After the last step the limited-time offer is
// complete, and the record goes. Steps that sell what the player owns for ever are passed over.
//
// It is bound twice: plainly, to hear of purchases, and under the screen id of its offers; see BindStepOffer.
class StepOfferProcessor : public Object, public IBonusProcessor, public IPurchaseHandler, public IDisposable {
public:
    using Campaign = Orbisk::ICampaignWithCreative;

    bool IsAvailableToSwapCampaign() override { return false; }
    void Initialize(const std::string& campaignName, const Campaign& campaign,
                    const Orbisk::ProductList& products) override;
    void ApplyPurchase(const PurchaseInfo& purchase) override;
    Task<> ProcessPurchase(CreativePanel& panel, Orbisk::ProductPtr product, Orbisk::CampaignWithCreativePtr campaign,
                           CampaignResult result) override;
    // Whoever has paid for a step and then leaves has not declined.
    CampaignResult FinalResult(bool isClosedByPlayer, CampaignResult lastAttempt,
                               const Orbisk::ProductList& bought) const override;
    // Makes up for what earlier runs left undone. Counts what was paid when its campaign wasn't known: before the
    // program ended, or approved only later. Offers with nothing left end. Once an offer is over nobody can take the
    // presents that a late payment opens, so the player gets them at once.
    Task<> CatchUp();
    void Dispose() override { _untilDisposed.Dispose(); }

    const std::vector<std::string>& ScreenIds() const { return _screenIds; }
    // Null if the offer has none, or no longer.
    static BundleDataModel* FindRecord(CommonProfile& profile, const Campaign& campaign);

protected:
    // The kind is for messages: "wheel offer".
    StepOfferProcessor(std::string kind, std::vector<std::string> screenIds);

    // Notes what was bought. False if that is not what the offer sells now. Throws, with nothing noted, if the campaign
    // can't be understood.
    virtual bool Book(BundleDataModel& record, const Campaign& campaign, const PurchaseInfo& purchase) = 0;
    // Goes past the steps in hand that sell what the player owns for ever.
    virtual void PassOwned(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign) = 0;
    // What can be had for nothing now that the last step is taken; null for nothing.
    virtual Orbisk::ProductPtr PresentAfter(const BundleDataModel& record, const Campaign& campaign) const
    {
        return nullptr;
    }
    virtual bool IsFinished(const BundleDataModel& record, const Campaign& campaign) const = 0;

    // The offer never comes back.
    void Finish(const std::string& campaignName, const std::string& infoId);
    std::stop_token UntilDisposed() { return _untilDisposed.Token(); }

    Need<AnalyticsService> _analytics{this};
    Need<CommonProfile> _profile{this};
    Need<Wallet> _wallet{this};

private:
    bool IsOurs(const std::string& screenId) const { return std::ranges::count(_screenIds, screenId) > 0; }
    // Answers the same as the one below.
    Orbisk::CampaignWithCreativePtr CatchUp(const std::string& infoId, BundleDataModel& record);
    // Null while the offer's campaign isn't there.
    Orbisk::CampaignWithCreativePtr StandingCampaign(const std::string& infoId, const BundleDataModel& record) const;
    void BookPaidSteps(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign, bool isOver);
    void TakePresents(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign);
    bool TryBook(BundleDataModel& record, const Orbisk::CampaignWithCreativePtr& campaign,
                 const PurchaseInfo& purchase);
    void FinishIfDone(const BundleDataModel& record, const Campaign& campaign);
    Task<> FinishOnceSaved(std::string campaignName, std::string infoId);

    const std::string _kind;
    const std::vector<std::string> _screenIds;
    Disposables _untilDisposed;
    Need<ProfileCleanerService> _cleaner{this};
    Need<ProfileService> _profileService{this};
    Need<PurchasesService> _purchases{this};
    Need<QuellonCampaigns> _campaigns{this};
};

template <std::derived_from<StepOfferProcessor> T>
void BindStepOffer(Container& container)
{
    auto& processor = container.Bind<T>();
    for (auto& id : processor.ScreenIds())
        container.BindReady(processor, id);
}

} // namespace Corvanne::Core
