#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Rules/Cells/SkinType.hpp"
#include "Rules/GameplayTypes.hpp"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvanne::Pimbrel {

class PimbrelProfile;
class PimbrelProgressService;

// The pictures of tiles that a player gets as rewards.
class SkinsCollectionsService final : public Core::Service {
public:
    using Reward = std::pair<Gameplay::SkinsRewardsType, Gameplay::SkinType>;

    // The names of skins among what a product gives begin with it.
    static constexpr std::string_view SkinsCollectionsKey = "skins_mode_skin_collection_";

    // Notes from which level on the player has a skin, unless they have it already. Other items are none of its
    // business.
    void AddAvailableSkin(const std::string& itemName);

    // The rewards that were shown to the player, who has yet to take them. The last one came last.
    const std::vector<Reward>& NonApplySkinsRewardsType() const { return _nonApplied; }
    bool TryAddNonApplySkinsRewardsType(const std::string& itemName);

private:
    std::vector<Reward> _nonApplied;
    Core::Ready<PimbrelProgressService> _progress{this};
    Need<PimbrelProfile> _profile{this};
};

} // namespace Corvanne::Pimbrel
