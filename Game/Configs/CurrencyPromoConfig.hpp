#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Game/Configs/CurrencyPromoSettings.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

// The icons under which currencies are offered in popups.
class CurrencyPromoConfig final : public Core::ConfigSection {
public:
    std::vector<Pimbrel::CurrencyPromoSettings> CurrencyPromoSettings;

    // The first of that currency. What has none is reported and gives no sprite.
    Sprite GetIcon(BaseCurrencyType currencyType) const;

    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<CurrencyPromoConfig>(); }
    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("CurrencyPromoSettings", &CurrencyPromoConfig::CurrencyPromoSettings);
    }
};

} // namespace Corvanne::Pimbrel
