/*
 * Leads the player out of the game to pages, to sharing, to a letter or to the store, and logs
 * these steps for analytics. Rating is the longest path: OpenRateUsPopup reports the outcome,
 * AskForRating decides between the store and help, and OpenStore picks the review question or the
 * store's page. The RateUsAccepted flag in the profile tells the first time from later ones.
 */
#include "Core/Money/Social/SocialService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Device/ApplicationHelper.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Money/Social/RateUsNativeWrapper.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/RatePopup.hpp"
#include "Core/Panels/SystemPanels/SupportPopup.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

namespace {

// By platform: Android has its own addresses.
const std::string& Choose(const std::string& android, const std::string& other)
{
    // Hands back one of its arguments by reference, so they must outlive the result; the callers
    // pass fields of the settings. A desktop takes the second address too.
    return Application::Platform() == PlatformKind::Android ? android : other;
}

} // namespace

bool SocialService::CanShare() const { return !ShareLink().empty(); }
bool SocialService::CanContactUs() const { return !_config->MailAddress.empty(); }

void SocialService::OpenTermsOfUse()
{
    _analytics->LogEvent(LinkTappedEvent(LinkType::Terms));
    OpenPage(Choose(_config->TermsOfUseLinkAndroid, _config->TermsOfUseLinkIOS));
}

void SocialService::OpenPrivacyPolicy()
{
    _analytics->LogEvent(LinkTappedEvent(LinkType::PrivacyPolicy));
    OpenPage(Choose(_config->PrivacyPolicyLinkAndroid, _config->PrivacyPolicyLinkIOS));
}

Task<ShareResult> SocialService::OpenShareApp(std::string source)
{
    if (!CanShare())
        co_return ShareResult::NotShared;
    auto answer = co_await _shareSheet->Share(ShareLink());
    // An Unknown answer is passed on to the caller but not logged as a share.
    if (answer.Result == ShareResult::Shared)
        _analytics->LogEvent(ShareTappedEvent(ShortTarget(answer.Target), source));
    co_return answer.Result;
}

std::string SocialService::ShortTarget(const std::string& target)
{
    auto slash = target.find('/');
    // A target without a slash, such as "clipboard", is told whole.
    if (slash == target.npos || slash == 0)
        return target;
    auto package = target.substr(0, slash);
    return package.substr(package.find('.') + 1); // all of it without a dot
}

Task<ContactUsResult> SocialService::OpenContactUs(ContactSource source, std::stop_token token)
{
    _analytics->LogEvent(ContactUsTappedEvent(source));
    return _contactUs->OpenContactPopup(std::move(token));
}

Task<std::pair<SupportResult, ContactUsResult>> SocialService::OpenSupportPopup(std::stop_token token)
{
    auto popup = co_await _supportPopup->LoadPanel();
    auto answer = co_await popup->ShowAndWaitForResult();
    // Stays Failed when the player asks for no help, so it means something only together with the
    // answer.
    auto contact = ContactUsResult::Failed;
    if (answer == SupportResult::NeedSupport)
        contact = co_await OpenContactUs(ContactSource::RateReview, std::move(token));
    co_return {answer, contact};
}

Task<RateReviewResult> SocialService::OpenRateUsPopup(std::stop_token token)
{
    auto result = co_await AskForRating(std::move(token));
    _analytics->LogEvent(RateReviewShownEvent(result));
    co_return result;
}

Task<RateReviewResult> SocialService::AskForRating(std::stop_token token)
{
    // With neither of the two, the player goes straight to the store's review question, without a
    // popup of the game before it.
    if (_profile->RateUsAccepted || _config->RateUsCustomPopup) {
        auto popup = co_await _ratePopup->LoadPanel();
        if (co_await popup->ShowAndWaitForResult() == RateResult::Closed) {
            // Help ends in a letter, so without a mail address it isn't offered and the rating
            // just ends.
            if (!_config->RateUsSupportEnabled || !CanContactUs())
                co_return RateReviewResult::Closed;
            auto [answer, contact] = co_await OpenSupportPopup(std::move(token));
            co_return answer == SupportResult::NeedSupport ? ContactUsService::GetRateUsResult(contact)
                                                           : RateReviewResult::Closed;
        }
    }
    co_return co_await OpenStore(std::move(token));
}

// The first time the store asks inside the game, later its page opens.
Task<RateReviewResult> SocialService::OpenStore(std::stop_token token)
{
    TellSdk([] { Orbisk::OrbiskManager::TrackClickFor(Orbisk::CampaignType::RateReview); });
    if (!_profile->RateUsAccepted) {
        // Set before the wait, so that a second request made meanwhile already takes the way to
        // the store's page.
        _profile->RateUsAccepted = true;
        co_await _reviewPrompt->RequestAppReview();
        co_return RateReviewResult::StoreOpen;
    }
    auto address = StoreAddress();
    if (address.empty())
        co_return RateReviewResult::InvalidStoreUrl;
    co_await ApplicationHelper::CallAndWaitForApplicationRestore([=] { OpenPage(address); }, std::move(token));
    co_return RateReviewResult::StoreOpen;
}

const std::string& SocialService::ShareLink() const { return Choose(_config->ShareLinkAndroid, _config->ShareLinkIOS); }

std::string SocialService::StoreAddress() const
{
    bool isAndroid = Application::Platform() == PlatformKind::Android;
    auto address = isAndroid ? _config->RateUsLinkAndroid : _config->RateUsLinkIOS;
    constexpr std::string_view place = "{0}";
    if (auto at = address.find(place); at != address.npos)
        address.replace(at, place.size(), isAndroid ? Application::Identifier() : _config->RateUsIdIOS);
    return address;
}

} // namespace Corvanne::Core
