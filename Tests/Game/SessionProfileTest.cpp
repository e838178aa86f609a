/*
 * Checks two duties of SessionProfile: keeping the history of boards for undo, and choosing the
 * pictures for each start of a level. The first test feeds lists of actions to RecordAction and
 * writes the resulting history as text, which is compared with a table. The second starts the same
 * level four times and follows which pictures are drawn. Both build their own container, so no
 * state passes from one case or test to the next through it.
 */
#include "Scripts/Profiles/SessionProfile.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeProfile.hpp"
#include "Scripts/Configs/MergesConfig.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Configs/ProgressConfig.hpp"
#include "Scripts/Gameplay/Steps/ContinueGameStep.hpp"
#include "Scripts/Profiles/GeneralProfile.hpp"
#include "Scripts/Profiles/PimbrelProfile.hpp"
#include "Scripts/Profiles/SessionInfo.hpp"
#include "Scripts/Services/Levels/LevelProvider.hpp"
#include "Scripts/Services/Levels/PimbrelGroupsProviderService.hpp"
#include "Scripts/Services/Levels/PimbrelLevelsService.hpp"
#include "Scripts/Services/PimbrelEventService.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
#include "Scripts/Session/UnlockItemsController.hpp"

#include <gmock/gmock.h>

namespace Corvanne::Pimbrel {

using Gameplay::MergesAction;

// Each action brings a board and a step with its own number; a history is written as its boards with their steps.
TEST(SessionProfileTest, EveryActionHasItsEffectOnTheHistory)
{
    using enum MergesAction;
    struct Case {
        std::vector<MergesAction> actions;
        std::string history;
        // The value for RecordedStepsLimit; the cases that name none stay below it.
        int limit = 5;
    };
    // Overriding replaces the last board and adds its step to that record, hence "2(12) ", while
    // Updating keeps the board and only adds the step, hence "1(12) ", or does nothing when there
    // is no record. A limit of 0 still keeps the newest board. In the last case None records
    // nothing, then Undo drops record 2 and puts board 4 in place of board 1, whose step 1 stays.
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
        container->BindReady(*std::make_shared<SessionInfo>());
        container->BindReady(*std::make_shared<UnlockItemsController>());
        container->Bind<MergesConfig>().RecordedStepsLimit = limit;
        auto profile = container->Make<SessionProfile>();

        std::map<const void*, int> numbers;
        for (int number = 1; auto action : actions) {
            auto state = std::make_shared<const Gameplay::MergesState>(1, 1);
            auto step = std::make_shared<const Gameplay::ContinueGameStep>(state);
            // A board and its step share one number. The numbers are printed without a separator,
            // so a case has to stay below ten actions to be readable.
            numbers[state.get()] = numbers[step.get()] = number++;
            profile->RecordAction(action, state, step);
        }
        std::string history;
        for (auto& record : profile->TryGetRecordedStates()) {
            history += std::to_string(numbers[record.State.get()]) + "(";
            for (auto& step : record.Steps)
                history += std::to_string(numbers[step.get()]);
            history += ") ";
        }
        EXPECT_EQ(history, expected) << testing::PrintToString(actions);
        // Undo needs an earlier board to go back to, so a single record such as "4(1) " leaves it
        // off.
        EXPECT_EQ(profile->IsUndoEnabled, profile->TryGetRecordedStates().size() > 1);
    }
}

TEST(SessionProfileTest, OnlyRetriesDrawOtherPicturesAndNeverTheSameTwice)
{
    using enum Gameplay::SkinType;
    constexpr auto mode = Gameplay::GameplayMode::DailyChallenge; // in which no pictures are earned
    auto container = Container::Create();
    container->Bind<MergesConfig>();
    container->Bind<PimbrelSessionConfig>();
    container->BindReady(*std::make_shared<PimbrelProgressService>());
    container->Bind<UnlockItemsController>();
    container->Bind<SessionInfo>().GameplayMode = mode;
    auto profile = &container->Bind<SessionProfile>();
    container->Build();

    Gameplay::LevelData level;
    // The first two pictures have others of their kind in the random list, two donuts and one
    // eclair, while the muffin has none there.
    level.SkinsParams = {{Donut01, true}, {Eclair01, true}, {Muffin01, false}};
    level.RandomSkinsTypes = {Donut02, Donut03, Eclair02};
    auto start = [&] {
        // Clearing the chosen pictures makes each call a new start. What was drawn before must
        // therefore be remembered somewhere other than in this map.
        profile->SessionSkinTypes.clear();
        profile->PopulateSkins(mode, level);
        return profile->SessionSkinTypes[mode];
    };
    EXPECT_THAT(start(), testing::ElementsAre(Donut01, Eclair01, Muffin01));
    auto second = start(), third = start();
    // Which donut comes first is left to chance, so only the pair is compared, in any order.
    EXPECT_THAT((std::vector{second[0], third[0]}), testing::UnorderedElementsAre(Donut02, Donut03));
    EXPECT_THAT(second, testing::ElementsAre(testing::_, Eclair02, Muffin01)); // two cells stay two cells
    EXPECT_THAT(start(), testing::ElementsAre(Donut01, Eclair01, Muffin01));   // nothing is left to draw
}

} // namespace Corvanne::Pimbrel
