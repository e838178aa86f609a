/*
 * Reads a reward and a skin out of an item's name and keeps two records by them: the list in
 * memory of rewards shown but not yet taken, and the saved level from which each skin is owned.
 * Adding a skin takes its reward off the list. A name that can't be read changes neither.
 */
#include "Game/Services/SkinsCollectionsService.hpp"

#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

namespace {

std::optional<SkinsCollectionsService::Reward> FindReward(std::string_view itemName)
{
    if (!itemName.starts_with(SkinsCollectionsService::SkinsCollectionsKey))
        return {};
    itemName.remove_prefix(SkinsCollectionsService::SkinsCollectionsKey.size());
    // Both enums are read from the same remainder, so a name counts only if both know it.
    auto reward = Utilities::ParseEnum<Gameplay::SkinsRewardsType>(itemName);
    auto skin = Utilities::ParseEnum<Gameplay::SkinType>(itemName);
    return reward && skin ? std::optional(std::pair(*reward, *skin)) : std::nullopt;
}

} // namespace

void SkinsCollectionsService::AddAvailableSkin(const std::string& itemName)
{
    auto reward = FindReward(itemName);
    if (reward)
        std::erase(_nonApplied, *reward);
    // A skin that is owned already keeps its first level, and nothing is saved.
    if (reward && _profile->RewardSkinsAvailableLevel.try_emplace(reward->second, _progress->MaxLevel()).second)
        _profile->Save();
}

bool SkinsCollectionsService::TryAddNonApplySkinsRewardsType(const std::string& itemName)
{
    auto reward = FindReward(itemName);
    if (reward) {
        std::erase(_nonApplied, *reward); // a chest that was closed shows it again
        _nonApplied.push_back(*reward);
    }
    return reward.has_value();
}

} // namespace Corvanne::Pimbrel
