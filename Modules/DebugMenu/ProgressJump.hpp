#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Rules/GameplayTypes.hpp"

#include <functional>
#include <vector>

namespace Corvanne::Core {
class CommonProfile;
class DailyChallengeProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class GeneralProfile;
class LevelProvider;
class PimbrelGroupsProviderService;
class PimbrelProgressService;
class SessionInfo;

// Puts the player at any place of the game, as if everything before it had been won. The game has to start again
// afterwards.
class ProgressJump final : public Object {
public:
    static constexpr int Farthest = 10'000; // level and order: years of play

    void ToLevel(int number);
    // To its first board.
    void ToOrder(int number);

private:
    using ModesType = Gameplay::ModesType;
    // Answers whether the player has arrived, before the order's board is played.
    using IsThere = std::function<bool(int order, int level)>;

    void Play(const IsThere& isThere);
    bool PlayPack(ModesType mode, const IsThere& isThere);
    void PlayRepeatedOrders(const IsThere& isThere);
    // True as soon as the player has arrived.
    bool PlayOrder(ModesType mode, const std::vector<int>& boards, const IsThere& isThere);

    Need<GeneralProfile> _general{this};
    Need<Core::CommonProfile> _common{this};
    Need<Core::DailyChallengeProfile> _daily{this};
    Need<DailyChallengeConfig> _dailyConfig{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelGroupsProviderService> _groups{this};
    Need<LevelProvider> _provider{this};
};

} // namespace Corvanne::Pimbrel
