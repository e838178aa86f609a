#pragma once

#include "Core/Offers/Store/StoreItem.hpp"

namespace Corvanne::Core {

// A row with as many places as its product needs, and a colour that the campaign may choose.
class DynamicStoreItem final : public StoreItem {
public:
    void Initialize(Orbisk::ProductPtr product, const std::vector<StoreBonusData>& bonuses,
                    std::function<void(Orbisk::ProductPtr)> onPurchaseButtonClick) override;
    void Created() override;
    static void Describe(MemberTable& table);

protected:
    void SetupBonuses(const std::vector<StoreBonusData>& bonuses) override;

private:
    StoreOfferElementContainer& ContainerFor(ItemSize size);

    Handle<Image> _background;
    Handle<Node> _bonusRoot;
    std::string _smallItemContainerTemplate, _bigItemContainerTemplate;
    std::vector<Handle<StoreOfferElementContainer>> _offerContainers;
    Color _defaultColor;
};

} // namespace Corvanne::Core
