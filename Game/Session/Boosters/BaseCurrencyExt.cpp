/*
 * Translates the wallet's kinds: a name into its kind, a booster into the type that reports use,
 * and a kind into the key of its localized name. The first two throw std::out_of_range for what
 * they can't translate, while the last returns a fixed English text.
 */
#include "Game/Session/Boosters/BaseCurrencyExt.hpp"

#include "Game/Services/SkinsCollectionsService.hpp"

#include <stdexcept>

namespace Corvanne::Pimbrel {

using enum BaseCurrencyType;

BaseCurrencyType BaseCurrencyExt::GetCurrencyType(std::string_view name)
{
    // Every name with this prefix becomes Skins, so which skin it was can be learned only from the
    // name itself.
    if (name.starts_with(SkinsCollectionsService::SkinsCollectionsKey))
        return Skins;
    for (auto& entry : EnumTable(BaseCurrencyType()))
        if (entry.text == name)
            return entry.value;
    throw std::out_of_range("currencyType: the wallet has no \"" + std::string(name) + "\"");
}

BoosterUsedEvent::Type BaseCurrencyExt::BoosterCurrencyToBaseCurrencyType(BaseCurrencyType booster)
{
    switch (booster) {
    case CancelMove:
        return BoosterUsedEvent::Type::Undo;
    case AdditionalBox:
        return BoosterUsedEvent::Type::Plate;
    case Transfer:
        return BoosterUsedEvent::Type::Transfer;
    // Listed one by one instead of under a default, so that a compiler can warn when a new kind
    // isn't handled.
    case Coins:
    case Revive:
    case NoAds:
    case Skins:
        break;
    }
    throw std::out_of_range("currencyType: " + Utilities::EnumText(booster) + " is not a booster of the board");
}

std::string_view LocalizationKeys::GetCurrencyKey(BaseCurrencyType type)
{
    switch (type) {
    case Coins:
    case NoAds:
        return "revives.booster.core.template";
    case CancelMove:
        return "undo.booster.vondral";
    case AdditionalBox:
        return "plate.booster.vondral";
    case Transfer:
        return "hop.booster.vondral";
    case Revive:
        return "revive.booster.vondral";
    case Skins:
        break;
    }
    return "No such booster here";
}

} // namespace Corvanne::Pimbrel
