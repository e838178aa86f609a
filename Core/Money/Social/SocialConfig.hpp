#pragma once

#include "Core/Base/Config/ConfigSection.hpp"

namespace Corvanne::Core {

// Where the game's outward links lead, and how it asks for a rating. What has no address is not offered.
class SocialConfig final : public ConfigSection {
public:
    bool RateUsSupportEnabled = true; // offer help to whoever does not want to rate
    bool RateUsCustomPopup = false;   // show the game's own question first
    std::string RateUsLinkAndroid = "market://details?id={0}";
    std::string RateUsLinkIOS = "https://store.corvanne.example/app/{0}?action=write-review";
    std::string RateUsIdIOS = "0000000000";
    std::string ShareLinkAndroid;
    std::string ShareLinkIOS;
    std::string ShareTextTerm;
    std::string PrivacyPolicyLinkAndroid = "https://corvanne.example/privacy";
    std::string PrivacyPolicyLinkIOS = "https://corvanne.example/privacy";
    std::string TermsOfUseLinkAndroid = "https://corvanne.example/terms";
    std::string TermsOfUseLinkIOS = "https://corvanne.example/terms";
    std::string MailAddress;

    std::string Name() const override { return "Social"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core
