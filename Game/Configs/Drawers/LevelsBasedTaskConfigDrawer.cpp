/*
 * Draws the task settings as plain fields, with a red warning above them when an id repeats.
 */
#include "Game/Configs/Drawers/LevelsBasedTaskConfigDrawer.hpp"

#include "SceneUtilities/Inspector.hpp"

#include <imgui.h>
#include <set>

namespace Corvanne::Pimbrel {

CONFIG_SECTION_DRAWER(LevelsBasedTaskConfigDrawer);

bool LevelsBasedTaskConfigDrawer::Draw(Utilities::Prefs&, TasksConfig& config)
{
    std::set<std::string_view> ids;
    for (auto& task : config.TaskModelsList)
        ids.insert(task.Id);
    // A set keeps equal ids once: a, b, a leaves two against three tasks.
    if (ids.size() < config.TaskModelsList.size())
        ImGui::TextColored({1, 0.3f, 0.3f, 1}, "Duplicate id");
    return Utilities::Inspector::DrawSimpleFields(config);
}

} // namespace Corvanne::Pimbrel
