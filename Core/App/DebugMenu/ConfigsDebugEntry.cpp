#include "Core/App/DebugMenu/ConfigsDebugEntry.hpp"

#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Engine/Application.hpp"
#include "SceneUtilities/GUITools.hpp"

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
    for (auto section : _service->Sections())
        _sections.push_back({section, IConfigSectionDrawer::MakeFor(*section)});
    std::ranges::sort(_sections, {}, [](const Entry& entry) {
        return std::pair(!IsOfFramework(*entry.section), entry.section->Name());
    });
}

DebugEntryResult ConfigsDebugEntry::Draw(Utilities::Prefs& prefs)
{
    if (!IsReady(_service->State())) {
        ImGui::TextUnformatted("The settings are still being loaded.");
        return DebugEntryResult::Nothing;
    }
    if (GUITools::DrawButton("ResetCurrentConfigToDefault")) {
        _isEdited = false; // this press may have ended an edit, too
        _service->DeleteConfigsFromPersistentData();
        return DebugEntryResult::Restart;
    }
    for (auto& entry : _sections)
        _isEdited |= DrawSection(entry, prefs);
    return DebugEntryResult::Nothing;
}

// Once, when a slider is let go. The press that ended an edit may have folded the page.
void ConfigsDebugEntry::Tick()
{
    if (!_isEdited || ImGui::IsAnyItemActive())
        return;
    _isEdited = false;
    _service->SaveCurrentConfigOnDevice();
}

bool ConfigsDebugEntry::DrawSection(const Entry& entry, Utilities::Prefs& prefs)
{
    auto& section = *entry.section;
    GUITools::Scope scope(section.Name());
    GUITools::Section box;
    if (!GUITools::DrawFoldout(section.Name(), prefs, section.Name() + ".Visible"))
        return false;
    if (section.IsShareable() && GUITools::DrawButton("Share↪", GUITools::LabelSize))
        Share(section);
    return entry.drawer->DrawInternal(prefs, section);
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
