/*
 * Enters this game's currencies, collections and sounds in the shared register of declared items.
 * A lambda does so while a static variable is initialised, so nobody has to call it.
 */
#include "Core/App/Config/DeclaredItems.hpp"

#include "Scripts/App/LevelBasedSounds.hpp"
#include "Scripts/Configs/BaseCurrencyType.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"
#include "Scripts/Quellon/LimitedTimeOffers/EndlessPromoBuyAnimation.hpp"
#include "Scripts/Session/View/Board/PimbrelSound.hpp"

namespace Corvanne::Pimbrel {

using Core::DeclaredItems;

// The value is of no use; only its initialiser matters. Statics in other source files may be
// initialised earlier and must not count on these entries.
[[maybe_unused]] static const bool areKnown = [] {
    auto& items = DeclaredItems::Known();
    items.Currencies["BaseCurrencyType"] = {DeclaredItems::Of<BaseCurrencyType>()};
    items.Currencies["PassCurrencyType"] = {DeclaredItems::Of<PassCurrencyType>()};
    items.Collections["ModeSkinsCollection"] = {DeclaredItems::Of<Gameplay::ModeSkinsCollection>(),
                                                DeclaredItems::Of<Gameplay::SkinsRewardsType>()};
    items.AddSounds<PimbrelSound>();
    items.AddSounds<LevelBasedSound>();
    items.AddSounds<LevelBasedMusic>();
    items.AddSounds<PimbrelEndlessPromoSounds>();
    return true;
}();

} // namespace Corvanne::Pimbrel
