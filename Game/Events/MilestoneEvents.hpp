// Events whose name ends with a number, such as "level_completed_10".
#pragma once

#include "Core/Base/Analytics/AnalyticsEvent.hpp"

#include <string>

namespace Corvanne::Pimbrel {

// Puts the number into the name itself instead of into a parameter, so each number makes an event
// of its own.
class AnalyticsEventWithIndex : public Core::AnalyticsEvent {
public:
    const int Index;

protected:
    // The base is built before Index, so the name must use the parameter and not the member. The
    // number follows the prefix directly, so the prefix has to bring its own underscore.
    AnalyticsEventWithIndex(const std::string& name, int index)
        : AnalyticsEvent(name + std::to_string(index)), Index(index)
    {
    }
};

// clang-format off
struct LevelCompletedWithIndex : AnalyticsEventWithIndex { explicit LevelCompletedWithIndex(int index) : AnalyticsEventWithIndex("level_completed_", index) {} };
// Index 5 gives "level_completed_d0_5".
struct LevelCompletedDay0WithIndex : AnalyticsEventWithIndex { explicit LevelCompletedDay0WithIndex(int index) : AnalyticsEventWithIndex("level_completed_d0_", index) {} };
struct RewardedViewsDay0WithIndex : AnalyticsEventWithIndex { explicit RewardedViewsDay0WithIndex(int index) : AnalyticsEventWithIndex("rv_view_d0_", index) {} };
// Differs from the type above only in its prefix: index 10 gives "rv_view_d3_10" here and
// "rv_view_d0_10" there.
struct RewardedViewsDay3WithIndex : AnalyticsEventWithIndex { explicit RewardedViewsDay3WithIndex(int index) : AnalyticsEventWithIndex("rv_view_d3_", index) {} };
// clang-format on

} // namespace Corvanne::Pimbrel
