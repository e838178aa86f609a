/*
 * Draws one box for each haptic type except None, with buttons for its default length, for one
 * second and for a length typed by the tester. The typed length is kept in the preferences under
 * the type's name, so each type has its own.
 */
#include "Core/App/DebugMenu/VibrationsDebugEntry.hpp"

#include "Core/Base/Device/VibrationService.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <imgui.h>

namespace Corvanne::Core {

using Utilities::GUITools;

DebugEntryResult VibrationsDebugEntry::Draw(Utilities::Prefs& prefs)
{
    // On a device without vibration the page is still drawn, but its controls do not respond.
    ImGui::BeginDisabled(!_vibration->Supported());
    for (auto& type : Utilities::EnumMembers<HapticType>()) {
        if (type.value == HapticType::None)
            continue;
        GUITools::Section box(type.name);
        GUITools::Scope scope(type.name);
        auto usual = _vibration->GetDuration(type.value);
        if (GUITools::DrawButton(fmt::format("Default {} ms", usual)))
            _vibration->PerformHaptic(type.value);
        GUITools::Beside();
        if (GUITools::DrawButton("1 s"))
            _vibration->PerformVibrate(type.value, 1000);
        GUITools::Beside();
        auto key = std::string(type.name) + "_duration";
        auto custom = prefs.GetFloat(key, usual);
        if (GUITools::DrawButton("Custom"))
            _vibration->PerformVibrate(type.value, std::llrint(custom));
        GUITools::Beside();
        // The text is made afresh from the stored value in each draw, so input that strtof reads
        // as 0 or less is dropped and the former length stays.
        auto text = fmt::format("{}", custom);
        if (!GUITools::DrawTextField("", text))
            continue;
        // An emptied field goes back to the usual time.
        if (text.empty())
            prefs.DeleteKey(key);
        else if (auto typed = std::strtof(text.c_str(), nullptr); typed > 0)
            prefs.SetFloat(key, typed);
    }
    ImGui::EndDisabled();
    return DebugEntryResult::Nothing;
}

} // namespace Corvanne::Core
