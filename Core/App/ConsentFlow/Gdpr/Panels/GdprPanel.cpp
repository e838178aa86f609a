/*
 * Shows the consent text with its two links and a play button. Initialize builds the text and
 * subscribes to both kinds of click: the button closes the panel with Applied, while a link opens
 * its page and gives no result.
 */
#include "Core/App/ConsentFlow/Gdpr/Panels/GdprPanel.hpp"

#include "Core/Social/SocialService.hpp"
#include "Utilities/Scene/HyperlinkOpener.hpp"
#include "Utilities/Scene/InputUtility.hpp"
#include "Utilities/Scene/RichTextBuilder.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(GdprPanel);

using Utilities::HyperlinkOpener;

GdprPanel::GdprPanel() = default;
GdprPanel::~GdprPanel() = default;

void GdprPanel::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Member("Description", &GdprPanel::_description).Required();
    table.Member("PlayButton", &GdprPanel::_playButton).Required();
    table.Member("LinksColor", &GdprPanel::_linksColor);
}

void GdprPanel::Initialize()
{
    PopupWith::Initialize();
    _description->Text = _localizer->Translate(
        "consent.dialog.description", {LinkTo("terms.of.use", TermsLinkId), LinkTo("privacy.policy", PrivacyLinkId)});
    auto& links = _description->Require<HyperlinkOpener>();
    // The id is the one that LinkTo put into the text. OpenLink takes it by value, since it goes
    // on after this handler has returned.
    _disposers += links.OnLinkClicked().Subscribe([this](const std::string& id) { Detach(OpenLink(id)); });
    _disposers += _playButton->Clicked().Subscribe([this] { HideWithResult(GdprState::Applied); });
}

std::string GdprPanel::LinkTo(const std::string& textKey, std::string_view id) const
{
    using namespace Utilities;
    return RichTextBuilder::Build(_localizer->Translate(textKey), RichTextProps::Underline, RichTextCase::Normal,
                                  _linksColor, id);
}

// A second tap that is on its way already must not reach the panel.
Task<> GdprPanel::OpenLink(std::string id)
{
    // Has to stay a named variable: input is off for as long as it lives, here until the page was
    // asked for.
    auto still = Utilities::InputUtility::DisableEventSystem();
    co_await NextFrame();
    // Any id other than the terms' opens the privacy policy.
    if (id == TermsLinkId)
        _social->OpenTermsOfUse();
    else
        _social->OpenPrivacyPolicy();
}

} // namespace Corvanne::Core
