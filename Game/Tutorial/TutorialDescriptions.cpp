/*
 * Loads the bubble's panel, translates the text and places it at a node of the HUD. Show waits
 * until the panel is unloaded, so an earlier text has to be hidden before the next can appear.
 */
#include "Game/Tutorial/TutorialDescriptions.hpp"

#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Tutorial/TutorialPanel.hpp"

namespace Corvanne::Pimbrel {

using Core::PanelLoaderState;

Task<> TutorialDescriptions::Show(std::string key, std::string tagId, std::stop_token token)
{
    auto isReady = [this] {
        return _hud->State() == PanelLoaderState::Showing && _panel->State() == PanelLoaderState::Unloaded;
    };
    co_await WaitUntil(isReady, token);
    auto panel = co_await _panel->LoadPanel();
    auto hud = _hud->GetPanel();
    // The HUD or the tutorial may have ended during the load. The panel is unloaded again, or the
    // next Show would wait for it.
    if (token.stop_requested() || !hud) {
        _panel->UnloadPanel();
        throw OperationCancelled();
    }
    auto tag = hud->GetNode().FindDeep(tagId);
    if (!tag)
        Log::Warning(hud->GetNode().Path() + " has no node " + tagId + ": the text of a tutorial stands in the middle");
    panel->ShowPanel({_localizer->Translate(key)}, TutorialPanel::AutoCompleteType::Instant,
                     tag ? *tag : hud->GetNode());
}

void TutorialDescriptions::Hide()
{
    // With no text on the screen this does nothing.
    if (_panel->State() == PanelLoaderState::Showing)
        _panel->GetPanel()->HidePanel();
}

} // namespace Corvanne::Pimbrel
