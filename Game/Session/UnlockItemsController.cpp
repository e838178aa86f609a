/*
 * Fills the session profile's list of pictures for a mode: one entry for each skin parameter of
 * the level, in the same order. PopulateSkins builds the list and only then lets
 * TryApplyRequiredSkin overwrite one entry in place, since that step works on what is already
 * listed. The mode is noted in the profile last, and that note is what turns the next call into a
 * retry.
 */
#include "Game/Session/UnlockItemsController.hpp"

#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/Levels/LevelData.hpp"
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

template <class T>
bool Contains(const std::vector<T>& list, T value)
{
    return std::ranges::find(list, value) != list.end();
}

} // namespace

void UnlockItemsController::PopulateSkins(GameplayMode mode, const Gameplay::LevelData& level)
{
    bool isRetry = Contains(_profile->IsEntryOnGameScene, mode);
    auto& shown = _profile->SessionSkinTypes[mode];
    auto& drawn = _profile->RandomSessionSkinTypes[mode];
    shown.clear();
    std::vector<SkinType> pool;
    // Joins the level's random pictures with the earned ones, without duplicates. Pictures drawn
    // on earlier tries are left out, so the pool shrinks from retry to retry.
    for (auto& skins : {level.RandomSkinsTypes, GetAvailableSkins()})
        for (auto skin : skins)
            if (!Contains(pool, skin) && !Contains(drawn, skin))
                pool.push_back(skin);

    for (auto& param : level.SkinsParams) {
        auto skin = param.SkinType;
        if (isRetry && param.IsRandom) {
            // Only pictures with the same largest side value may stand in. If none is left, the
            // level's own picture stays.
            auto fits = pool;
            std::erase_if(fits, [&](auto other) { return GetMaxSkinSideValue(other) != GetMaxSkinSideValue(skin); });
            if (!fits.empty()) {
                skin = Utilities::Deranged(fits, Utilities::Random(_random.Next())).front();
                std::erase(pool, skin);
                drawn.push_back(skin);
            }
        }
        shown.push_back(skin);
    }
    SkinType required;
    TryApplyRequiredSkin(mode, required);
    _profile->IsEntryOnGameScene.push_back(mode);
}

std::vector<SkinType> UnlockItemsController::GetAvailableSkins() const
{
    std::vector<SkinType> skins;
    if (_sessionInfo->GameplayMode != GameplayMode::Regular)
        return skins;
    for (auto& item : _config->ItemUnlockProgressNew) {
        // Stops at the first item not yet earned, so the config must list items by rising Start +
        // Duration.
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
        // With Start 10, Duration 5 and RequiredSkinLevels 3, the levels 15, 16 and 17 give 0, 1
        // and 2 and match; 14 gives -1 and 18 gives 3, and neither does.
        int levelsAgo = _progress->MaxLevel() - item.Start - item.Duration;
        return levelsAgo >= 0 && levelsAgo < _config->RequiredSkinLevels;
    });
    if (item == items.end())
        return false;
    requiredSkin = SkinOf(*item);
    if (requiredSkin == SkinType::None)
        return false; // an item of a newer version has no picture here

    auto& shown = _profile->SessionSkinTypes[mode];
    if (Contains(shown, requiredSkin))
        return true;
    // A copy, because unfit entries are erased from it while the list itself must keep its length
    // and order.
    auto fits = shown;
    std::erase_if(fits, [&](auto skin) {
        return skin == SkinType::None || GetMaxSkinSideValue(skin) != GetMaxSkinSideValue(requiredSkin);
    });
    auto replaced = Utilities::GetRandom(fits, _random);
    if (replaced)
        *std::ranges::find(shown, *replaced) = requiredSkin;
    return replaced.has_value();
}

} // namespace Corvanne::Pimbrel
