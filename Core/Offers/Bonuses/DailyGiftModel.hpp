#pragma once

#include "Core/Offers/Bonuses/BonusProcessor.hpp"
#include "Utilities/NamedEnum.hpp"

namespace Corvanne::Core {

// What follows the last gift: the first one again, or the last one for ever.
enum class DailyGiftMode { Loop, LastReward };
constexpr auto EnumTable(DailyGiftMode)
{
    using enum DailyGiftMode;
    return std::to_array<Utilities::EnumEntry<DailyGiftMode>>(
        {{Loop, "Loop", "loop"}, {LastReward, "LastReward", "last_reward"}});
}

// One gift, and how long the player waits for it.
struct DailyGiftGradeModel {
    int Grade = 0;
    float Time = 0; // seconds
    std::vector<ItemModel> Items;
    static void Describe(Utilities::MemberTable& table);
};

struct DailyGiftModel {
    std::vector<DailyGiftGradeModel> Grades;
    DailyGiftMode Mode = DailyGiftMode::LastReward;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

namespace Corvanne::Utilities {

template <>
struct JsonValue<Core::DailyGiftMode> : NamedEnum<Core::DailyGiftMode> {};

} // namespace Corvanne::Utilities
