/*
 * Hands a product to the branch for its kind and answers with what became of it. Purchases loop
 * until they end or the player gives up, videos go to the ads, bonuses are checked against a deep
 * link, and links lead to a place in the game or out of it. Gifts are applied inside a commit of
 * the profile, and the SDK hears of a used product only after the deed.
 */
#include "Core/Money/Campaigns/ProductRunner.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/SocialEvents.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/CampaignAds.hpp"
#include "Core/Money/Campaigns/DeepLinkCampaignsService.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Social/SocialService.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Engine/Application.hpp"
#include "Engine/Web.hpp"
#include "Utilities/UrlTools.hpp"

namespace Corvanne::Core {

using namespace Orbisk;

namespace {

constexpr std::string_view OwnLink = "pimbrel://"; // also from outside: see Tools/Package/pimbrel.desktop

}

Task<CampaignResult> ProductRunner::PurchaseProduct(PurchaseInfo purchase, std::stop_token token)
{
    auto product = purchase.Product.get();
    auto is = [=]<class Kind>(std::type_identity<Kind>) { return dynamic_cast<const Kind*>(product); };
    // Told ahead of the branches, while purchase still holds the campaign: the click counts even
    // if the product then fails or is of no kind known here.
    TellSdk([&] { OrbiskManager::TrackProductClickFor(purchase.Campaign->Type, product->Id); });

    // Purchasable is asked before the kinds, so a product that passes it is sold whatever its
    // class.
    if (ProductDefExtensions::Purchasable(*product))
        co_return co_await Sell(std::move(purchase));
    if (is(std::type_identity<RewardProduct>()))
        co_return co_await _ads->PlayRewardedVideo(std::move(purchase), std::move(token));
    if (is(std::type_identity<BonusProduct>()))
        co_return co_await GiveBonus(std::move(purchase));
    if (is(std::type_identity<InfoProduct>())) {
        Grant(purchase);
        TellSdk([&] { OrbiskManager::TrackOrdinaryProductUsed(product->Id); });
        co_return CampaignResult::Applied;
    }
    if (auto link = is(std::type_identity<InternalLinkProduct>()))
        co_return GoTo(purchase, link->Link);
    if (auto link = is(std::type_identity<ExternalLinkProduct>())) {
        bool asksToShare = false;
        ProductDefExtensions::TryGetAttribute(*product, QuellonConfig::ShareAppAttribute, asksToShare);
        co_return asksToShare ? co_await ShareGame(std::move(purchase)) : FollowLink(purchase, link->Url);
    }
    // The other game itself can't be started from here.
    if (auto game = is(std::type_identity<CrossPromoProduct>()))
        co_return FollowLink(purchase, game->Url);
    co_return CampaignResult::None;
}

// Canceled: it didn't work, and the player lets it be.
Task<CampaignResult> ProductRunner::Sell(PurchaseInfo purchase)
{
    for (;;) {
        // Passed without a move, since a retry needs purchase whole again.
        auto result = co_await _purchases->Purchase(purchase);
        // A delayed payment is only told of: the answer to the notice is dropped, and the check
        // below returns Delayed without another round.
        if (result == CampaignResult::Delayed)
            co_await Tell({.Type = ErrorType::Failed, // its button closes it, even without a connection
                           .TitleKey = "purchase.delayed.title",
                           .DescriptionKey = "purchase.delayed",
                           .ActionButtonEnabled = true,
                           .ActionButtonKey = ErrorPanel::OkButtonKey});
        if (result != CampaignResult::Failed && result != CampaignResult::NoInternet)
            co_return result;
        _vibration->PerformHaptic(HapticType::Warning);
        bool isOffline = result == CampaignResult::NoInternet;
        // A failing save gets its own text, but a missing connection takes precedence: offline,
        // the text chosen here isn't used.
        auto failure = _profileService->IsSavingFailing() ? "purchase.not.saved" : "purchase.failed";
        // Only Retry goes round again. Without an error panel Tell answers false, so the loop ends
        // here as Canceled instead of buying again unasked.
        if (!co_await Tell({.Type = isOffline ? ErrorType::NoInternet : ErrorType::Failed,
                            .TitleKey = "purchase.error",
                            .DescriptionKey = isOffline ? ErrorPanel::NoInternetKey : failure,
                            .ActionButtonEnabled = true,
                            .ActionButtonKey = ErrorPanel::RetryKey}))
            co_return CampaignResult::Canceled;
    }
}

Task<bool> ProductRunner::Tell(ErrorModel notice)
{
    if (!_errorPanel)
        co_return false;
    auto popup = co_await _errorPanel->LoadPanel();
    co_return co_await popup->ShowAndWaitForResult(std::move(notice)) == ErrorResult::Retry;
}

// Some wait behind a link: whoever came by it gets them, once.
Task<CampaignResult> ProductRunner::GiveBonus(PurchaseInfo purchase)
{
    std::string wanted, present = _links ? _links->DeepLink().Value() : "";
    ProductDefExtensions::TryGetAttribute(*purchase.Product, QuellonConfig::DeepLinkAttribute, wanted);
    bool isClaimed = _profile->UsedDeepLinks.contains(wanted);
    // A bonus that wants no link passes each time it gets here. One that wants "spring" passes
    // while "spring" is the present link and isn't among the used ones; the commit adds it there,
    // so a second try is refused.
    if (wanted.empty() || (present == wanted && !isClaimed)) {
        // The used link, the gift and the note for the SDK belong to one commit, so that a link
        // isn't spent without its gift. TellOfPresents takes the note out again afterwards; if the
        // program ends before that, the note is still there for CampaignFor to find.
        _profileService->Commit([&] {
            if (!wanted.empty())
                _profile->UsedDeepLinks.insert(wanted);
            _purchaseHandler->ApplyPurchase(purchase);
            _profile->UntoldPresents[purchase.Campaign->Name].insert(purchase.ProductId());
            _profile->Save();
        });
        _campaigns->TellOfPresents(*purchase.Campaign);
        co_return CampaignResult::Applied;
    }
    // Someone with a link is told why it didn't help; someone without one hears of it only if the
    // config says so, and otherwise just gets Declined.
    if (_errorPanel && (!present.empty() || _config->DeepLinkBonusNotUsedError)) {
        // Claimed comes first: for a used link the text says so even when no link is present now.
        auto reason = isClaimed         ? ErrorPanel::BonusAlreadyClaimedKey
                      : present.empty() ? ErrorPanel::BonusLinkNotUsedKey
                                        : ErrorPanel::BonusWrongLinkKey;
        auto popup = co_await _errorPanel->LoadPanel();
        co_await popup->ShowAndWaitForResult(ErrorModel{.Type = ErrorType::Failed,
                                                        .DescriptionKey = reason,
                                                        .ActionButtonEnabled = true,
                                                        .ActionButtonKey = ErrorPanel::OkButtonKey});
    }
    co_return CampaignResult::Declined;
}

Task<CampaignResult> ProductRunner::ShareGame(PurchaseInfo purchase)
{
    auto& social = Container::Of(*this)->Resolve<SocialService>();
    // Anything but Shared ends as Declined, before the SDK hears of a use.
    if (co_await social.OpenShareApp(purchase.Campaign->Name) != ShareResult::Shared)
        co_return CampaignResult::Declined;
    TellSdk([&] { OrbiskManager::TrackOrdinaryProductUsed(purchase.ProductId()); });
    co_return CampaignResult::Applied;
}

void ProductRunner::Grant(const PurchaseInfo& purchase)
{
    _profileService->Commit([&] { _purchaseHandler->ApplyPurchase(purchase); });
}

CampaignResult ProductRunner::GoTo(const PurchaseInfo& purchase, const std::string& place)
{
    _navigation->NavigateTo(place);
    TellSdk([&] { OrbiskManager::TrackOrdinaryProductUsed(purchase.ProductId()); });
    return CampaignResult::Applied;
}

CampaignResult ProductRunner::FollowLink(const PurchaseInfo& purchase, const std::string& address)
{
    if (std::string place; address.starts_with(OwnLink) && Utilities::UrlTools::TryGetDeepLink(address, place))
        return GoTo(purchase, place);
    // Checked before anything is logged as a tap or opened, so a bad address counts neither as a
    // tap nor as a use.
    if (!Web::IsPageOrMail(address)) {
        Log::Error("The product " + purchase.ProductId() + " leads to no page: \"" + address + "\"");
        return CampaignResult::Failed;
    }
    if (std::string type;
        ProductDefExtensions::TryGetAttribute(*purchase.Product, QuellonConfig::SocialTappedPromoAttribute, type))
        _analytics->LogEvent(SocialTappedPromoEvent(type));
    Application::OpenAddress(address);
    TellSdk([&] { OrbiskManager::TrackOrdinaryProductUsed(purchase.ProductId()); });
    return CampaignResult::Applied;
}

} // namespace Corvanne::Core
