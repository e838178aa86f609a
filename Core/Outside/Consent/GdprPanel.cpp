/*
 * Fills the consent window with translated texts, puts the links to terms and policy into the
 * description and accepts on a click of the play button. A tapped link is opened a frame later,
 * with input switched off meanwhile.
 */
#include "Core/Outside/Consent/GdprPanel.hpp"

#include "SceneUtilities/HyperlinkOpener.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(GdprPanel);

using Utilities::HyperlinkOpener;

void GdprPanel::Describe(MemberTable& table)
{
    using P = GdprPanel;
    GdprPanelBase::Describe(table);
    table.Member("Title", &P::_title);
    table.Member("Description", &P::_description);
    table.Member("Play", &P::_play);
    table.Member("PlayButton", &P::_playButton).Required();
    table.Member("LinksClicks", &P::_linksClicks);
    table.Member("LinksStyle", &P::_linksStyle);
    table.Member("LinksCase", &P::_linksCase);
    table.Member("LinksColor", &P::_linksColor);
}

void GdprPanel::Setup()
{
    // Only the play button is required; a scene may leave out the texts, and each is checked
    // before use.
    if (_title)
        _title->Text = Localizer->Translate(TitleKey);
    if (_play)
        _play->Text = Localizer->Translate(PlayKey);
    _disposers += _playButton->Clicked().Subscribe([this] { Accept(); });
    if (!_description)
        return;
    _description->Text =
        Localizer->Translate(DescriptionKey, {LinkTo(TermsKey, TermsLinkId), LinkTo(PolicyKey, PrivacyLinkId)});
    if (!_linksClicks)
        return;
    auto& links = _description->GetNode().GetOrAdd<HyperlinkOpener>();
    // The opener merely reports the tap, so that the link is opened by OpenBehindBlock.
    links.AlwaysOpenURL = false;
    // The coroutine takes the id by value because it goes on in the next frame, when the click's
    // reference may be gone.
    _disposers += links.OnLinkClicked().Subscribe([this](const std::string& id) { Detach(OpenBehindBlock(id)); });
}

std::string GdprPanel::LinkTo(const std::string& textKey, std::string_view id) const
{
    return Utilities::RichTextBuilder::Build(Localizer->Translate(textKey), _linksStyle, _linksCase, _linksColor,
                                             _linksClicks ? id : "");
}

// A second tap that is on its way already must not reach the panel.
Task<> GdprPanel::OpenBehindBlock(std::string linkId)
{
    // Held until the coroutine ends, so input stays off through the next frame and the call that
    // opens the link.
    auto block = Utilities::InputUtility::DisableEventSystem();
    co_await NextFrame();
    OpenLink(linkId);
}

} // namespace Corvanne::Core
