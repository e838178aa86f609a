/*
 * Finds a currency's icon by walking the configured list and building a sprite from the matching
 * entry's runtime key.
 */
#include "Game/Configs/CurrencyPromoConfig.hpp"

#include "Engine/Log.hpp"

namespace Corvanne::Pimbrel {

Sprite CurrencyPromoConfig::GetIcon(BaseCurrencyType currencyType) const
{
    // Inside the class the member hides the type of the same name, hence the Pimbrel qualifier.
    auto found = std::ranges::find(CurrencyPromoSettings, currencyType, &Pimbrel::CurrencyPromoSettings::CurrencyType);
    if (found != CurrencyPromoSettings.end())
        return found->IconAssetRef.RuntimeKey();
    Log::Error("Cant find icon for " + Utilities::EnumText(currencyType));
    return {};
}

} // namespace Corvanne::Pimbrel
