#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Rules/Cells/SkinType.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Utilities/Random.hpp"

#include <vector>

namespace Corvanne::Gameplay {
struct LevelData;
}

namespace Corvanne::Pimbrel {

class PimbrelProgressService;
class PimbrelSessionConfig;
class SessionInfo;
class SessionProfile;

// Chooses the pictures of the tiles. Those that the player has earned are among them, and a new one comes to the next
// boards for certain, so that it is met at once.
class UnlockItemsController final : public Object {
public:
    // For a new board. The first try shows the pictures of the level; later ones draw others at random.
    void PopulateSkins(Gameplay::GameplayMode mode, const Gameplay::LevelData& level);
    // What was earned. None outside regular play.
    std::vector<Gameplay::SkinType> GetAvailableSkins() const;
    // Puts a picture that was earned lately in place of one of its size. Answers whether it is on the board.
    bool TryApplyRequiredSkin(Gameplay::GameplayMode mode, Gameplay::SkinType& requiredSkin);

private:
    Need<PimbrelSessionConfig> _config{this};
    Need<PimbrelProgressService> _progress{this};
    Need<SessionProfile> _profile{this};
    Need<SessionInfo> _sessionInfo{this};
    Utilities::Random _random = Utilities::Random::Fresh();
};

} // namespace Corvanne::Pimbrel
