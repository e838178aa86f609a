#pragma once

#include "Runtime/Core/Products/ProductDef.hpp"

namespace Corvanne::Core {

// So much of something in the wallet, as remote settings name it.
struct ItemModel {
    std::string Bonus;
    int Count = 0;

    static void Describe(Utilities::MemberTable& table);
};

// Fills a gift's products with its items: the free product gives them as they are, the one for a video twice as many.
void SetItems(Orbisk::ProductList& products, const std::vector<ItemModel>& items);

} // namespace Corvanne::Core
