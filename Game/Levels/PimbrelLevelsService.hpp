#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Rules/Levels/LevelData.hpp"

#include <string>
#include <utility>
#include <vector>

namespace Corvanne::Core {
}

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class GeneralProfile;
class LevelProvider;
class PimbrelGroupsProviderService;

// Hands out the levels, and turns their loading to the pack that is played and to those that come next.
class PimbrelLevelsService final : public Core::Service {
public:
    using ModesType = Gameplay::ModesType;
    static constexpr int LevelsCacheCapacity = 3;

    // Level n of the current pack, whatever the mode, and the hash of its file.
    std::pair<Gameplay::LevelData, std::string> GetLevel(ModesType mode, int n);
    std::pair<Gameplay::LevelData, std::string> GetLevelData(ModesType mode, int n) { return GetLevel(mode, n); }

    void SetTagAndPrepareLevels(ModesType mode);
    void PrepareModeLevels(const std::vector<ModesType>& modes);
    // Prepares "repeat" near the end of "common", and the daily challenge before it opens. Costs nothing when there is
    // nothing to do.
    void TryStartPrepareLevels();

    std::string LogTag() const override { return "Levels"; }

private:
    Need<LevelProvider> _provider{this};
    Need<PimbrelGroupsProviderService> _groups{this};
    Core::Ready<GeneralProfile> _general{this};
    Need<DailyChallengeConfig> _dailyChallenge{this};
};

} // namespace Corvanne::Pimbrel
