#include "Core/App/DebugMenu/LocalizationEntry.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Panels/Localization/LocalizationPanel.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <imgui.h>

namespace Corvanne::Core {

using Utilities::GUITools;

DebugEntryResult LocalizationEntry::Draw(Utilities::Prefs&)
{
    if (!IsReady(_localizer->State())) {
        ImGui::TextUnformatted("The texts are still being loaded.");
        return DebugEntryResult::Nothing;
    }
    if (GUITools::DrawButton("Open Localization Checker")) {
        Detach(OpenChecker());
        return DebugEntryResult::Close;
    }
    auto& tables = _localizer->Tables();
    ImGui::TextUnformatted(fmt::format("Current Locale: {}", tables.Selected().Name).c_str());
    if (GUITools::DrawButton("Previous Locale"))
        tables.SelectPrevious();
    GUITools::Beside();
    if (GUITools::DrawButton("Next Locale"))
        tables.SelectNext();
    ImGui::BeginDisabled(!Orbisk::OrbiskManager::Initialized());
    bool isTweaked = GUITools::DrawButton("Tweak User Locale");
    ImGui::EndDisabled();
    if (!isTweaked)
        return DebugEntryResult::Nothing;
    Orbisk::OrbiskManager::TweakUserLocale(tables.Selected().Code);
    Orbisk::OrbiskManager::ResetAndForceUpdate();
    return DebugEntryResult::Close;
}

Task<> LocalizationEntry::OpenChecker()
{
    auto panel = co_await _localizationPanel->LoadPanel();
    co_await panel->ShowAsync();
}

} // namespace Corvanne::Core
