#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Social/ContactUsService.hpp"
#include "Core/Money/Social/ShareSheet.hpp"

#include <utility>

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class RatePopup;
class RateUsNativeWrapper;
class SupportPopup;
enum class SupportResult;

// The ways out of the game: its terms and its privacy policy, sharing it, rating it, writing to its makers.
class SocialService final : public Service {
public:
    using ContactUsResult = Core::ContactUsResult;

    // Whether there is an address for it.
    bool CanShare() const;
    bool CanContactUs() const;

    void OpenTermsOfUse();
    void OpenPrivacyPolicy();
    // Ends when the player has chosen whom to share the game's link with, or nobody. The source is for the report.
    Task<ShareResult> OpenShareApp(std::string source = "settings");
    Task<ContactUsResult> OpenContactUs(ContactSource source, std::stop_token token = {});
    // Asks whether the player needs help before a letter is opened.
    Task<std::pair<SupportResult, ContactUsResult>> OpenSupportPopup(std::stop_token token = {});
    // Whoever likes the game is led to its store, first to the question for a review. Others are offered help.
    Task<RateReviewResult> OpenRateUsPopup(std::stop_token token = {});

    // "com.maker.chat/Activity" is told as "maker.chat".
    static std::string ShortTarget(const std::string& target);

    std::string LogTag() const override { return "Social"; }

private:
    Task<RateReviewResult> AskForRating(std::stop_token token);
    Task<RateReviewResult> OpenStore(std::stop_token token);
    std::string StoreAddress() const;
    const std::string& ShareLink() const;

    Ready<CommonProfile> _profile{this};
    Need<SocialConfig> _config{this};
    Need<AnalyticsService> _analytics{this};
    Ready<ContactUsService> _contactUs{this};
    Need<IShareSheet> _shareSheet{this};
    Need<RateUsNativeWrapper> _reviewPrompt{this};
    Need<IPanel<RatePopup>> _ratePopup{this};
    Need<IPanel<SupportPopup>> _supportPopup{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core
