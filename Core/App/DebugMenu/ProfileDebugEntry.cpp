/*
 * Lists the average seconds between saves for each profile section, and clears the profile on
 * request. Clearing returns Quit from the same call, so the caller learns of it at once.
 */
#include "Core/App/DebugMenu/ProfileDebugEntry.hpp"

#include "Core/Base/Profile/ProfileService.hpp"
#include "SceneUtilities/GUITools.hpp"

namespace Corvanne::Core {

using Utilities::GUITools;

DebugEntryResult ProfileDebugEntry::Draw(Utilities::Prefs&)
{
    {
        GUITools::Section section("Average time between sections saving");
        for (auto& [name, seconds] : _profiles->AverageTimesBetweenSaves())
            GUITools::DrawText(name, fmt::format("{:.2f}", seconds));
    }
    if (!GUITools::DrawButton("Clear profile"))
        return DebugEntryResult::Nothing;
    _profiles->ClearProfile();
    return DebugEntryResult::Quit;
}

} // namespace Corvanne::Core
