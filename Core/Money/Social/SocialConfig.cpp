/*
 * Ties each social setting to a name in a table, so that code that knows only the table can reach
 * the values. Members hands out the table for this type.
 */
#include "Core/Money/Social/SocialConfig.hpp"

namespace Corvanne::Core {

const Utilities::MemberTable& SocialConfig::Members() const { return Utilities::TableOf<SocialConfig>(); }
void SocialConfig::Describe(Utilities::MemberTable& table)
{
    // Has a second name for remote values, as does the custom popup; the links and texts have
    // none.
    table.Member("RateUsSupportEnabled", &SocialConfig::RateUsSupportEnabled).Remote("rate_support_enabled");
    table.Member("RateUsCustomPopup", &SocialConfig::RateUsCustomPopup).Remote("custom_rate_popup");
    table.Member("RateUsLinkAndroid", &SocialConfig::RateUsLinkAndroid);
    table.Member("RateUsLinkIOS", &SocialConfig::RateUsLinkIOS);
    table.Member("RateUsIdIOS", &SocialConfig::RateUsIdIOS);
    table.Member("ShareLinkAndroid", &SocialConfig::ShareLinkAndroid);
    table.Member("ShareLinkIOS", &SocialConfig::ShareLinkIOS);
    table.Member("ShareTextTerm", &SocialConfig::ShareTextTerm);
    table.Member("PrivacyPolicyLinkAndroid", &SocialConfig::PrivacyPolicyLinkAndroid);
    table.Member("PrivacyPolicyLinkIOS", &SocialConfig::PrivacyPolicyLinkIOS);
    table.Member("TermsOfUseLinkAndroid", &SocialConfig::TermsOfUseLinkAndroid);
    table.Member("TermsOfUseLinkIOS", &SocialConfig::TermsOfUseLinkIOS);
    // While this is empty, SocialService offers no help after a closed rating popup.
    table.Member("MailAddress", &SocialConfig::MailAddress);
}

} // namespace Corvanne::Core
