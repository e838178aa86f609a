#pragma once

#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Money/Campaigns/CampaignHandle.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Panels/Popup.hpp"

namespace Corvanne::Core {

class ErrorPanel;
enum class ErrorType;
template <class TPanel>
class IPanel;

// Closed by the game, unless the player did it.
enum class CreativeResult { Closed, ClosedByUser };

// What a panel shows. The products may differ from the campaign's own: some are owned already, others were rewritten.
struct CreativePanelArgs {
    std::string Placement; // the spot of the game
    Orbisk::CampaignWithCreativePtr Campaign;
    Orbisk::ProductList Products;
    std::shared_ptr<const Orbisk::ICreative> Creative;
    Utilities::NamedValues Parameters; // of the request
};

// The base of every popup that shows a campaign. It sells and grants nothing itself: it publishes the product that the
// player chose, the campaign client does the rest and tells how it ended. Every offer's panel is bound as IPanel of
// this class, under its screen id; what the offer does besides is an IBonusProcessor.
//
// While it is still hidden it first prepares its content, then gets its arguments. Arguments come again while it is
// open, when a purchase has changed the offer: everything that is seen is drawn anew in ArgumentsUpdated.
class CreativePanel : public PopupWithArguments<CreativePanelArgs, CreativeResult> {
public:
    using Args = CreativePanelArgs;
    using Result = CreativeResult;

    bool TrackAllProductsImpression = true; // reports what is offered, not only that the campaign was seen
    bool CloseAfterPurchase = true;         // else the client finds out whether the offer goes on
    bool NeedShowErrorPopupAfterCancelPurchase = true;

    const std::string& Placement() const { return Arguments.Placement; }
    const Orbisk::CampaignWithCreativePtr& Campaign() const { return Arguments.Campaign; }
    const Orbisk::ProductList& Products() const { return Arguments.Products; }
    const std::shared_ptr<const Orbisk::ICreative>& Creative() const { return Arguments.Creative; }
    const Utilities::NamedValues& Parameters() const { return Arguments.Parameters; }
    const Utilities::BoxedMap& Attributes() const; // free settings of the creative

    // One at a time: while the player is getting one product, others are passed over.
    const Subject<Orbisk::ProductPtr>& OnBuyProductClicked() const { return _onBuyProductClicked; }

    // The player leaves.
    void Decline() { HideWithResult(Result::ClosedByUser); }

    // Whether the panel stays after a purchase when its campaign is over and nothing takes its place.
    virtual bool DoNotCloseOnCampaignEnd() const { return false; }
    // Fetches and checks what the panel shows. A text says why it can't: nothing is shown then.
    virtual Task<std::string> PrepareCreative(Orbisk::CampaignWithCreativePtr campaign, float timeoutSeconds,
                                              std::stop_token token)
    {
        return FinishedTask(std::string());
    }

    // ---- How an attempt to get a product goes: normal when it begins, then one of the others unless all went well.
    virtual void SetNormalState() {}
    virtual void SetNoInternetState() { _vibration->PerformHaptic(HapticType::Warning); }
    virtual void SetErrorState() { _vibration->PerformHaptic(HapticType::Warning); }
    virtual void SetDeclinedState() {}
    virtual void SetAbortedState() {}
    virtual void SetDelayedState() {} // it waits for an approval
    // Before these, and whatever the outcome is: the player may choose again.
    virtual void AttemptEnded() {}
    // Whether a popup tells the player that the purchase was cancelled.
    virtual bool ShowErrorOnCancel(const Orbisk::ICampaign& campaign, const Orbisk::ProductDef& product) const;

protected:
    void HideByCloseButton() override { Decline(); }
    void ArgumentsUpdated() override;

    // The player wants it; also once more, after it went wrong.
    virtual void Choose(Orbisk::ProductPtr product) { _onBuyProductClicked(std::move(product)); }
    // Chooses the product when the sound of the tap has ended. Until then nothing else can be tapped.
    Task<> ChooseAfterClick(Orbisk::ProductPtr product);
    // Tells the player that they didn't get the product, and chooses it once more if they like.
    Task<> OfferRetry(ErrorType failure, Orbisk::ProductPtr product);
    // A colour among the settings, such as "#ff8000"; a glaring one if there is none.
    static Color GetColor(const Utilities::BoxedMap& attributes, std::string_view key);

    Subject<Orbisk::ProductPtr> _onBuyProductClicked;
    Need<IPanel<ErrorPanel>*> _errorPanel{this};

private:
    Need<AudioService> _audio{this};
    Need<QuellonConfig> _quellonConfig{this};
    Need<VibrationService> _vibration{this};
};

} // namespace Corvanne::Core
