/*
 * Checks the grid, the directions between its cells, the seeded shuffles, the list helpers and the
 * event. Several of these tests pin down behaviour on which results depend elsewhere: the order in
 * which cells are walked, the number of random draws a shuffle takes, and what an event does when
 * its handlers change it while it is being raised.
 */
#include "Utilities/Direction.hpp"
#include "Utilities/Event.hpp"
#include "Utilities/ListExtensions.hpp"
#include "Utilities/RegularGrid.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Utilities {

TEST(RegularGrid, IsWalkedFromTheBottomRowUpAndDrawnFromTheTop)
{
    RegularGrid<std::string> grid(3, 2);
    std::vector<std::string> letters{"a", "bb", "c", "d", "e", "f"};
    // The walk goes from left to right and from the bottom up, so a, bb and c land in row 0, which
    // the drawing shows last. Cells are padded to the widest text, here two characters.
    for (int i = 0; auto at : grid.GetCoords())
        grid[at] = letters[static_cast<std::size_t>(i++)];
    EXPECT_EQ(grid.ToDiagnosticString([&](Coord at) { return grid[at]; }), "[ d,  e,  f]\n[ a, bb,  c]");
    EXPECT_TRUE((RegularGrid<int>(0, 5).GetCoords().empty()));
}

TEST(RegularGrid, RefusesPlacesOutside)
{
    RegularGrid<int> grid(2, 3);
    // One step beyond each of the four edges; for a grid of 2 by 3 the last valid place is {1, 2}.
    for (Coord at : {Coord{-1, 0}, {0, -1}, {2, 0}, {0, 3}})
        EXPECT_THROW(grid[at], std::out_of_range) << ToText(at);
    EXPECT_THROW((RegularGrid<int>(-1, 2)), std::invalid_argument);
}

TEST(RegularGrid, IsReadOnlyWhenItsCellsFillIt)
{
    RegularGrid<int> grid(2, 1, 4), read;
    grid[{1, 0}] = 9;
    auto json = JsonWriter().Write(grid);
    JsonReader reader("grid");
    reader.Read(json, read);
    EXPECT_EQ(read, grid);
    // Two rows of two would need four cells, but the JSON still holds two.
    json["Rows"] = 2;
    EXPECT_THROW(reader.Read(json, read), JsonError);
}

TEST(Directions, TurnClockwiseAndBack)
{
    for (bool diagonals : {false, true})
        for (auto neighbor : GetNeighbors({2, 3}, diagonals)) {
            // For each neighbour, the direction leads there, its reverse leads back, and a turn
            // forward is undone by a turn back.
            auto direction = GetDirectionTo({2, 3}, neighbor, diagonals);
            EXPECT_EQ(GetNeighbor({2, 3}, direction), neighbor);
            EXPECT_EQ(GetNeighbor(neighbor, Reverse(direction)), (Coord{2, 3}));
            EXPECT_EQ(PrevDirection(NextDirection(direction, diagonals), diagonals), direction);
        }
    EXPECT_EQ(NextDirection(Direction::Left), Direction::Top);
    EXPECT_EQ(NextDirection(Direction::BottomLeft, true), Direction::Left);
    // Without diagonals a diagonal direction has no place in the circle, so turning it throws.
    EXPECT_THROW(NextDirection(Direction::TopLeft), std::out_of_range);
    EXPECT_THROW(Reverse(Direction::None), std::out_of_range);
    EXPECT_FALSE(IsNeighbor({2, 3}, Coord{3, 4}));
}

TEST(Shuffles, RepeatWithTheSeedAndTakeAFixedNumberOfDraws)
{
    std::vector<int> list(20), same;
    for (int i = 0; i < 20; ++i)
        list[static_cast<std::size_t>(i)] = i;
    same = list;
    Random a(8), b(8);
    Shuffle(list, a);
    Shuffle(same, b);
    EXPECT_EQ(list, same);
    Random counted(8);
    // Shuffling 20 elements takes 19 draws. A draw with a bound of 0 still advances the generator,
    // so this loop brings counted to the same state as a.
    for (int i = 0; i < 19; ++i)
        counted.Next(0);
    EXPECT_EQ(a.Next(), counted.Next());
}

TEST(Shuffles, OfTheDerangedKindLeaveNothingInPlace)
{
    std::vector<int> list{0, 1, 2, 3, 4};
    // Each element equals its own index, so an element that differs from its place has moved.
    for (int i = 0; i < 200; ++i)
        for (int place = 0; auto element : Deranged(list))
            EXPECT_NE(element, place++);
    // A single element has nowhere else to go and stays.
    EXPECT_EQ(Deranged(std::vector{7}), std::vector{7});

    // The draws are taken from the caller's generator, which goes on from there.
    Random random(8), counted(8);
    Deranged(list, random);
    // Five elements take four draws, whatever the result; a retry with new draws would break this.
    for (int i = 0; i < 4; ++i)
        counted.Next();
    EXPECT_EQ(random.Next(), counted.Next());
}

TEST(Lists, GrowToTheIndexThatIsSet)
{
    std::vector<int> list{1, 2};
    int made = 10;
    // Places 2 to 4 are filled by the maker with 10, 11 and 12. It isn't called for place 5, which
    // gets the 9.
    Set(list, 5, 9, [&] { return made++; });
    EXPECT_EQ(list, (std::vector{1, 2, 10, 11, 12, 9}));
    // The target is the index after the move: the 1 ends up at place 5.
    Move(list, 0, 5);
    EXPECT_EQ(list, (std::vector{2, 10, 11, 12, 9, 1}));
    SetSize(list, -3);
    EXPECT_TRUE(list.empty());
}

TEST(Event, AllowsHandlersToLeaveAndToRaiseItAgain)
{
    Event<int> event;
    std::vector<std::string> heard;
    std::function<void()> leave;
    // The handler holds leave by reference, since the variable is assigned only when Subscribe
    // returns.
    leave = event.Subscribe([&](int i) {
        heard.push_back("first " + std::to_string(i));
        // Leaving comes before raising again, so the inner event reaches just the second handler.
        // The outer round then goes on and delivers "second 1" last.
        leave();
        if (i == 1)
            event(2);
    });
    event.Subscribe([&](int i) { heard.push_back("second " + std::to_string(i)); });
    event(1);
    EXPECT_EQ(heard, (std::vector<std::string>{"first 1", "second 2", "second 1"}));
    // Leaving twice must do no harm.
    leave();
}

} // namespace Corvanne::Utilities
