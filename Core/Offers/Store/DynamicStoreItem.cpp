/*
 * Fills a store row whose bonus containers are spawned as they are needed. Initialize sets the
 * colour and leaves the rest to StoreItem::Initialize, which calls back into SetupBonuses; that
 * clears the containers and asks ContainerFor for a place for each bonus. The containers stay in
 * _offerContainers and serve the next product too.
 */
#include "Core/Offers/Store/DynamicStoreItem.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Utilities/DictionaryExtensions.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DynamicStoreItem);

void DynamicStoreItem::Describe(MemberTable& table)
{
    StoreItem::Describe(table);
    table.Member("Background", &DynamicStoreItem::_background).Required();
    table.Member("BonusRoot", &DynamicStoreItem::_bonusRoot).Required();
    table.Member("SmallItemContainerTemplate", &DynamicStoreItem::_smallItemContainerTemplate);
    table.Member("BigItemContainerTemplate", &DynamicStoreItem::_bigItemContainerTemplate);
}

void DynamicStoreItem::Created()
{
    StoreItem::Created();
    _defaultColor = _background->Color;
}

void DynamicStoreItem::Initialize(Orbisk::ProductPtr product, const std::vector<StoreBonusData>& bonuses,
                                  std::function<void(Orbisk::ProductPtr)> onPurchaseButtonClick)
{
    auto color = Utilities::DictionaryExtensions::GetString(product->Context, "color"_setting);
    // A missing or unreadable colour gives the one noted in Created, so a reused row doesn't keep
    // the last product's.
    _background->Color = Color::Parse(color).value_or(_defaultColor);
    StoreItem::Initialize(std::move(product), bonuses, std::move(onPurchaseButtonClick));
}

void DynamicStoreItem::SetupBonuses(const std::vector<StoreBonusData>& bonuses)
{
    for (auto& container : _offerContainers)
        container->Clear();
    for (auto& bonus : bonuses)
        ContainerFor(bonus.Size).Add(bonus);
}

StoreOfferElementContainer& DynamicStoreItem::ContainerFor(ItemSize size)
{
    // The size must match as well, so a big bonus doesn't land in a container for small ones.
    auto fits = [&](auto& container) { return container->Size() == size && container->HasRoom(); };
    auto found = std::ranges::find_if(_offerContainers, fits);
    if (found == _offerContainers.end()) {
        auto& path = size == ItemSize::Big ? _bigItemContainerTemplate : _smallItemContainerTemplate;
        auto& made = Templates::Spawn(path, _bonusRoot).Require<StoreOfferElementContainer>();
        made.Clear();
        // found is the end here, so this appends; the iterator is taken anew because a growing
        // vector makes the old one invalid.
        found = _offerContainers.insert(found, made);
    }
    auto& node = (*found)->GetNode();
    if (!node.IsActive()) {
        node.SetSiblingIndex(std::numeric_limits<int>::max()); // they stand in the order of the bonuses
        node.SetActive(true);
    }
    return **found;
}

} // namespace Corvanne::Core
