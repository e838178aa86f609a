/*
 * Runs what both forms of the question share: it starts the popup, lets the derived Setup fill it
 * in and sends clicked links to the social service.
 */
#include "Core/Outside/Consent/GdprPanelBase.hpp"

#include "Core/Money/Social/SocialService.hpp"

namespace Corvanne::Core {

void GdprPanelBase::Describe(MemberTable& table)
{
    using P = GdprPanelBase;
    PopupBase::Describe(table);
    table.Member("TitleKey", &P::TitleKey);
    table.Member("DescriptionKey", &P::DescriptionKey);
    table.Member("TermsKey", &P::TermsKey);
    table.Member("PolicyKey", &P::PolicyKey);
    table.Member("MoreKey", &P::MoreKey);
    table.Member("PlayKey", &P::PlayKey);
}

void GdprPanelBase::Initialize()
{
    PopupWith::Initialize();
    Setup();
}

void GdprPanelBase::OpenLink(std::string_view id)
{
    // Every id but "terms", even an empty one, leads to the privacy policy.
    if (id == TermsLinkId)
        _social->OpenTermsOfUse();
    else
        _social->OpenPrivacyPolicy();
}

} // namespace Corvanne::Core
