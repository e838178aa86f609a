#pragma once

#include "Utilities/EnumTable.hpp"
#include "Utilities/MemberTable.hpp"

#include <optional>
#include <string>

namespace Corvanne::Core {

// When a milestone is told: at every multiple of its value, once at exactly that value, or once when it is reached.
enum class AdjustEventType { Repeatable, Concrete, Threshold };
constexpr auto EnumTable(AdjustEventType) { return Utilities::OwnNames<AdjustEventType>(); }

// A milestone of the player that the attribution service is told.
struct AdjustEvent {
    std::string Id;
    AdjustEventType Type = AdjustEventType::Repeatable;
    std::optional<bool> Unique;        // old form of Concrete
    std::optional<bool> IsBorderValue; // old form of Threshold
    int DesiredValue = 0;
    bool Day0 = false; // counts only within a day after the first start
    std::string TokenAndroid, TokenIOS;

    // The service's name for it; empty where it isn't told.
    const std::string& GetToken() const;
    // Turns the old forms into a type.
    void Renew();
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core
