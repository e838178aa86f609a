/*
 * Writes one log line with the node name for each panel the helper lists, so the answer appears in
 * the log and not on the page.
 */
#include "Core/App/DebugMenu/PanelsDebugEntry.hpp"

#include "Core/Panels/Panel.hpp"
#include "Core/Panels/PanelHelper.hpp"
#include "SceneUtilities/GUITools.hpp"

namespace Corvanne::Core {

DebugEntryResult PanelsDebugEntry::Draw(Utilities::Prefs&)
{
    if (Utilities::GUITools::DrawButton("Print opened panels and popups"))
        for (auto panel : _panels->Panels())
            Log::Info("Panel: " + panel->GetNode().Name);
    return DebugEntryResult::Nothing;
}

} // namespace Corvanne::Core
