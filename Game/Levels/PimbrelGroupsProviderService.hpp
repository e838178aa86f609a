#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Rules/Levels/LevelsGroupsData.hpp"

#include <map>
#include <string>
#include <utility>

namespace Corvanne::Core {
class ProfileService;
}

namespace Corvanne::Pimbrel {

class PimbrelGroupLoadingService;

// Keeps the orders of every mode and knows which order holds a level.
class PimbrelGroupsProviderService final : public Core::Service {
public:
    using ModesType = Gameplay::ModesType;
    static constexpr int LevelsCacheCapacity = 3;

    std::map<ModesType, Gameplay::LevelsGroupsData> LevelGroups;

    // The first order with the level, and its number; number 0 and an empty order when there is none.
    std::pair<int, Gameplay::LevelGroup> GetLevelsGroup(ModesType mode, int level);
    // The level at a position of an order, from 1; beyond its end the last one. 0 when there is no such order.
    int GetLevelsNumberFromGroup(ModesType mode, int order, int position);
    void PrepareGroupLevels(ModesType mode);
    void UpdateLevelsGroups(const std::string& tag, const Gameplay::LevelsGroupsData& groups);

    std::string LogTag() const override { return "LevelsGroups"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<PimbrelGroupLoadingService> _loading{this};
    Core::After<Core::ProfileService> _after{this};
};

} // namespace Corvanne::Pimbrel
