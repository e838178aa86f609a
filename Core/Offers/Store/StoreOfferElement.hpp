#pragma once

#include "Core/Base/Config/WalletSettings.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

enum class ItemSize { Small, Big };
constexpr auto EnumTable(ItemSize) { return Utilities::OwnNames<ItemSize>(); }

// One of the things that a product of the store gives.
struct StoreBonusData {
    std::string Currency; // its name in the wallet
    CurrencyValueType ValueType = CurrencyValueType::Currency;
    Utilities::AssetReference Icon;
    std::string Count; // as it is read; empty for what has none
    ItemSize Size = ItemSize::Small;
};

// Where a row shows one of them.
class StoreOfferElement final : public Component {
public:
    void SetupOffer(const StoreBonusData& bonus);
    void Hide() { _root->SetActive(false); }
    static void Describe(MemberTable& table);

private:
    Handle<Node> _root;
    Handle<Image> _icon;
    Handle<Label> _count;
    bool _enableNumberGroupSeparator = false; // "12 000"
    int _charactersInGroup = 3;
};

// Some of these places together, all of one size.
class StoreOfferElementContainer final : public Component {
public:
    ItemSize Size() const { return _itemSize; }
    bool HasRoom() const { return _index < _storeOfferElements.size(); }
    void Add(const StoreBonusData& bonus) { _storeOfferElements[_index++]->SetupOffer(bonus); }
    void Clear(); // and hides it
    static void Describe(MemberTable& table);

private:
    ItemSize _itemSize = ItemSize::Small;
    std::vector<Handle<StoreOfferElement>> _storeOfferElements;
    std::size_t _index = 0; // of the next one that is free
};

} // namespace Corvanne::Core
