/*
 * Changes one place in a saved level or a saved board and checks that the result is either refused
 * or playable without an exception. Each round plays two moves to fill a History, sends the level
 * or one record through JSON with Tamper in between, and asks LevelValidator and IsBoardOf for
 * their opinion. What they accept must survive a start, every move, an undo and every move again.
 */
#include "Rules/Levels/LevelValidator.hpp"
#include "Rules/RecordedGridData.hpp"
#include "Rules/Solver/SolverMoves.hpp"
#include "Tests/Rules/Boards.hpp"
#include "Tests/Rules/History.hpp"

#include <gmock/gmock.h>

namespace Corvanne::Gameplay {

using Utilities::Json;

namespace {

// Puts another number in the place of one that somebody may have changed by hand.
void Tamper(Json& json, Utilities::Random& random)
{
    // Flattening gives one entry for each leaf, so every leaf is equally likely to be picked.
    // Digits in a string each change one time in twenty, and a new digit may equal the old, so the
    // JSON can also stay as it was.
    auto places = json.flatten();
    auto place = places.begin();
    std::advance(place, random.Next(static_cast<int>(places.size())));
    auto& value = json[Json::json_pointer(place.key())];
    if (value.is_number())
        value = std::array{-1, 0, 1, 2, 5, 12, 30, 100}[static_cast<std::size_t>(random.Next(8))];
    else if (value.is_string())
        for (auto& sign : value.get_ref<std::string&>())
            if (sign >= '0' && sign <= '9' && random.Next(20) == 0)
                sign = static_cast<char>('0' + random.Next(10));
}

} // namespace

// Whatever was changed in it, or in the level that was saved with it, a board is refused at once or can be played.
class TamperedBoard : public testing::TestWithParam<bool> {};

TEST_P(TamperedBoard, IsRefusedOrDoesNotFailLater)
{
    auto begun = MakeLevel({"?AB^B1C", "B^BA.", "CCA.", "AC..", "...#"});
    begun->SkinsParams = {{SkinType::Donut01}, {SkinType::Eclair01}, {SkinType::Cake01}};
    for (auto& column : begun->InitialValues->Cells)
        for (auto& cell : column)
            if (cell.CellType == CellType::Type2) // it has two cells
                cell.CellDirection = CellDirection::Bottom;
    // The untouched level must pass, or the refusals below would say nothing about the tampering.
    ASSERT_THAT(LevelValidator::FindFaults(*begun), testing::IsEmpty());
    Utilities::Random random(11);
    int refused = 0, played = 0;
    for (int i = 0; i < 1000; ++i) {
        TestGame start(begun);
        History history(start);
        start.Play(2, 1);
        start.Play(0, 3);
        auto level = std::make_shared<LevelData>(*begun);
        auto tamper = [&](auto& saved) {
            auto json = Utilities::JsonWriter().Write(saved);
            Tamper(json, random);
            // Emptied before reading, so that a field which cannot be read is left at its default
            // and does not keep its old value. Read errors are swallowed: judging the outcome is
            // left to the checks below.
            saved = {};
            Utilities::JsonReader reader("tampered");
            reader.onError = [](auto&) {};
            reader.Attempt("it", [&] { reader.Read(json, saved); });
        };
        if (GetParam())
            tamper(*level);
        else
            tamper(history.records[history.records.size() - 1 - static_cast<std::size_t>(random.Next(2))]);
        // The record may have lost its state altogether, hence the null check before the board is
        // compared with the level.
        auto isWhole = [&](auto& record) { return record.State && record.State->IsBoardOf(*level); };
        if (!LevelValidator::FindFaults(*level).empty() || !std::ranges::all_of(history.records, isWhole)) {
            ++refused;
            continue;
        }
        ++played;
        MergesGame game(1);
        // The last record is the current board and the one before it is the target of the undo,
        // the same two that tampering picks from.
        game.Initialize(history.records.back().State, level);
        EXPECT_NO_THROW({
            game.InitializeGame(false, true);
            PlayAllMoves(game, game.State(), [](auto&&) { return true; });
            game.UndoGrid(history.records[history.records.size() - 2].State, history.records.back().Steps, true);
            PlayAllMoves(game, game.State(), [](auto&&) { return true; });
        }) << testing::PrintToString(Draw(*history.records.back().State));
    }
    // Both outcomes must be common, or refusing everything or nothing would pass.
    EXPECT_GT(refused, 100);
    EXPECT_GT(played, 100);
}

INSTANTIATE_TEST_SUITE_P(BoardOrLevel, TamperedBoard, testing::Bool());

} // namespace Corvanne::Gameplay
