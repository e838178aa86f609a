/*
 * The constructor records how deep Dear ImGui's stacks are, and Close ends or pops whatever lies
 * above those depths. Tables and windows go first, from the innermost outwards, because ids and
 * groups belong to the window that holds them. Both need a current context.
 */
#include "Engine/Render/OpenGui.hpp"

#include <imgui.h>
#include <imgui_internal.h>

namespace Corvanne {

namespace {

// ImGui::EndTable expects the id of the table's present instance on top of the window's id stack,
// so ids pushed inside a cell must go first.
void EndTable(const ImGuiTable& table)
{
    while (table.InnerWindow->IDStack.back() != table.ID + static_cast<ImGuiID>(table.InstanceCurrent))
        ImGui::PopID();
    ImGui::EndTable();
}

} // namespace

OpenGui::OpenGui()
{
    auto& gui = *ImGui::GetCurrentContext();
    _windows = gui.CurrentWindowStack.Size;
    _groups = gui.GroupStack.Size;
    _ids = gui.CurrentWindow ? gui.CurrentWindow->IDStack.Size : 0;
    _colors = gui.ColorStack.Size;
    _styles = gui.StyleVarStack.Size;
    _flags = gui.ItemFlagsStack.Size;
    _disabled = gui.DisabledStackSize;
    _table = gui.CurrentTable;
}

void OpenGui::Close() const
{
    auto& gui = *ImGui::GetCurrentContext();
    for (;;) {
        if (gui.CurrentTable && gui.CurrentTable != _table) { // each window has its own
            EndTable(*gui.CurrentTable);
        } else if (gui.CurrentWindowStack.Size > _windows) {
            // This closes what is still open inside the window, which End and EndChild would
            // otherwise object to.
            ImGui::ErrorCheckEndWindowRecover(nullptr);
            if (gui.CurrentWindow->Flags & ImGuiWindowFlags_ChildWindow)
                ImGui::EndChild();
            else
                ImGui::End();
        } else {
            break;
        }
    }
    while (gui.DisabledStackSize > _disabled)
        ImGui::EndDisabled();
    while (gui.ItemFlagsStack.Size > _flags)
        ImGui::PopItemFlag();
    ImGui::PopStyleColor(gui.ColorStack.Size - _colors);
    ImGui::PopStyleVar(gui.StyleVarStack.Size - _styles);
    while (gui.GroupStack.Size > _groups)
        ImGui::EndGroup();
    while (gui.CurrentWindow->IDStack.Size > _ids)
        ImGui::PopID();
}

} // namespace Corvanne
