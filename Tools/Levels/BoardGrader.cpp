/*
 * Plays one board again and again from the same stored start, either with simulated players or as
 * a search for a way to win. Ease and Winners count the wins of many random games, and all players
 * of one call draw from one generator, so a seed fixes the result. ShortWay goes forward move by
 * move and keeps the boards with the least disorder. The single game object serves to work out
 * moves from whichever state is handed to it.
 */
#include "Tools/Levels/BoardGrader.hpp"

#include "Rules/Moving/MovingUtils.hpp"
#include "Utilities/ListExtensions.hpp"

#include <cmath>
#include <unordered_set>

namespace Corvanne::Gameplay::Levels {

namespace {

constexpr int LongestGame = 150;      // moves
constexpr std::size_t Considered = 5; // moves that somebody thinks about

bool HasTiles(const MergesState& state, const Box& box)
{
    return std::ranges::any_of(box.Cells, [&](Coord at) { return state[at].IsRegular(); });
}

// How far a board is from being sorted: every tile that does not lie on its own kind has to be moved once more. To the
// eye all covered tiles do.
int Disorder(const MergesState& state, bool toTheEye = false)
{
    // The first tile of a box has nothing below it and costs 2 as well: A A B A gives 2 + 0 + 2 +
    // 2 = 6, a box of four A gives 2. So a board with its tiles in fewer boxes scores lower, and a
    // feat adds its durability on top.
    int disorder = 0;
    for (auto& box : state.Boxes()) {
        auto below = CellType::None;
        for (auto at : box.Cells) {
            auto& cell = state[at];
            bool isCovered = toTheEye && cell.FeatType == FeatType::SecretItem;
            if (cell.IsTile() && cell.IsActive)
                disorder += (isCovered || cell.CellType != below ? 2 : 0) + (cell.HasFeat() ? cell.FeatDurability : 0);
            // A covered tile shows no kind, so the tile that follows it costs 2 too, even if both
            // are alike.
            below = isCovered ? CellType::None : cell.CellType;
        }
    }
    return disorder;
}

} // namespace

BoardGrader::BoardGrader(std::shared_ptr<const LevelData> level)
{
    _game.Initialize(std::move(level));
    _game.InitializeGame(true, false);
    _start = _game.State();
}

std::vector<BoxMove> BoardGrader::SensibleMoves(const MergesState& state, const BoxMove& last) const
{
    BoardReader board(state);
    std::vector<BoxMove> moves;
    for (auto& from : state.Boxes()) {
        auto run = MovingUtils::GetSelectedCoords(from, board);
        if (run.empty() || !state[run.front()].IsActive || !state[run.front()].IsTile())
            continue;
        auto tiles = std::ranges::count_if(from.Cells, [&](Coord at) { return state[at].IsRegular(); });
        for (auto& to : state.Boxes()) {
            BoxMove move{from.Anchor, to.Anchor};
            // The second test forbids undoing the last move. On the first move the anchors of last
            // are -1, which fits no box.
            if (&to == &from || move == BoxMove{last.To, last.From})
                continue;
            bool isFree = !HasTiles(state, to);
            // Three alike tiles that are alone in a box of six may go to a free box of three,
            // since they fill it; to another free box of six they may not.
            bool isHome = isFree && run.size() == to.Cells.size(); // among boxes of unequal size
            if (isFree && !isHome && static_cast<std::size_t>(tiles) == run.size())
                continue; // nothing changes
            auto plan = MovingUtils::TryApplyCells(run, to, false, board);
            if (!plan || plan->MoveCells.empty() || !plan->RevertCells.empty())
                continue;
            // The copies are weights for the random choice: with one move onto tiles and one into
            // a free box, the first is taken four times out of five.
            moves.insert(moves.end(), isFree && !isHome ? 1 : 4,
                         move); // whoever sees two of a kind brings them together
        }
    }
    return moves;
}

bool BoardGrader::PlayCarelessly(Utilities::Random& random)
{
    auto state = _start;
    BoxMove last{{-1, -1}, {-1, -1}};
    for (int i = 0; i < LongestGame; ++i) {
        auto moves = SensibleMoves(*state, last);
        auto move = Utilities::GetRandom(moves, random);
        if (!move)
            return false;
        last = *move;
        auto played = PlayMove(_game, state, last);
        if (played->IsWin)
            return true;
        state = played->State;
    }
    return false;
}

bool BoardGrader::PlaySensibly(Utilities::Random& random, bool looksAhead)
{
    auto state = _start;
    std::unordered_set<std::uint64_t> seen{state->GetGridHash()};
    // Spreads haste evenly by ratio from 0.2 to just under 2, so that a tenfold range of players
    // is covered.
    double haste = 0.2 * std::pow(10, random.Next(1000) / 1000.0);
    // The best is the last, as far as this player can tell.
    auto judge = [&](const StatePtr& from) {
        std::vector<std::pair<double, PlayedMove>> moves;
        PlayAllMoves(_game, from, [&](PlayedMove played) {
            // Gumbel noise: the highest sum wins with odds that grow as exp(score / haste). A
            // board better by 2 is preferred about 2.7 to 1 at a haste near 2, but some 22,000 to
            // 1 at 0.2. The added 1 keeps the logarithm away from zero.
            double error = -haste * std::log(-std::log((random.Next() + 1.0) / (INT32_MAX + 1.0)));
            if (played.IsWin)
                moves.emplace_back(INFINITY, std::move(played));
            else if (!seen.contains(played.State->GetGridHash()))
                moves.emplace_back(error - Disorder(*played.State, true), std::move(played));
            return true;
        });
        std::ranges::sort(moves, {}, [](auto& move) { return move.first; });
        return moves;
    };
    for (int i = 0; i < LongestGame; ++i) {
        auto moves = judge(state);
        if (moves.empty())
            return false;
        if (moves.back().second.IsWin)
            return true;
        if (looksAhead) {
            // The list is sorted upwards, so the best moves stand at its end; with fewer than
            // five, all stay.
            moves.erase(moves.begin(), moves.end() - static_cast<std::ptrdiff_t>(std::min(moves.size(), Considered)));
            for (auto& [promise, played] : moves) {
                auto next = judge(played.State);
                // The move is now worth what the best reply to it is worth: infinity if a win
                // follows, minus infinity if no unseen board does.
                promise = next.empty() ? -INFINITY : next.back().first;
            }
            std::ranges::sort(moves, {}, [](auto& move) { return move.first; });
        }
        state = moves.back().second.State;
        seen.insert(state->GetGridHash());
    }
    return false;
}

double BoardGrader::Winners(int players, std::uint64_t seed)
{
    Utilities::Random random(seed);
    int wins = 0;
    for (int i = 0; i < players; ++i)
        wins += PlaySensibly(random, i % 2 == 1);
    return static_cast<double>(wins) / players;
}

double BoardGrader::Ease(int players, std::uint64_t seed)
{
    Utilities::Random random(seed);
    int wins = 0;
    for (int i = 0; i < players; ++i)
        wins += PlayCarelessly(random);
    return static_cast<double>(wins) / players;
}

std::vector<BoxMove> BoardGrader::ShortWay(std::size_t width)
{
    struct Position {
        StatePtr State;
        // The second number settles ties, so equal disorder keeps the order of discovery and the
        // result doesn't depend on the sort.
        std::pair<int, std::size_t> Rank; // disorder, then the order in which positions were found
        // Keeps the whole chain of earlier positions alive after line has moved on; wayTo walks
        // back along it.
        std::shared_ptr<const Position> Previous;
        BoxMove Move;
    };
    auto wayTo = [](const Position* position) {
        std::vector<BoxMove> way;
        for (; position->Previous; position = position->Previous.get())
            way.insert(way.begin(), position->Move);
        return way;
    };

    std::unordered_set<std::uint64_t> seen{_start->GetGridHash()};
    std::vector<std::shared_ptr<const Position>> line{
        std::make_shared<Position>(_start, std::pair(0, 0), nullptr, BoxMove())};
    while (!line.empty()) {
        std::vector<std::shared_ptr<const Position>> next;
        std::vector<BoxMove> won;
        for (auto& position : line) {
            PlayAllMoves(_game, position->State, [&](const PlayedMove& played) {
                if (played.IsWin)
                    won = wayTo(std::make_shared<Position>(played.State, std::pair(0, 0), position, played.Move).get());
                else if (seen.insert(played.State->GetGridHash()).second)
                    next.push_back(std::make_shared<Position>(
                        played.State, std::pair(Disorder(*played.State), next.size()), position, played.Move));
                return won.empty();
            });
            if (!won.empty())
                return won;
        }
        std::ranges::sort(next, {}, [](auto& position) { return position->Rank; });
        // Boards beyond the width are dropped for good, so an empty result can also mean that the
        // way to a win was cut off here.
        if (next.size() > width)
            next.resize(width);
        line = std::move(next);
    }
    return {};
}

} // namespace Corvanne::Gameplay::Levels
