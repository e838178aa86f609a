#pragma once

#include "Core/Offers/Bonuses/DailyGiftProcessorBase.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {

// The gift of the home screen: for nothing, or twice as much for a video.
class DailyGiftProcessor final : public DailyGiftProcessorBase {
public:
    DailyGiftProcessor() : DailyGiftProcessorBase(PanelIds::DailyGift) {}

protected:
    void Pay(Orbisk::ProductList& products, const std::vector<ItemModel>& items) override { PayItems(products, items); }
};

} // namespace Corvanne::Core
