#pragma once

#include "Core/Offers/Store/StoreItem.hpp"

namespace Corvanne::Core {

class CommonConfig;

// Reads from a product which row shows it, and what that row shows.
class StoreFactory {
public:
    StoreFactory(const std::vector<RowTemplate>& storeItems, const CommonConfig& config, const ILocalizer& localizer)
        : _storeItems(storeItems), _commonConfig(config), _localizer(localizer)
    {
    }

    // The row that the product's "tag" asks for, else the first with as many places as it has "items". Null, with a
    // line in the log, if there is none.
    const RowTemplate* GetAsset(const Orbisk::ProductDef& product) const;
    std::vector<StoreBonusData> GetProductBonuses(const Orbisk::ProductDef& product) const;

private:
    std::optional<StoreBonusData> ReadBonus(const Utilities::BoxedMap& item) const;

    const std::vector<RowTemplate>& _storeItems;
    const CommonConfig& _commonConfig;
    const ILocalizer& _localizer;
};

} // namespace Corvanne::Core
