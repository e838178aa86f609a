#pragma once

#include "Game/Configs/BaseCurrencyType.hpp"
#include "SceneUtilities/AssetReference.hpp"

namespace Corvanne::Pimbrel {

// The icon of a currency on the promotion popups.
struct CurrencyPromoSettings {
    BaseCurrencyType CurrencyType = BaseCurrencyType::Coins;
    Utilities::AssetReference IconAssetRef;

    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("CurrencyType", &CurrencyPromoSettings::CurrencyType);
        table.Member("IconAssetRef", &CurrencyPromoSettings::IconAssetRef);
    }
};

} // namespace Corvanne::Pimbrel
