/*
 * Lists the saved profiles that match the search text, and loads, deletes or creates one through
 * the repository. The handler is told before a save and on both sides of a load. Search fills the
 * list of names that DrawNames reads, so Draw has to run it first; a load makes the page return
 * Quit.
 */
#include "Core/App/DebugMenu/ProfileMoqDebugEntry.hpp"

#include "Core/Base/Profile/ProfileMoqConstants.hpp"
#include "Core/Base/Profile/ProfileMoqRuntimeSaveLoadHandler.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <imgui.h>
#include <imgui_stdlib.h>

namespace Corvanne::Core {

using Utilities::GUITools;
using Sizes = ProfileMoqConstants;

ProfileMoqDebugEntry::ProfileMoqDebugEntry()
    : _repository(ProfileMoqConstants::MoqDirectory(), ProfileService::ProfilesDirectory())
{
}

void ProfileMoqDebugEntry::Construct()
{
    // A handler bound in the container wins. Otherwise the page makes one and keeps it in
    // _ownHandler, since _handler is a plain pointer that owns nothing.
    _handler = _boundHandler;
    if (_handler)
        return;
    auto handler = _container->Make<ProfileMoqRuntimeSaveLoadHandler>();
    _handler = handler.get();
    _ownHandler = handler;
}

DebugEntryResult ProfileMoqDebugEntry::Draw(Utilities::Prefs&)
{
    GUITools::DrawLabel("Search", Sizes::SearchLabelWidth);
    ImGui::SetNextItemWidth(-1);
    // The input stands left of the || so that it is drawn each time; the still missing list brings
    // about the first reading.
    if (ImGui::InputText("##search", &_searched) || !_names) // with every letter
        Search();
    GuiPass::Mark("Search");
    auto result = DrawNames();
    bool isPressed = GUITools::DrawButton("Save", Sizes::SaveButtonWidth);
    GUITools::Beside();
    GUITools::DrawTextField("Name", _saveName, 45);
    if (isPressed || GUITools::WasEntered())
        Save();
    return result;
}

DebugEntryResult ProfileMoqDebugEntry::DrawNames()
{
    auto result = DebugEntryResult::Nothing;
    constexpr float height = Sizes::MaxItemsCount * (Sizes::ButtonSize + 2 * Sizes::ContainerOffsetSize);
    ImGui::BeginChild("Names", {0, height}, true);
    // Goes over a copy, because Search replaces _names while the loop is running.
    for (auto& name : std::vector(*_names)) {
        GUITools::Scope scope(name);
        bool isLoaded = GUITools::DrawButton(name, Sizes::EntryButtonWidth);
        GUITools::Beside();
        bool isDeleted = GUITools::DrawButton("x", Sizes::ButtonSize);
        if (!isLoaded && !isDeleted)
            continue;
        Search();
        if (std::ranges::find(*_names, name) == _names->end())
            continue; // somebody has removed its folder meanwhile
        if (isDeleted) {
            _repository.Delete(name);
            // Without this the deleted name would stay in the list until the next search.
            Search();
            continue;
        }
        _handler->BeforeLoad(name);
        _repository.LoadToProfile(name);
        _handler->AfterLoadComplete(name);
        result = DebugEntryResult::Quit;
    }
    ImGui::EndChild();
    return result;
}

void ProfileMoqDebugEntry::Save()
{
    _handler->BeforeSave(_saveName);
    _repository.CreateFromProfile(_saveName);
    _saveName.clear();
    Search();
}

} // namespace Corvanne::Core
