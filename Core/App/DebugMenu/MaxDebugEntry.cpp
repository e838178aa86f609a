/*
 * Draws the page for the ad mediator and lets a tester load and show ads by hand. Until the
 * mediator reports Ready the page is a single line of text. Afterwards Draw prints the state,
 * hands the banner part to DrawBanner, and starts Show as a detached task, so the page returns
 * without waiting for the ad.
 */
#include "Core/App/DebugMenu/MaxDebugEntry.hpp"

#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Outside/Max/IMaxSdk.hpp"
#include "Core/Outside/Max/MaxMediator.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <imgui.h>

namespace Corvanne::Core {

using Utilities::GUITools;

DebugEntryResult MaxDebugEntry::Draw(Utilities::Prefs&)
{
    if (_mediator->State() != ServiceState::Ready) {
        ImGui::TextUnformatted("Max SDK still initializing");
        return DebugEntryResult::Nothing;
    }
    ImGui::Text("Is Rewarded Video Ready: %s", _mediator->IsRewardedVideoReady() ? "True" : "False");
    ImGui::Text("Is Interstitial Video Ready: %s", _mediator->IsInterVideoReady() ? "True" : "False");
    ImGui::Text("Country Code: %s", _mediator->CountryCode().c_str());
    DrawBanner();

    auto result = DebugEntryResult::Nothing;
    // Draws a button and, when it is pressed, also turns the page's result into Close, so the
    // caller learns that the menu should make way.
    auto closes = [&](const char* label) {
        bool isPressed = GUITools::DrawButton(label);
        if (isPressed)
            result = DebugEntryResult::Close;
        return isPressed;
    };
    if (closes("Show Rewarded"))
        Detach(Show(&IAdsMediator::LoadRewardVideoAsync, &IAdsMediator::ShowRewardedVideoAsync));
    GUITools::Beside();
    if (closes("Show Inter"))
        Detach(Show(&IAdsMediator::LoadInterVideoAsync, &IAdsMediator::ShowInterVideoAsync));
    GUITools::Beside();
    if (closes("Show Debugger"))
        _sdk->ShowDebugger();
    return result;
}

void MaxDebugEntry::DrawBanner()
{
    ImGui::Text("Banner Height: %d", _mediator->BannerHeight());
    if (bool isRequired = _mediator->IsBannerRequired(); GUITools::DrawToggleField("Is Banner Required", isRequired))
        _mediator->IsBannerRequired() = isRequired;
    ImGui::AlignTextToFramePadding();
    ImGui::Text("Temporary Deactivation: %d", _mediator->BannerHidersCount());
    GUITools::Beside();
    if (GUITools::DrawButton("Release", 75))
        _mediator->ForgetBannerHiders();
    // Disabled because this only reports: the toggle works on a local copy that is not written
    // back.
    ImGui::BeginDisabled();
    bool isActive = _mediator->IsBannerActive();
    GUITools::DrawToggleField("Is Banner Active", isActive);
    ImGui::EndDisabled();
}

Task<> MaxDebugEntry::Show(Load load, ShowOperation show)
{
    // Held in a local so that it lasts across both awaits, through loading and showing, until the
    // task ends. An ad that does not load ends it without showing anything.
    auto events = _events->HoldPauseAndFocusEvents();
    if ((co_await ((*_mediator).*load)()).State == AdLoadState::Loaded)
        co_await ((*_mediator).*show)("debug", {}, {});
}

} // namespace Corvanne::Core
