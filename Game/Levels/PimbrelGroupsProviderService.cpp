/*
 * Finds which order of a mode holds a level, and which level stands at a position of an order, in
 * a map of groups kept by mode. The loading service brings the data: its updates carry a mode's
 * tag and come in through a subscription made at initialization.
 */
#include "Game/Levels/PimbrelGroupsProviderService.hpp"

#include "Core/Base/Profile/ProfileService.hpp"
#include "Game/Levels/PimbrelGroupLoadingService.hpp"

#include <fmt/format.h>

#include <algorithm>

namespace Corvanne::Pimbrel {

using Utilities::EnumText;

Task<> PimbrelGroupsProviderService::InitializeAsync(std::stop_token)
{
    AddDisposer(_loading->OnUpdateLevelsGroups().Subscribe(
        [this](const std::string& tag, const Gameplay::LevelsGroupsData& groups) { UpdateLevelsGroups(tag, groups); }));
    return FinishedTask();
}

std::pair<int, Gameplay::LevelGroup> PimbrelGroupsProviderService::GetLevelsGroup(ModesType mode, int level)
{
    if (!LevelGroups.contains(mode))
        PrepareGroupLevels(mode);
    // The first group that lists the level wins, so a level found in two orders is reported under
    // the one reached first.
    for (auto& [order, group] : LevelGroups[mode].LevelsGroups)
        if (std::ranges::find(group.GroupData, level) != group.GroupData.end())
            return {order, group};
    LogError(fmt::format("Can't LoadLevelsGroupFile for Mode:{} Level:{}", EnumText(mode), level));
    return {};
}

int PimbrelGroupsProviderService::GetLevelsNumberFromGroup(ModesType mode, int order, int position)
{
    // Unlike the lookup above, this one neither starts loading nor adds an entry for an unknown
    // mode.
    auto groups = LevelGroups.find(mode);
    auto group = groups == LevelGroups.end() ? nullptr : groups->second.Find(order);
    if (group && !group->GroupData.empty()) {
        auto last = static_cast<int>(group->GroupData.size());
        // Positions turn into indices only after clamping: of 10 levels, position 0 gives index 0
        // and position 12 gives index 9. The clamp needs at least one level, which the check for
        // emptiness ensures.
        return group->GroupData[static_cast<std::size_t>(std::clamp(position, 1, last) - 1)];
    }
    LogError(fmt::format("Can't Find LevelNumber for Mode:{} Group:{} Stage {}", EnumText(mode), order, position));
    return 0;
}

void PimbrelGroupsProviderService::PrepareGroupLevels(ModesType mode) { _loading->LoadGroup(mode); }

void PimbrelGroupsProviderService::UpdateLevelsGroups(const std::string& tag, const Gameplay::LevelsGroupsData& groups)
{
    for (auto& [mode, known] : LevelGroups)
        if (EnumText(mode) == tag)
            known = groups;
}

} // namespace Corvanne::Pimbrel
