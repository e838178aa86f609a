#include "Tools/Levels/BoardGrader.hpp"

#include "Rules/Moving/MovingUtils.hpp"
#include "Utilities/ListExtensions.hpp"

#include <unordered_set>

namespace Corvanne::Gameplay::Levels {

namespace {

constexpr int LongestGame = 150; // moves

bool HasTiles(const MergesState& state, const Box& box)
{
    return std::ranges::any_of(box.Cells, [&](Coord at) { return state[at].IsRegular(); });
}

// How far a board is from being sorted: every tile that does not lie on its own kind has to be moved once more.
int Disorder(const MergesState& state)
{
    int disorder = 0;
    for (auto& box : state.Boxes()) {
        auto below = CellType::None;
        for (auto at : box.Cells) {
            auto& cell = state[at];
            if (cell.IsTile() && cell.IsActive)
                disorder += (cell.CellType != below ? 2 : 0) + (cell.HasFeat() ? cell.FeatDurability : 0);
            below = cell.CellType;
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
            if (&to == &from || move == BoxMove{last.To, last.From})
                continue;
            bool isFree = !HasTiles(state, to);
            bool isHome = isFree && run.size() == to.Cells.size(); // among boxes of unequal size
            if (isFree && !isHome && static_cast<std::size_t>(tiles) == run.size())
                continue; // nothing changes
            auto plan = MovingUtils::TryApplyCells(run, to, false, board);
            if (!plan || plan->MoveCells.empty() || !plan->RevertCells.empty())
                continue;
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
        std::pair<int, std::size_t> Rank; // disorder, then the order in which positions were found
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
        if (next.size() > width)
            next.resize(width);
        line = std::move(next);
    }
    return {};
}

} // namespace Corvanne::Gameplay::Levels
