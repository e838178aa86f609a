#pragma once

#include "Game/Configs/TasksConfig.hpp"

#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

struct RewardModel {
    std::string Id;
    int Count = 0;
};

struct BoostModel {
    std::string Id;
    bool IsLock = false;
};

// A level with its rewards, tasks and boosters, as a game that keeps them together describes it.
struct LevelModel {
    std::string Id;
    std::string SerializedData;
    std::optional<Utilities::AssetReference> Asset;
    std::vector<RewardModel> RewardsList;
    std::vector<TaskModel<int>> TaskList;
    std::vector<BoostModel> AvailableBoostersList;
    int MovesCount = -1;

    // Takes what is missing here from another level; the moves stay.
    LevelModel& ApplyDefaultData(const LevelModel& defaultData)
    {
        auto fill = [](auto& mine, auto& other) {
            if (mine.empty())
                mine = other;
        };
        fill(Id, defaultData.Id);
        fill(SerializedData, defaultData.SerializedData);
        fill(RewardsList, defaultData.RewardsList);
        fill(TaskList, defaultData.TaskList);
        fill(AvailableBoostersList, defaultData.AvailableBoostersList);
        if (!Asset)
            Asset = defaultData.Asset;
        return *this;
    }
};

} // namespace Corvanne::Pimbrel
