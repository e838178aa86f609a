/*
 * Adds the game's currencies, collections and sounds to the shared register of known items while
 * the program's static objects are being set up.
 */
#include "Core/Base/Config/DeclaredItems.hpp"

#include "Game/Board/PimbrelSound.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/LevelBasedSounds.hpp"
#include "Game/Offers/EndlessPromoBuyAnimation.hpp"
#include "Rules/GameplayTypes.hpp"

namespace Corvanne::Pimbrel {

using Core::DeclaredItems;

// The bool exists only so that its initialiser runs the lambda. The order against static objects
// in other source files isn't fixed, so their initialisers can't count on these entries.
[[maybe_unused]] static const bool areKnown = [] {
    auto& items = DeclaredItems::Known();
    items.Currencies["BaseCurrencyType"] = {DeclaredItems::Of<BaseCurrencyType>()};
    items.Currencies["PassCurrencyType"] = {DeclaredItems::Of<PassCurrencyType>()};
    // Two enums feed this one collection.
    items.Collections["ModeSkinsCollection"] = {DeclaredItems::Of<Gameplay::ModeSkinsCollection>(),
                                                DeclaredItems::Of<Gameplay::SkinsRewardsType>()};
    items.AddSounds<PimbrelSound>();
    items.AddSounds<LevelBasedSound>();
    items.AddSounds<LevelBasedMusic>();
    items.AddSounds<PimbrelEndlessPromoSounds>();
    return true;
}();

} // namespace Corvanne::Pimbrel
