#include "Core/DebugMenu/PanelsDebugEntry.hpp"

#include "Core/UI/Panels/Panel.hpp"
#include "Core/UI/Panels/PanelHelper.hpp"
#include "Utilities/Scene/GUITools.hpp"

namespace Corvanne::Core {

DebugEntryResult PanelsDebugEntry::Draw(Utilities::Prefs&)
{
    if (Utilities::GUITools::DrawButton("Print opened panels and popups"))
        for (auto panel : _panels->Panels())
            Log::Info("Panel: " + panel->GetNode().Name);
    return DebugEntryResult::Nothing;
}

} // namespace Corvanne::Core
