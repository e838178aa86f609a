#pragma once

#include "Core/Offers/DailyChallenge/DailyChallengeDayController.hpp"
#include "SceneUtilities/AssetReference.hpp"

namespace Corvanne::Core {

// The grid of a month's days. It makes its cells by itself.
class DailyChallengeMonthController final : public Component {
public:
    static constexpr int Cells = 6 * 7; // a month may begin on a Saturday

    void Invalidate(const DailyChallengeMonthModel& month);
    const std::vector<Handle<DailyChallengeDayController>>& DayCells() const { return _dayCells; }

    void Construct() override;
    static void Describe(MemberTable& table);

private:
    std::string _dayTemplate = "Templates/DailyChallenge/Day.json";
    Handle<ToggleGroup> _group;
    std::vector<Handle<DailyChallengeDayController>> _dayCells;
    Need<Container> _container{this};
};

} // namespace Corvanne::Core
