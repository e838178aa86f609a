#pragma once

#include "Core/Offers/Bonuses/DailyGiftProcessorBase.hpp"

namespace Corvanne::Core {

// The same gift for campaigns that give it for a video only.
class DailyGiftRewardProcessor final : public DailyGiftProcessorBase {
public:
    DailyGiftRewardProcessor();
    bool IsValidProducts(const Orbisk::ProductList& products) override;

protected:
    void Pay(Orbisk::ProductList& products, const std::vector<ItemModel>& items) override;
};

} // namespace Corvanne::Core
