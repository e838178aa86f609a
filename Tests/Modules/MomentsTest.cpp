/*
 * Checks which lines the event service leaves in the analytics log for the moments of play. The
 * fixture reads that log from disk, remembers how many lines it has taken in, and folds the new
 * ones into one string that the tests compare as a whole. A look therefore uses up what it
 * returns, so a test that wants the lines of one action alone has to look once before it. The last
 * test needs no running game and asks the event definitions directly.
 */
#include "Core/Base/Analytics/Event.hpp"
#include "Game/Events/MilestoneEvents.hpp"
#include "Game/Events/ModeEvents.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

// What outside services hear of the moments of the game, word by word.
struct MomentsTest : GameTest {
    // Lines taken in so far, those without any text in the result included. The log is read from
    // its start at each look and this many lines are skipped.
    std::size_t heard = 0; // lines

    MomentsTest()
    {
        // Whatever the start logged is read and dropped here, so the first look of a test returns
        // only what came after the board stood.
        WaitForBoard();
        Heard();
    }
    static PimbrelEventService& Events() { return Get<PimbrelEventService>(); }
    // Since the last look: events, spots behind an @, and a ! for each look at where the player stands.
    std::string Heard()
    {
        std::istringstream lines(*Utilities::SafeFile::Read(data.path / "Logs/Analytics.jsonl"));
        std::string line, all;
        for (std::size_t number = 0; std::getline(lines, line); ++number) {
            if (number < heard)
                continue;
            ++heard;
            auto json = Utilities::Json::parse(line);
            // A line with user properties becomes "!" whatever else it holds. One with neither
            // properties nor an event gives an empty text and is left out below.
            std::string what = json.contains("user_properties") ? "!" : json.value("event", "");
            // Replaces the choice above: of a line to this receiver only the spot counts. One
            // without a spot leaves no text, but it is still counted in heard.
            if (json["to"] == "Orbisk") // hears of the same events, too
                what = json.contains("spot") ? "@" + std::string(json["spot"]) : "";
            if (what.empty())
                continue;
            // Parameters follow their event without a space, so a properties line and an event
            // with two parameters read as !
            // wrong_moved{"level_number":"1","reason":"not_matched"}.
            all += (all.empty() ? "" : " ") + what;
            if (json.contains("params"))
                all += Utilities::JsonText(json["params"]);
        }
        return all;
    }
};

TEST_F(MomentsTest, EachIsToldByTheNamesThatOutsideServicesKnow)
{
    // The cases run in order in one game, so each starts from the state that the ones before it
    // left. The first two show it: the source set for the first level_open is used up by it, and
    // the second falls back to "menu".
    auto& events = Events();
    // The source has to be back at Start as soon as the call returns, with no time played in
    // between. Each case must therefore set its own source first.
    auto openMenuFrom = [&](MenuSource source) {
        events.MenuSource = source;
        Detach(events.MenuStartEvents(Gameplay::GameplayMode::Regular));
        EXPECT_EQ(events.MenuSource, MenuSource::Start);
    };
    struct Case {
        std::function<void()> tell;
        const char* heard;
    };
    // Events carry their numbers as text and spots carry them as numbers, hence "level_number":"1"
    // beside "level_number":1 for the same moment. The two may also differ in content:
    // level_completed has "moves", its spot has not. An empty expectation, as for the lose
    // screen's menu, means that nothing at all may be logged.
    for (
        auto& [tell, expected] : std::vector<Case>{
            {[&] {
                 events.GameplaySource = GameplaySource::WinScreenNextLevel;
                 Detach(events.LevelOpen());
             },
             R"(! level_open{"level_number":"1","level_attempts":"1","source":"win_screen_next_level","level_max":"1",)"
             R"("level_mode":"common"} @level_open{"level_number":1,"level_attempts":1,)"
             R"("source":"win_screen_next_level","level_max":1,"level_mode":"common"})"},
            {[&] { Detach(events.LevelOpen()); },
             R"(! level_open{"level_number":"1","level_attempts":"1","source":"menu","level_max":"1",)"
             R"("level_mode":"common"} @level_open{"level_number":1,"level_attempts":1,"source":"menu",)"
             R"("level_max":1,"level_mode":"common"})"},
            {[&] { events.LevelCompleted(5); },
             R"(! level_completed{"level_number":"1","level_attempts":"1","level_max":"1","level_mode":"common",)"
             R"("moves":"5"} @level_completed{"level_number":1,"level_attempts":1,"level_max":1,)"
             R"("level_mode":"common"} battle_pass_reward_earned{"stage":"0","status":"non-activated"})"},
            {[&] { Detach(events.LevelFailed()); },
             R"(! level_failed{"level_number":"1","level_attempts":"1","level_max":"1","level_mode":"common"} )"
             R"(@level_failed{"level_number":1,"level_attempts":1,"level_max":1,"level_mode":"common"})"},
            {[&] { Detach(events.GameScreenRestart()); },
             R"(! game_screen_restart{"level_mode":"common","level_number":"1"} )"
             R"(@game_screen_restart{"level_number":1,"level_max":1,"level_mode":"common"})"},
            {[&] { Detach(events.SublevelInter()); }, R"(! @sublevel_completed{"level_number":0})"},
            {[&] { events.WrongMove(WrongMovedEvent::Type::NotMatched); },
             R"(! wrong_moved{"level_number":"1","reason":"not_matched"})"},
            {[&] { events.BoosterUsed(BoosterUsedEvent::Type::Transfer); },
             R"(! booster_used{"level_number":"1","booster_type":"hop","mode":"common"})"},
            {[&] { Detach(events.BubbleTap()); }, "! bubble_tapped @bubble_tap"},
            {[&] { Detach(events.PauseScreenResume(7)); },
             R"(! pause_screen_resume{"away_time":"7"} @pause_screen_resume{"away_time":7})"},
            {[&] { Detach(events.LoseScreenOpen(false)); }, "! @lose_screen_open lose_screen_open"},
            {[&] { Detach(events.LoseScreenOpen(true)); }, "! lose_screen_open"},
            {[&] { openMenuFrom(MenuSource::PauseScreen); }, "! pause_screen_menu @pause_screen_menu"},
            {[&] { openMenuFrom(MenuSource::WinScreen); },
             R"(! @menu_open_win_screen{"mode":"common","level_number":1,"dc_level_available":false})"},
            {[&] { openMenuFrom(MenuSource::LoseScreen); }, ""},
        }) {
        // This one spot gets its parameters from a call made beforehand. The case is recognised by
        // its expected text, so a new name for the spot has to be changed here as well.
        if (std::string_view(expected).contains("menu_open_win_screen"))
            events.SetMenuOpenWinScreenParam();
        tell();
        EXPECT_EQ(Heard(), expected);
    }
}

TEST_F(MomentsTest, WhoeverDeclinesABoosterIsOfferedAnotherOnce)
{
    // Hands back the pending answer after half a second, with the flow under way. The callers
    // leave or watch the video before they call Get.
    auto ask = [&] {
        auto answer = Events().RunBoosterTappedFlow(BoosterUsedEvent::Type::Undo, {});
        Play(0.5);
        return answer;
    };
    // An offer with nothing but a name has no video to show, so the flow ends with false and no
    // closed promo is told.
    Offer(R"({"name": "undo_video"})");
    // Drops the lines logged so far, because the comparison below is exact.
    Heard();
    EXPECT_FALSE(ask().Get());
    EXPECT_EQ(Heard(), "! undo_tapped @undo_tapped") << "nobody can decline what is not there";

    // Now there is a video. Left early, it gives false and tells undo_promo_closed; watched on the
    // next ask, it gives true and must not tell it.
    Offer(Video("undo_tapped", "cancel_move"));
    auto answer = ask();
    LeaveVideo();
    EXPECT_FALSE(answer.Get());
    EXPECT_THAT(Heard(), testing::HasSubstr("! @undo_promo_closed"));
    answer = ask();
    WatchVideo();
    EXPECT_TRUE(answer.Get());
    EXPECT_THAT(Heard(), testing::Not(testing::HasSubstr("undo_promo_closed")));
}

TEST(GameEvents, AreKnownWithTheirParametersEvenThoseThatNobodySends)
{
    // No service was started and no event sent, so this table has to be filled from the
    // definitions alone. ElementsAre also fixes the order of the parameters.
    auto& known = Core::KnownEvents();
    EXPECT_THAT(known.at("mode_opened"), testing::ElementsAre("source"));
    EXPECT_THAT(known.at("roll_moved"), testing::ElementsAre("action", "level_number"));
    // The text that is sent differs from the enumerator: Promo goes out as "deeplink".
    EXPECT_EQ(*ModeOpenedEvent(ModeOpenedEvent::Source::Promo).Params().Find("source"), "deeplink");
    // The index becomes part of the event's name, counted from 0, and is not a parameter.
    EXPECT_EQ(LevelCompletedWithIndex(0).Name(), "level_completed_0");
}

} // namespace Corvanne::Pimbrel
