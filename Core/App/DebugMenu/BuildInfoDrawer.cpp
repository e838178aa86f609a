/*
 * Lists the facts about the running build as rows of text, and edits nothing, so Draw returns
 * Nothing on each path. The version is shown for any build; the other rows need valid build
 * information, and without it a single line says that CI didn't make the build.
 */
#include "Core/App/DebugMenu/BuildInfoDrawer.hpp"

#include "Core/Base/Services/BuildInfo.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <imgui.h>

namespace Corvanne::Core {

using Utilities::EnumName;
using Utilities::GUITools;

DebugEntryResult BuildInfoDrawer::Draw(Utilities::Prefs&)
{
    GUITools::DrawText("Version", BuildInfo::Version());
    if (!BuildInfo::IsValid()) {
        ImGui::TextUnformatted("This build wasn't made by CI");
        return DebugEntryResult::Nothing;
    }
    GUITools::DrawText("Build Number", std::to_string(BuildInfo::Number()));
    GUITools::DrawText("Environment", EnumName(BuildInfo::Environment()));
    GUITools::DrawText("Type", EnumName(BuildInfo::Type()));
    GUITools::DrawText("Distributor", EnumName(BuildInfo::Distributor()));
    GUITools::DrawText("Branch", BuildInfo::Branch());
    GUITools::DrawText("Commit", BuildInfo::Commit());
    GUITools::DrawText("Notes", BuildInfo::Notes());
    GUITools::DrawText("Run Id", std::to_string(BuildInfo::RunId()));
    GUITools::DrawText("Built By", BuildInfo::Actor());
    // Without submodules the heading is left out too.
    if (BuildInfo::Submodules().empty())
        return DebugEntryResult::Nothing;
    ImGui::TextUnformatted("Submodules:");
    for (int i = 0; auto& submodule : BuildInfo::Submodules()) {
        // The position serves as the scope, so two submodules with the same text still get
        // different ids.
        GUITools::Scope scope(i++);
        GUITools::DrawText("", submodule);
    }
    return DebugEntryResult::Nothing;
}

} // namespace Corvanne::Core
