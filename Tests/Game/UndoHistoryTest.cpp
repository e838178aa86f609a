/*
 * Plays lists of actions into an UndoHistory and compares what it keeps with a table of expected
 * texts. The history, its profile and the configured limit live in one container per case, which
 * has to be built before the first action is recorded. The history holds the boards, while the
 * profile it works with carries the undo flag, so both are checked.
 */
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Pimbrel {

using Gameplay::MergesAction;

// Each action brings a board and a step with its own number; a history is written as its boards with their steps.
TEST(UndoHistoryTest, EveryActionHasItsEffectOnTheHistory)
{
    using enum MergesAction;
    struct Case {
        std::vector<MergesAction> actions;
        std::string result;
        int limit = 5;
    };
    // With a limit of 2 the third board pushes out the first, leaving "2(2) 3(3) ". Initialize
    // after Recordable adds nothing, whereas on an empty history it records board 1.
    for (auto& [actions, expected, limit] : std::vector<Case>{
             {{Initialize, Recordable, Recordable}, "1(1) 2(2) 3(3) "},
             {{Recordable, Initialize}, "1(1) "}, // a board that goes on
             {{Initialize, Recordable, Recordable}, "2(2) 3(3) ", 2},
             {{Recordable, Recordable}, "2(2) ", 0},
             {{Overriding}, "1() "},
             {{Recordable, Overriding}, "2(12) "},
             {{Updating}, ""},
             {{Recordable, Updating}, "1(12) "},
             {{Recordable, Recordable, Reseting}, "3(3) "},
             {{Recordable, Recordable, Braking}, ""},
             {{Recordable, Recordable, None, Undo}, "4(1) "},
         }) {
        auto container = Container::Create();
        container->Bind<SessionInfo>();
        container->Bind<MergesConfig>().RecordedStepsLimit = limit;
        auto& profile = container->Bind<SessionProfile>();
        auto& history = container->Bind<UndoHistory>();
        container->Build();

        std::map<const void*, int> numbers;
        for (int number = 1; auto action : actions) {
            auto state = std::make_shared<const Gameplay::MergesState>(1, 1);
            auto step = std::make_shared<const Gameplay::ContinueGameStep>(state);
            // A board that the history has dropped may be freed and its address used again. The
            // newer number then replaces the older one, so the entries of recorded objects stay
            // right.
            numbers[state.get()] = numbers[step.get()] = number++;
            history.RecordAction(action, state, step);
        }
        std::string result;
        for (auto& record : history.TryGetRecordedStates()) {
            result += std::to_string(numbers[record.State.get()]) + "(";
            for (auto& step : record.Steps)
                result += std::to_string(numbers[step.get()]);
            result += ") ";
        }
        EXPECT_EQ(result, expected) << testing::PrintToString(actions);
        // The flag lives in the profile but has to follow the history: two records switch it on,
        // one or none leaves it off.
        EXPECT_EQ(profile.IsUndoEnabled, history.TryGetRecordedStates().size() > 1);
    }
}

} // namespace Corvanne::Pimbrel
