#pragma once

#include <string>

namespace Corvanne::Pimbrel {

// An amount of one thing that a collection holds.
struct CollectionItemInfo {
    std::string Name;
    int Amount = 0;
};

// The same with the collection's name, as a bonus of a purchase.
struct CollectionData {
    const std::string Collection;
    const std::string Value;
    const int Amount;
};

} // namespace Corvanne::Pimbrel
