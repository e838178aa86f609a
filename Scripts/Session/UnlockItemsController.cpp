/*
 * Derives from the player's highest level which skins are unlocked, and brings a freshly unlocked
 * one into the session's skins. Both methods work for the Regular mode only and give nothing in
 * any other.
 */
#include "Scripts/Session/UnlockItemsController.hpp"

#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Gameplay/Cells/CellUtilities.hpp"
#include "Scripts/Profiles/SessionInfo.hpp"
#include "Scripts/Profiles/SessionProfile.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
#include "Utilities/EnumExtensions.hpp"
#include "Utilities/ListExtensions.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::GameplayMode;
using Gameplay::SkinType;
using Gameplay::SkinUtilities::GetMaxSkinSideValue;

namespace {

SkinType SkinOf(const ProgressItemData& item)
{
    SkinType skin;
    Utilities::EnumExtensions::TryGetFromEnumMember(item.Id, skin);
    return skin;
}

} // namespace

std::vector<SkinType> UnlockItemsController::GetAvailableSkins() const
{
    std::vector<SkinType> skins;
    if (_sessionInfo->GameplayMode != GameplayMode::Regular)
        return skins;
    for (auto& item : _config->ItemUnlockProgressNew) {
        // The first item that is not finished ends the search, so the list has to be sorted by
        // Start + Duration.
        if (item.Start + item.Duration > _progress->MaxLevel())
            break;
        if (auto skin = SkinOf(item); skin != SkinType::None)
            skins.push_back(skin);
    }
    return skins;
}

bool UnlockItemsController::TryApplyRequiredSkin(GameplayMode mode, SkinType& requiredSkin)
{
    requiredSkin = SkinType::None;
    if (_sessionInfo->GameplayMode != GameplayMode::Regular)
        return false;
    auto& items = _config->ItemUnlockProgressNew;
    auto item = std::ranges::find_if(items, [&](const ProgressItemData& item) {
        // With Start 10, Duration 5 and RequiredSkinLevels 3 the skin is required at the highest
        // levels 15, 16 and 17: there levelsAgo is 0, 1 and 2.
        int levelsAgo = _progress->MaxLevel() - item.Start - item.Duration;
        return levelsAgo >= 0 && levelsAgo < _config->RequiredSkinLevels;
    });
    if (item == items.end())
        return false;
    requiredSkin = SkinOf(*item);
    if (requiredSkin == SkinType::None)
        return false; // an item of a newer version has no picture here

    auto& shown = _profile->SessionSkinTypes[mode];
    if (std::ranges::find(shown, requiredSkin) != shown.end())
        return true;
    // A copy, so that striking out candidates leaves the profile's list as it is. Only a skin with
    // the same greatest side value may give up its place.
    auto fits = shown;
    std::erase_if(fits, [&](auto skin) {
        return skin == SkinType::None || GetMaxSkinSideValue(skin) != GetMaxSkinSideValue(requiredSkin);
    });
    auto replaced = Utilities::GetRandom(fits, _random);
    // Without a candidate the list stays unchanged and the answer is false, although requiredSkin
    // is already filled in.
    if (replaced)
        *std::ranges::find(shown, *replaced) = requiredSkin;
    return replaced.has_value();
}

} // namespace Corvanne::Pimbrel
