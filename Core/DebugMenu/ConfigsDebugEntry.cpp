#include "Core/DebugMenu/ConfigsDebugEntry.hpp"

#include "Core/App/Config/ConfigHelper.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Engine/Application.hpp"
#include "Utilities/Scene/Inspector.hpp"

#include <imgui.h>

namespace Corvanne::Core {

using Utilities::GUITools;

namespace {

// Whether the section's class stands in the framework's namespace, as that of all sections does.
bool IsOfFramework(const ConfigSection& section)
{
    std::string_view base = typeid(ConfigSection).name();
    return std::string_view(typeid(section).name()).starts_with(base.substr(0, base.find("13ConfigSection")));
}

} // namespace

void ConfigsDebugEntry::Construct()
{
    _sections = _service->Sections();
    std::ranges::sort(_sections, {}, [](const ConfigSection* section) {
        return std::pair(!IsOfFramework(*section), section->Name());
    });
}

DebugEntryResult ConfigsDebugEntry::Draw(Utilities::Prefs& prefs)
{
    if (!IsReady(_service->State())) {
        ImGui::TextUnformatted("The settings are still being loaded.");
        return DebugEntryResult::Nothing;
    }
    if (GUITools::DrawButton("ResetCurrentConfigToDefault")) {
        _service->DeleteConfigsFromPersistentData();
        return DebugEntryResult::Restart;
    }
    for (auto section : _sections)
        _isEdited |= DrawSection(*section, prefs);
    // Once, when a slider is let go.
    if (_isEdited && !ImGui::IsAnyItemActive()) {
        _isEdited = false;
        _service->SaveCurrentConfigOnDevice();
    }
    return DebugEntryResult::Nothing;
}

bool ConfigsDebugEntry::DrawSection(ConfigSection& section, Utilities::Prefs& prefs)
{
    GUITools::Scope scope(section.Name());
    GUITools::Section box;
    if (!GUITools::IsFolded(section.Name(), prefs, section.Name() + ".Visible"))
        return false;
    if (section.IsShareable() && GUITools::DrawButton("Share↪", GUITools::LabelSize))
        Share(section);
    return Utilities::Inspector::DrawSimpleFields(section.Members(), &section);
}

// The file's path goes to the clipboard and its folder opens.
void ConfigsDebugEntry::Share(const ConfigSection& section)
{
    auto file = ConfigService::PathInPersistentData() / (ConfigHelper::FixName(section.Name()) + ".json");
    if (!std::filesystem::exists(file))
        return;
    Application::SetClipboard(file.string());
    Application::OpenAddress("file://" + file.parent_path().string());
}

} // namespace Corvanne::Core
