/*
 * Fills an operating system dialog with translated texts and gives it two callbacks, which bring
 * the player's answer back to the panel on the main thread.
 */
#include "Core/Outside/Consent/NativeGdprPanel.hpp"

#include "Core/Base/Device/NativeService.hpp"
#include "Engine/Application.hpp"

#include <cctype>

namespace Corvanne::Core {

SCENE_COMPONENT(NativeGdprPanel);

// The dialog answers on its own thread, perhaps when this panel has gone.
void NativeGdprPanel::Setup()
{
    auto message =
        Localizer->Translate(DescriptionKey, {LinkTo(TermsKey, TermsLinkId), LinkTo(PolicyKey, PrivacyLinkId)});
    // The callbacks copy this handle and test it only inside the posted function, since the panel
    // can still go between the post and its run.
    Handle<NativeGdprPanel> panel(*this);
    auto accept = [=] {
        MainThread::Post([=] {
            if (panel)
                panel->Accept();
        });
    };
    auto openLink = [=](const std::string& id) {
        MainThread::Post([=] {
            if (panel)
                panel->OpenLink(id);
        });
    };
    _native->ShowGdpr({Localizer->Translate(TitleKey), message, Localizer->Translate(PlayKey),
                       Localizer->Translate(MoreKey), accept, openLink});
}

std::string NativeGdprPanel::LinkTo(const std::string& textKey, std::string_view id) const
{
    auto word = Localizer->Translate(textKey);
    std::ranges::transform(word, word.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    bool isAndroid = Application::Platform() == PlatformKind::Android;
    // On Android, the id "terms" with the word "Terms" becomes an anchor that points to "terms"
    // and reads "terms"; elsewhere the word stays plain text.
    return isAndroid ? fmt::format("<a href=\"{}\">{}</a>", id, word) : word;
}

} // namespace Corvanne::Core
