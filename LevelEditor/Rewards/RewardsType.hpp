/*
 * Ties each kind of reward to its texts, from which the reward entry fills its dropdown.
 */
#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::LevelEditor {

// What a level can give. Level files carry the texts.
enum class RewardsType { None, Star, Coins, CancelMove, AdditionalBox, Hop, Revive };
// The unnamed parameter serves only to pick the overload for this enum.
constexpr auto EnumTable(RewardsType)
{
    using enum RewardsType;
    // None has a single text, the others a second one in lower case, such as cancel_move for
    // CancelMove. A new enumerator needs a row of its own here.
    return std::to_array<Utilities::EnumEntry<RewardsType>>({{None, "None"},
                                                             {Star, "Star", "star"},
                                                             {Coins, "Coins", "coins"},
                                                             {CancelMove, "CancelMove", "cancel_move"},
                                                             {AdditionalBox, "AdditionalBox", "additional_box"},
                                                             {Hop, "Hop", "hop"},
                                                             {Revive, "Revive", "revive"}});
}

} // namespace Corvanne::LevelEditor
