#pragma once

#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/Events/LevelEvents.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Pimbrel {

// What the kinds in the wallet are called elsewhere.
class BaseCurrencyExt {
public:
    // The kind that a name in the wallet or in an offer stands for. Every collection of skins is one of Skins.
    static BaseCurrencyType GetCurrencyType(std::string_view name);
    // How reports call a booster of the board.
    static BoosterUsedEvent::Type BoosterCurrencyToBaseCurrencyType(BaseCurrencyType booster);
};

class LocalizationKeys {
public:
    // Of a booster's name.
    static std::string_view GetCurrencyKey(BaseCurrencyType type);
};

} // namespace Corvanne::Pimbrel
