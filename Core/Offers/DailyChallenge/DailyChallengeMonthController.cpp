/*
 * Builds the 42 cells of the month grid and later redraws them from a model whose Days follow the
 * same index order.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeMonthController.hpp"

#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DailyChallengeMonthController);

void DailyChallengeMonthController::Describe(MemberTable& table)
{
    table.Member("DayTemplate", &DailyChallengeMonthController::_dayTemplate);
    table.Member("Group", &DailyChallengeMonthController::_group).Required();
}

void DailyChallengeMonthController::Construct()
{
    while (_dayCells.size() < Cells) {
        auto& node = Templates::Spawn(_dayTemplate, &GetNode(), _container);
        _dayCells.emplace_back(node.Require<DailyChallengeDayController>());
        // The shared group ties the toggles together, so choosing one day switches the former one
        // off.
        _dayCells.back()->Button().SetGroup(_group);
    }
}

void DailyChallengeMonthController::Invalidate(const DailyChallengeMonthModel& month)
{
    for (std::size_t i = 0; i < _dayCells.size(); ++i) {
        // A model with fewer entries than there are cells makes at() throw, so it must be built
        // with Cells.
        auto& day = month.Days.at(i);
        _dayCells[i]->Invalidate(day);
        _dayCells[i]->GetNode().Name = "Day" + (day.Number ? std::to_string(*day.Number) : "");
        // Most months need only five of the six weeks.
        auto week = month.Days.begin() + static_cast<std::ptrdiff_t>(i / 7 * 7);
        // A week is shown or hidden as a whole: cell 37 looks at entries 35 to 41, and one
        // numbered day among them keeps all seven active.
        _dayCells[i]->GetNode().SetActive(
            std::any_of(week, week + 7, [](auto& other) { return other.Number.has_value(); }));
    }
}

} // namespace Corvanne::Core
