// The rules told a second time: slowly, step by step, and sharing nothing with the game but the level that both read.
// Both play the same random boards, and every announced step must leave and report the same.

#include "Rules/Solver/WinSearch.hpp"
#include "Rules/Steps/ApplyOvenStep.hpp"
#include "Rules/Steps/CompleteBoxStep.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Rules/Steps/DestroyObstaclesStep.hpp"
#include "Rules/Steps/InitializeGridStep.hpp"
#include "Rules/Steps/MoveCellsStep.hpp"
#include "Rules/Steps/ShiftCellStep.hpp"
#include "Tests/Rules/Boards.hpp"
#include "Tests/Rules/History.hpp"

#include <map>
#include <optional>
#include <set>

namespace Corvanne::Gameplay {

namespace {

using Place = std::pair<int, int>;
using Places = std::vector<Place>;
using Way = std::pair<Place, Place>;
using Ways = std::vector<Way>;

// Parents and boxes are stored as offsets from the cell itself, so adding one to the cell's place
// gives the tile's first cell or the closed end of its box.
Place operator+(Place a, Place b) { return {a.first + b.first, a.second + b.second}; }

// These have to equal the numbers behind the game's enums, because Tell casts those without a
// table in between. A cell counts as a tile from Random up to LastTile.
constexpr int Nothing = 0, Hole = 1, Free = 2, Locked = 5, Random = 10, LastTile = 26, Oven = 100;
constexpr int Hidden = 1, Frozen = 2;
constexpr int Down = 1, Left = 2, Right = 3, Up = 4;

// A copy of a game cell in plain numbers. The order of the fields matters, since Tell fills them
// by position, and the defaulted comparison takes in whatever field is added here.
struct Cell {
    int kind = 0, feat = 0, durability = 0, layers = 0, direction = 0;
    Place parent, box;
    // live turns false when a full box is packed or an oven is finished; the kind stays. Places
    // that the level does not list start out that way.
    bool bought = false, dirty = false, live = false;

    bool operator==(const Cell&) const = default;
    bool IsVacant() const { return kind == Nothing || kind == Hole || kind == Free || kind == Locked; }
    bool IsSlot() const { return kind == Free || kind == Locked; }
    bool IsTile() const { return kind >= Random && kind <= LastTile; }
    // An oven without a feature passes this test too, so a run can consist of an oven. PlanMove
    // has to sort that out.
    bool CanLift() const { return !IsVacant() && !dirty && feat == 0; }
};

// The caller says whether the cell is live: cells of a level are taken as live, while cells of a
// running game bring their own flag.
Cell Tell(const CellData& cell, bool isLive)
{
    return {static_cast<int>(cell.CellType),
            static_cast<int>(cell.FeatType),
            cell.CellDurability,
            cell.FeatDurability,
            static_cast<int>(cell.CellDirection),
            {cell.ParentCell.X, cell.ParentCell.Y},
            {cell.BoxCell.X, cell.BoxCell.Y},
            cell.IsPurchased,
            cell.IsDirty,
            isLive};
}

std::vector<int> Tell(const std::vector<CellType>& kinds)
{
    std::vector<int> numbers;
    for (auto kind : kinds)
        numbers.push_back(static_cast<int>(kind));
    return numbers;
}

Place Tell(Coord at) { return {at.X, at.Y}; }

// Boxes, queues and pool are lists, so two boards are equal only if these come in the same order,
// not just with the same content.
struct Board {
    int columns = 0, rows = 0;
    std::map<Place, Cell> cells;
    std::vector<std::pair<Place, Places>> boxes;
    std::vector<std::pair<Place, std::vector<int>>> queues;
    std::vector<int> pool;

    bool operator==(const Board&) const = default;
};

Board Tell(const MergesState& state)
{
    Board board{state.Columns(), state.Rows(), {}, {}, {}, Tell(state.GlobalTilesPool)};
    for (int x = 0; x < state.Columns(); ++x)
        for (int y = 0; y < state.Rows(); ++y)
            board.cells[{x, y}] = Tell(state[{x, y}], state[{x, y}].IsActive);
    for (auto& box : state.Boxes()) {
        auto& places = board.boxes.emplace_back(Tell(box.Anchor), Places()).second;
        for (auto at : box.Cells)
            places.push_back(Tell(at));
    }
    for (auto& [oven, queue] : state.LocalTilesPool)
        board.queues.emplace_back(Tell(oven), Tell(queue));
    return board;
}

// A step as its listeners see it: its name and action, the board after it and the places that it reports, in order.
struct Announcement {
    std::string name;
    Board board;
    Places report;
};

// Flattens a step into places, in the order in which SlowGame builds its own reports; change one
// side and the other has to follow. A step that matches no branch reports nothing, and a verdict
// travels as the first number of a place.
Places ReportOf(const MergesStep& step)
{
    Places report;
    auto add = [&](Coord at) { report.push_back(Tell(at)); };
    auto addPairs = [&](const std::vector<CellPair>& pairs) {
        for (auto& [from, to] : pairs) {
            add(from.Coord);
            add(to.Coord);
        }
    };
    if (auto initialize = dynamic_cast<const InitializeGridStep*>(&step)) {
        std::ranges::for_each(initialize->CompletedOvens, add);
        std::ranges::for_each(initialize->CompletedBoxes, add);
    } else if (auto move = dynamic_cast<const MoveCellsStep*>(&step)) {
        addPairs(move->ApplyCells);
    } else if (auto back = dynamic_cast<const InvertedMoveCellsStep*>(&step)) {
        addPairs(back->ApplyCells);
    } else if (auto shift = dynamic_cast<const ShiftCellStep*>(&step)) {
        addPairs(shift->MovedCells);
        addPairs(shift->ShiftedCells);
    } else if (auto obstacles = dynamic_cast<const DestroyObstaclesStep*>(&step)) {
        for (auto cells : {&obstacles->DestroyedFeats, &obstacles->FeatUpdated, &obstacles->CellUpdated})
            for (auto& info : *cells)
                add(info.Coord);
    } else if (auto oven = dynamic_cast<const ApplyOvenStep*>(&step)) {
        addPairs(oven->ApplyData->ShiftedCells);
        add(oven->ApplyData->OvenCell.Coord);
        add(oven->ApplyData->SpawnedCell.Coord);
    } else if (auto complete = dynamic_cast<const CompleteBoxStep*>(&step)) {
        std::ranges::for_each(complete->CompletedOvens, add);
        for (auto& [anchor, cells] : complete->CompletedBoxes) {
            add(anchor);
            for (auto& info : cells)
                add(info.Coord);
        }
    } else if (auto verdict = dynamic_cast<const ContinueGameStep*>(&step)) {
        report.emplace_back(static_cast<int>(verdict->GameState), 0);
    }
    return report;
}

// What a hand carries from one box to another.
struct Plan {
    // Begins at the open end of the source, though the two cells of one tile are listed first cell
    // first. Bake relies on this order.
    Ways moves;
    Places staying;
};

// Keeps the whole game in board and writes a snapshot into announced after each step. Start, Move,
// Shift and Undo end with Complete and Judge; Open does neither. The records behind Undo are kept
// by Announce alone, from the action in the step's name.
class SlowGame {
public:
    // Each place gets a blank cell first and the level is laid over it, so a place that the level
    // leaves out still exists, but is not live. The level is kept by reference and has to outlive
    // the game.
    SlowGame(const LevelData& level, std::uint64_t seed) : random(seed), _level(level)
    {
        board.columns = level.Columns;
        board.rows = level.Rows;
        for (int x = 0; x < level.Columns; ++x)
            for (int y = 0; y < level.Rows; ++y)
                board.cells[{x, y}] = {};
        for (std::size_t x = 0; x < level.InitialValues->Cells.size(); ++x)
            for (std::size_t y = 0; y < level.InitialValues->Cells[x].size(); ++y)
                board.cells[{x, y}] = Tell(level.InitialValues->Cells[x][y], true);
    }

    Board board;
    Utilities::Random random;
    std::vector<Announcement> announced;

    void Start()
    {
        std::set<Place> spawned;
        // The order decides which tile lands where, because draws come from one shared sequence:
        // lowest row first, then left to right.
        for (auto at : InOrder())
            if (!board.cells[at].IsVacant())
                Spawn(at, spawned);
        if (_level.LocalDropParams)
            for (auto& [oven, queue] : *_level.LocalDropParams)
                board.queues.emplace_back(Tell(oven), Tell(queue));
        for (auto at : InOrder())
            if (board.cells[at].kind != Hole) {
                // Boxes are listed in the order in which their first cell is met on this walk, not
                // by their closed ends. The comparison of boards depends on it.
                auto anchor = at + board.cells[at].box;
                if (!FindBox(anchor))
                    board.boxes.push_back({anchor, {}});
                // Looked up again, because adding a box may have moved the others in memory.
                FindBox(anchor)->push_back(at);
            }
        Places report;
        for (auto& [anchor, places] : board.boxes) {
            // Puts the closed end first: the highest cell of a box that hangs down, the leftmost
            // of one that lies in a row. The other methods take index 0 as the closed end and the
            // last index as the open one.
            std::ranges::sort(places, [](Place a, Place b) {
                return a.first < b.first || (a.first == b.first && a.second > b.second);
            });
            if (board.cells[anchor].kind == Oven && !board.cells[anchor].live)
                report.push_back(anchor);
        }
        // Catches a box without a live cell. A place that the level left out is neither a hole nor
        // live and has no offset, so it forms such a box of one cell.
        for (auto& [anchor, places] : board.boxes)
            if (std::ranges::none_of(places, [&](Place at) { return board.cells[at].live; }))
                report.push_back(anchor);
        Announce("InitializeGridStep Initialize", report);
        Complete();
        Judge();
    }

    // Says what would move from one box to another, or nothing if the drop is refused. The
    // arguments have to be the board's own lists, not copies, because a drop onto the same box is
    // recognised by its address.
    std::optional<Plan> PlanMove(const Places& from, const Places& to)
    {
        auto run = RunOf(from);
        if (&from == &to || run.empty() || board.cells[run[0]].kind == Oven)
            return std::nullopt;
        Places slots;
        // Walks in from the open end up to the first thing that is no slot. Free slots are put in
        // front, so slots[0] ends up deepest; locked ones are passed over but not used.
        for (auto i = to.size(); i-- > 0;) {
            auto& cell = board.cells[to[i]];
            if (cell.kind == Free)
                slots.insert(slots.begin(), to[i]);
            if (cell.IsSlot())
                continue;
            // The outermost thing in the target has to be of the same kind and without a feature.
            // An oven is of another kind, so a box with nothing but its oven and slots takes no
            // tiles.
            if (cell.feat != 0 || cell.kind != board.cells[run[0]].kind)
                return std::nullopt;
            break;
        }
        // A two-cell tile that would be torn apart stays behind, as if there were less room.
        for (auto room = std::min(run.size(), slots.size()); room > 0; --room) {
            auto plan = Fill(run, slots, static_cast<int>(room));
            if (!plan.moves.empty() && !IsTorn(plan, to))
                return plan;
        }
        return std::nullopt;
    }

    void Move(const Ways& moves, const Places& staying)
    {
        if (!moves.empty()) {
            // Stored and reported back to front, with the deepest tile first. Finish still gets
            // the moves in their own order.
            _done = {"move", {moves.rbegin(), moves.rend()}};
            Carry(_done.ways, "MoveCellsStep Recordable");
        }
        Finish(moves, staying);
    }

    void Shift(const Way& move, const Ways& slides)
    {
        auto before = board;
        Places report;
        // The tile that leaves goes first and the slides follow from the closed end on. A place
        // that one pair empties is filled by the next: from[0] is cleared, then from[1] slides
        // into it. The other way round, the clearing would wipe out tiles that had just arrived.
        Ways all{move};
        all.insert(all.end(), slides.begin(), slides.end());
        for (auto [from, to] : all) {
            Replace(board.cells[to], before.cells[to], before.cells[from]);
            Replace(board.cells[from], before.cells[from], EmptySlot());
            report.insert(report.end(), {from, to});
        }
        Announce("ShiftCellStep Reseting", report);
        Finish({move}, {});
    }

    void Open(Place slot)
    {
        board.cells[slot].kind = Free;
        board.cells[slot].bought = true;
        Announce("IncreaseBoxStep Overriding", {});
    }

    // The oldest record is the board to return to and has nothing before it, so two are needed.
    bool CanUndo() const { return _records.size() > 1; }
    void Undo()
    {
        // A copy, because the record is dropped when the undo is announced.
        auto steps = _records.back().steps;
        auto after = _records[_records.size() - 2].board;
        // Bought slots stay open and lifted covers stay off. This has to be read before the steps
        // are walked back, while board still holds the later state.
        for (auto& [at, cell] : after.cells) {
            auto& now = board.cells[at];
            if ((cell.kind == Locked && now.kind != Locked) || (cell.feat == Hidden && now.feat != Hidden))
                cell = now;
        }
        // Newest step first, so the ice comes back before the tiles return. Covers are left alone,
        // as they are not put back on.
        for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
            if (step->name == "move") {
                Ways back;
                for (auto [from, to] : step->ways)
                    back.emplace_back(to, from);
                Carry(back, "InvertedMoveCellsStep None");
            } else if (step->name == "ice") {
                for (auto at : step->freed) {
                    board.cells[at].feat = Frozen;
                    board.cells[at].layers = 1;
                }
                for (auto at : step->thinned)
                    ++board.cells[at].layers;
                Announce("InvertedDestroyIceStep None", {});
            }
        }
        // The steps above are for the listeners; this settles the board, whatever they left.
        board = after;
        Announce("UndoStateStep Undo", {});
        Complete();
        Judge();
    }

private:
    // What an undo needs to know of a step.
    struct Done {
        std::string name;
        Ways ways;
        Places freed, thinned;
    };
    struct Record {
        Board board;
        std::vector<Done> steps;
    };

    static Cell EmptySlot()
    {
        Cell cell;
        cell.kind = Free;
        cell.live = true;
        return cell;
    }

    // Lowest row first, left to right within it.
    Places InOrder() const
    {
        Places places;
        for (int y = 0; y < board.rows; ++y)
            for (int x = 0; x < board.columns; ++x)
                places.emplace_back(x, y);
        return places;
    }

    // The pointer leads into board.boxes and goes stale when a box is added or the board is
    // replaced. BoxOf follows it without a check, so a hole, which lies in no box, must not be
    // passed there.
    Places* FindBox(Place anchor)
    {
        for (auto& [key, places] : board.boxes)
            if (key == anchor)
                return &places;
        return nullptr;
    }
    Places& BoxOf(Place at) { return *FindBox(at + board.cells[at].box); }

    // The word after the space in the name says what becomes of the undo records. Recordable adds
    // one, Reseting leaves a single new one, Overriding brings the newest up to date and adds the
    // step to it, and Undo drops the newest. Other actions, such as None and Updating, leave them
    // untouched.
    void Announce(const std::string& name, const Places& report)
    {
        announced.push_back({name, board, report});
        auto action = name.substr(name.find(' ') + 1);
        // Taken and cleared in one go, so that the notes of one step do not leak into the next.
        auto done = std::exchange(_done, {});
        if (action == "Recordable") {
            _records.push_back({board, {done}});
        } else if (action == "Reseting" || (action == "Initialize" && _records.empty())) {
            _records = {{board, {done}}};
        } else if (action == "Overriding") {
            _records.back().board = board;
            _records.back().steps.push_back(done);
        } else if (action == "Undo") {
            _records.pop_back();
            _records.back().board = board;
        }
    }

    // Takes the last tile of the pool and refills it first if it is empty, with one tile for each
    // entry of the common list. That list has to be there and must not be empty.
    int Draw()
    {
        if (board.pool.empty()) {
            for (auto& drop : *_level.GlobalDropParams)
                board.pool.push_back(static_cast<int>(drop.CellType));
            // The calls to random have to match the game's in number and range. Three kinds ask
            // for Next(3) and then Next(2).
            for (int n = static_cast<int>(board.pool.size()); n >= 2; --n)
                std::swap(board.pool[random.Next(n)], board.pool[n - 1]);
        }
        int kind = board.pool.back();
        board.pool.pop_back();
        return kind;
    }

    // Leaves the feature, its layers and the offsets alone, so a covered random tile stays covered
    // after it has got its kind.
    void BecomeTile(Cell& cell, int kind)
    {
        cell.kind = kind;
        cell.durability = 1;
        cell.direction = 0;
        cell.live = true;
    }

    void Spawn(Place at, std::set<Place>& spawned)
    {
        if (spawned.contains(at))
            return;
        // Marked before its root is visited, so that offsets leading in a circle come to an end.
        spawned.insert(at);
        auto root = at + board.cells[at].parent;
        // The root draws first. Once it has a kind, the test below fails for the other cell, and
        // the pair uses up one draw.
        if (root != at)
            Spawn(root, spawned);
        if (board.cells[root].kind == Random)
            BecomeTile(board.cells[at], Draw());
    }

    // Read from the step between the first two cells. A box of one cell has no direction and gives
    // 0.
    int DirectionOf(const Places& box)
    {
        if (box.size() < 2)
            return 0;
        Place step{box[1].first - box[0].first, box[1].second - box[0].second};
        return step == Place(0, -1)   ? Down
               : step == Place(1, 0)  ? Right
               : step == Place(-1, 0) ? Left
               : step == Place(0, 1)  ? Up
                                      : 0;
    }

    // Turns the way to a tile's first cell with the box that the tile lies in. Boxes only run down or to the right.
    static Place Turn(Place way, int from, int to)
    {
        // A box of one cell has direction 0 and tells nothing about how to turn.
        if (from == to || from == 0 || to == 0)
            return way;
        // In a box that runs down, the first cell lies above the second, at (0, 1). Moved into a
        // box that runs right, this becomes (-1, 0), the cell to the left; the way back turns (-1,
        // 0) into (0, 1) again.
        return from == Down ? Place(-way.second, way.first) : Place(way.second, -way.first);
    }

    void Carry(const Ways& ways, const std::string& name)
    {
        // Both cells of a pair are read from this copy, so one pair cannot disturb the next.
        auto before = board;
        Places report;
        for (auto [from, to] : ways) {
            auto source = before.cells[from], target = before.cells[to];
            int sourceDirection = DirectionOf(BoxOf(from)), targetDirection = DirectionOf(BoxOf(to));
            // The place keeps its feature, layer count and dirty mark from before; what belongs to
            // the tile is cleared.
            auto& left = board.cells[from] = source;
            left.kind = Free;
            left.durability = left.direction = 0;
            left.parent = {};
            left.live = true;
            // The other way round, the target keeps its feature, box and bought mark and takes
            // over kind, durability and layers. Replace moves everything except box and bought
            // mark, so the two cannot stand in for each other.
            auto& moved = board.cells[to] = target;
            moved.kind = source.kind;
            moved.durability = source.durability;
            moved.layers = source.layers;
            moved.direction = targetDirection;
            moved.parent = Turn(source.parent, sourceDirection, targetDirection);
            report.insert(report.end(), {from, to});
        }
        Announce(name, report);
    }

    static void Replace(Cell& cell, const Cell& place, const Cell& content)
    {
        cell = content;
        cell.box = place.box;
        cell.bought = place.bought;
    }

    // The order of the steps is part of what is compared. Covers and ice react only if the whole
    // run has moved, an oven as soon as something has. Completing comes after baking, so that a
    // box just refilled does not count as empty.
    void Finish(const Ways& moves, const Places& staying)
    {
        if (!moves.empty() && staying.empty()) {
            Uncover(moves);
            BreakIce(moves);
        }
        if (!moves.empty())
            Bake(moves);
        Complete();
        Judge();
    }

    // With 3 layers one goes and the place is noted as thinned; with 1 the feature goes too and
    // the place is noted as freed. Undo needs the two lists apart to put the ice back.
    void TakeLayer(Place at)
    {
        auto& cell = board.cells[at];
        if (cell.layers > 1) {
            --cell.layers;
            _done.thinned.push_back(at);
        } else {
            cell.layers = cell.feat = 0;
            _done.freed.push_back(at);
        }
    }

    // Freed, thinned and then all changed places: the order of the three lists in ReportOf. A
    // changed place therefore appears twice. If nothing changed, there is no step.
    void AnnounceLayers(const std::string& name, const Places& changed)
    {
        auto report = _done.freed;
        report.insert(report.end(), _done.thinned.begin(), _done.thinned.end());
        report.insert(report.end(), changed.begin(), changed.end());
        if (!changed.empty())
            Announce(name, report);
    }

    void Uncover(const Ways& moves)
    {
        // After a shift with slides the place that was left is filled again, so nothing has come
        // to light.
        for (auto [from, to] : moves)
            if (!board.cells[from].IsSlot())
                return;
        auto box = BoxOf(moves[0].first);
        Places changed;
        int kind = 0;
        // Passes the empty places at the open end, then uncovers hidden tiles as long as they are
        // of one kind. From "?E?C?CAA" the two A leave, both C lose their cover, and E ends the
        // walk because its kind differs.
        for (auto i = box.size(); i-- > 0;) {
            auto& cell = board.cells[box[i]];
            bool isSkipped = cell.IsVacant();
            for (auto [from, to] : moves)
                isSkipped |= from == box[i];
            if (isSkipped && changed.empty())
                continue;
            if (isSkipped || cell.feat != Hidden || (!changed.empty() && cell.kind != kind))
                break;
            kind = cell.kind;
            TakeLayer(box[i]);
            changed.push_back(box[i]);
        }
        _done.name = "cover";
        AnnounceLayers("DestroySecretItemsStep Overriding", changed);
    }

    void BreakIce(const Ways& moves)
    {
        auto& target = BoxOf(moves[0].second);
        std::size_t tiles = 0;
        for (auto at : target)
            tiles += !board.cells[at].IsVacant();
        // As many things as were just moved means that the target was empty before, and such a
        // drop breaks no ice.
        if (tiles == moves.size())
            return;
        // Looks for the outermost thing that was in the target before the move. If it carries a
        // feature, no ice breaks. PlanMove rules that out already, but a shift does not go through
        // it.
        for (auto i = target.size(); i-- > 0;) {
            bool isPassed = board.cells[target[i]].IsVacant();
            for (auto [from, to] : moves)
                isPassed |= to == target[i];
            if (isPassed)
                continue;
            if (board.cells[target[i]].feat != 0)
                return;
            break;
        }
        Places changed;
        // The box that the tiles came from takes part as well; only the target is left out, again
        // by its address. In each box just the outermost thing can lose a layer.
        for (auto& [anchor, box] : board.boxes) {
            if (&box == &target)
                continue;
            auto i = box.size();
            while (i > 0 && board.cells[box[i - 1]].IsVacant())
                --i;
            if (i > 0 && board.cells[box[i - 1]].feat == Frozen) {
                TakeLayer(box[i - 1]);
                changed.push_back(box[i - 1]);
            }
        }
        _done.name = "ice";
        AnnounceLayers("DestroyIceStep Overriding", changed);
    }

    // Refills the box that the moves came from, if an oven with a bake left stands at its closed
    // end and nothing but slots lies in front of it.
    void Bake(const Ways& moves)
    {
        auto at = moves[0].first + board.cells[moves[0].first].box;
        auto oven = board.cells[at];
        if (oven.kind != Oven || oven.durability == 0)
            return;
        auto box = *FindBox(at);
        for (auto other : box)
            if (other != at && !board.cells[other].IsSlot())
                return;

        auto rootOf = [&](const Way& way) { return way.second + board.cells[way.second].parent; };
        // Ends up as the outermost place that the run has left. The loop goes through the moves
        // from the back, tile by tile, and keeps the last cell of the tile seen last. For moves of
        // cells 3, 4, 1, 2 where 3-4 and 1-2 are tiles, it keeps 2 first and then 4.
        Place reference;
        for (int i = static_cast<int>(moves.size()) - 1; i >= 0;) {
            int parts = 0;
            for (int k = 0; k <= i; ++k)
                if (rootOf(moves[k]) == rootOf(moves[i])) {
                    reference = moves[k].first;
                    ++parts;
                }
            i -= parts;
        }

        Places report;
        bool isPast = false;
        // Slots that lie deeper than the reference slide one place outward. With the oven at 0,
        // slots 1 to 3 and a run that lay in 1 and 2, the reference is 2, so the slot at 1 goes to
        // 2 and a fresh one is left at 1 beside the oven.
        for (auto i = box.size(); i-- > 0 && box[i] != at;) {
            if (isPast) {
                auto from = board.cells[box[i]], to = board.cells[box[i + 1]];
                Replace(board.cells[box[i + 1]], to, from);
                Replace(board.cells[box[i]], from, EmptySlot());
                report.insert(report.end(), {box[i], box[i + 1]});
            }
            isPast |= box[i] == reference;
        }

        // The oven's own queue goes first. Draw may be called only when that has nothing left, or
        // the random sequence would drift away from the game's.
        std::optional<int> kind;
        for (auto& [place, queue] : board.queues)
            if (place == at && !queue.empty()) {
                kind = queue[0];
                queue.erase(queue.begin());
                break;
            }
        // Indexed by direction, so the entries have to keep the order of Down, Left, Right and Up.
        Place ways[] = {{0, 0}, {0, -1}, {-1, 0}, {1, 0}, {0, 1}};
        auto spawned = at + ways[oven.direction];
        BecomeTile(board.cells[spawned], kind ? *kind : Draw());
        --board.cells[at].durability;
        report.insert(report.end(), {at, spawned});
        Announce("ApplyOvenStep Reseting", report);
    }

    // A box is full when its cells are live tiles of one kind without a feature and no tile of
    // that kind is found in another box, in a queue or in the pool. Two full boxes of the same
    // kind therefore hold each other back.
    std::vector<std::size_t> FindFullSets()
    {
        std::vector<std::size_t> full;
        for (std::size_t i = 0; i < board.boxes.size(); ++i) {
            auto& box = board.boxes[i].second;
            int kind = board.cells[box[0]].kind;
            bool isFull = true;
            for (auto at : box) {
                auto& cell = board.cells[at];
                isFull &= cell.IsTile() && cell.live && cell.feat == 0 && cell.kind == kind;
            }
            for (std::size_t k = 0; k < board.boxes.size(); ++k)
                for (auto at : board.boxes[k].second)
                    isFull &= k == i || board.cells[at].kind != kind;
            for (auto& [oven, queue] : board.queues)
                isFull &= std::ranges::find(queue, kind) == queue.end();
            isFull &= std::ranges::find(board.pool, kind) == board.pool.end();
            if (isFull)
                full.push_back(i);
        }
        return full;
    }

    // Finishes ovens and packs full boxes in one step. A finished box keeps its tiles and merely
    // stops being live. If something was finished, the undo records start afresh; otherwise the
    // step is still announced, with None.
    void Complete()
    {
        auto full = FindFullSets();
        Places report;
        for (auto& [anchor, box] : board.boxes) {
            // Bakes left are not asked about: after a move, an oven that could bake has already
            // put a tile into its box.
            bool isBare = true;
            for (auto at : box)
                isBare &= !board.cells[at].IsTile() && board.cells[at].feat == 0;
            for (auto at : box)
                if (isBare && board.cells[at].kind == Oven && board.cells[at].live) {
                    board.cells[at].live = false;
                    report.push_back(anchor);
                }
        }
        for (auto i : full) {
            auto& [anchor, box] = board.boxes[i];
            report.push_back(anchor);
            for (auto at : box) {
                board.cells[at].live = false;
                report.push_back(at);
            }
        }
        Announce(report.empty() ? "CompleteBoxStep None" : "CompleteBoxStep Reseting", report);
    }

    // Collects what a hand would lift, from the open end inward. Empty places and dirty tiles are
    // passed over until the run begins; after that, whatever cannot be lifted or is of another
    // kind ends it.
    Places RunOf(const Places& box)
    {
        Places run;
        for (auto i = box.size(); i-- > 0;) {
            auto& cell = board.cells[box[i]];
            if (run.empty() && !cell.CanLift()) {
                // A covered or iced tile in front blocks the whole box: "AA1A" gives nothing,
                // while "AA!B" gives the two A behind the dirty B.
                if (cell.feat != 0)
                    return {};
                continue;
            }
            if (!cell.CanLift() || (!run.empty() && cell.kind != board.cells[run[0]].kind))
                break;
            run.push_back(box[i]);
        }
        return run;
    }

    // Hands out the innermost slots for the first cells of the run. A tile of one cell goes
    // straight to its slot. The outer cell of a longer tile comes first on this walk, so it is
    // held until its root turns up.
    Plan Fill(const Places& run, const Places& slots, int room)
    {
        Plan plan;
        Places held;
        for (int k = 0; k < room; ++k) {
            bool isSecondCell = board.cells[run[k]].parent != Place();
            if (!isSecondCell && held.empty()) {
                plan.moves.emplace_back(run[k], slots[room - 1 - k]);
                continue;
            }
            held.push_back(run[k]);
            if (isSecondCell)
                continue;
            // The root takes the deepest slot of the tile and the held cells follow outward. With
            // room 3 and root k = 1, the root goes to slot 1 and its second cell to slot 2.
            for (int slot = room - 1 - k; !held.empty(); ++slot) {
                plan.moves.emplace_back(held.back(), slots[slot]);
                held.pop_back();
            }
        }
        // What is still held had no room for its root. Its slots are given up and the moved tiles
        // go deeper: with one cell held, tiles in slots 1 and 2 end in 0 and 1.
        for (auto i = held.size(); i-- > 0;) {
            auto slot = slots[i];
            for (auto& [from, to] : plan.moves)
                std::swap(to, slot);
        }
        plan.staying = held;
        plan.staying.insert(plan.staying.end(), run.begin() + room, run.end());
        return plan;
    }

    bool IsTorn(const Plan& plan, const Places& box)
    {
        std::map<Place, int> landing;
        for (auto [from, to] : plan.moves)
            landing[from] = static_cast<int>(std::ranges::find(box, to) - box.begin());
        // The second cell has to land right behind its root. In ".#." the free slots are places 0
        // and 2, and 0 is not 2 - 1, so the tile would be torn by the locked slot between them.
        for (auto [from, place] : landing)
            if (auto root = from + board.cells[from].parent;
                root != from && landing.contains(root) && landing[root] != place - 1)
                return true;
        return false;
    }

    // Returns the number behind the game's verdict. It is won when no live tile is left; otherwise
    // each pair of open boxes is tried with PlanMove.
    int FindVerdict()
    {
        bool isWon = true, hasIce = false;
        for (auto& [at, cell] : board.cells) {
            isWon &= !cell.IsTile() || !cell.live;
            hasIce |= cell.feat == Frozen;
        }
        if (isWon)
            return 6;

        auto full = FindFullSets();
        std::vector<const Places*> boxes;
        for (std::size_t i = 0; i < board.boxes.size(); ++i) {
            auto& box = board.boxes[i].second;
            bool isPacked = board.cells[box[0]].IsTile() && !board.cells[box[0]].live;
            if (!isPacked && std::ranges::find(full, i) == full.end())
                boxes.push_back(&box);
        }
        auto tilesOf = [&](const Places& box) {
            return std::ranges::count_if(box, [&](Place at) { return board.cells[at].IsTile(); });
        };
        bool canMove = false, canMoveAll = false, canHelp = false, hasTip = false;
        for (auto from : boxes) {
            for (auto to : boxes)
                if (auto plan = PlanMove(*from, *to)) {
                    canMove = true;
                    canMoveAll |= plan->staying.empty();
                    // Carrying all tiles of a box into one without tiles changes nothing for the
                    // ice, so such a move does not count as help.
                    bool isPointless = tilesOf(*from) == std::ssize(RunOf(*from)) && tilesOf(*to) == 0;
                    canHelp |= plan->staying.empty() && !isPointless;
                }
            auto i = from->size();
            while (i > 0 && board.cells[(*from)[i - 1]].IsVacant())
                --i;
            // A feature on the outermost thing blocks the box. If something behind it is free of
            // features, as A is in "A1B", the verdict can carry the tip.
            if (i > 0 && board.cells[(*from)[i - 1]].feat != 0)
                for (; i > 0; --i)
                    hasTip |= board.cells[(*from)[i - 1]].feat == 0;
        }
        // The first match wins: 2 if nothing moves, 3 if no run moves whole, 0 if there is no ice
        // or a move helps against it, and then 5 or 4, with or without the tip.
        return !canMove ? 2 : !canMoveAll ? 3 : !hasIce || canHelp ? 0 : hasTip ? 5 : 4;
    }

    void Judge() { Announce("ContinueGameStep Updating", {{FindVerdict(), 0}}); }

    const LevelData& _level;
    std::vector<Record> _records;
    Done _done;
};

// Boxes that hang down from the top rows and boxes that lie in the bottom rows, with everything that a level may hold.
std::shared_ptr<LevelData> MakeRandomLevel(Utilities::Random& random)
{
    constexpr int Columns = 6, Rows = 6;
    auto level = std::make_shared<LevelData>();
    level->Columns = Columns;
    level->Rows = Rows;
    level->SkinsParams.resize(16, {SkinType::Cake01});
    level->LocalDropParams.emplace();
    level->GlobalDropParams.emplace();
    level->InitialValues.emplace().Cells.assign(Columns, std::vector<CellData>(Rows, {.CellType = CellType::Void}));
    auto cellAt = [&](Coord at) -> CellData& { return level->InitialValues->Cells[at.X][at.Y]; };

    std::vector<std::vector<Coord>> boxes;
    for (int x = 0; x < Columns; ++x) {
        boxes.emplace_back();
        // At most four cells, so a column reaches down to y = 2 and stays clear of the two boxes
        // in rows 0 and 1.
        for (int i = 0, length = random.Next(1, 5); i < length; ++i)
            boxes.back().push_back({x, Rows - 1 - i});
    }
    for (int y = 0; y < 2; ++y) {
        boxes.emplace_back();
        for (int x = 0, length = random.Next(2, 5); x < length; ++x)
            boxes.back().push_back({x, y});
    }

    // Mostly as many tiles of a kind as one box holds, so that there is something to complete.
    std::vector<CellType> tiles;
    int kinds = random.Next(2, 6);
    bool hasPairs = random.Next(4) == 0;
    // The kinds, five at most, are sized after the first columns. One time in eight a kind gets a
    // tile more than its column holds.
    for (int kind = 0; kind < kinds; ++kind)
        for (auto i = boxes[kind].size() + (random.Next(8) == 0); i > 0; --i)
            tiles.push_back(static_cast<CellType>(11 + kind));
    for (std::size_t i = 0; i < tiles.size(); ++i)
        std::swap(tiles[i], tiles[random.Next(static_cast<int>(tiles.size()))]);
    for (int kind = 0; kind < kinds; ++kind)
        level->GlobalDropParams->push_back({static_cast<CellType>(11 + kind), 1});

    for (auto& box : boxes) {
        // Tiles fill a box from the closed end up to here; the rest stays slots, of which about
        // one in six is locked.
        std::size_t filled = random.Next(static_cast<int>(box.size()) + 1);
        for (std::size_t i = 0; i < box.size(); ++i) {
            auto& cell = cellAt(box[i]);
            cell = {.CellType = random.Next(6) ? CellType::Empty : CellType::AdditionalBox};
            cell.BoxCell = {static_cast<std::int16_t>(box[0].X - box[i].X),
                            static_cast<std::int16_t>(box[0].Y - box[i].Y)};
            // An oven needs a second cell to bake into, hence the size. It gets 0 to 2 bakes and,
            // half the time, a queue of its own.
            if (i == 0 && box.size() > 1 && random.Next(8) == 0) {
                cell.CellType = CellType::Oven;
                cell.CellDurability = static_cast<std::uint16_t>(random.Next(3));
                cell.CellDirection = box[0].X == box[1].X ? CellDirection::Bottom : CellDirection::Right;
                if (random.Next(2))
                    (*level->LocalDropParams)[box[0]] = {CellType::Type1, CellType::Type2};
                continue;
            }
            if (i >= filled || tiles.empty())
                continue;
            cell.CellDurability = 1;
            cell.IsDirty = random.Next(40) == 0;
            auto cover = random.Next(12);
            if (cover < 3) {
                cell.FeatType = cover == 0 ? FeatType::SecretItem : FeatType::Ice;
                cell.FeatDurability = static_cast<std::uint16_t>(random.Next(1, 4));
            }
            auto& before = cellAt(box[i > 0 ? i - 1 : 0]);
            // Joins this cell to the one before, but only if that is a root itself, so a tile has
            // two cells at most. The copy shares feature and dirty mark and takes nothing from the
            // pile.
            if (hasPairs && i > 0 && before.IsTile() && before.ParentCell == CellOffset() && random.Next(3)) {
                cell.CellType = before.CellType;
                cell.FeatType = before.FeatType;
                cell.FeatDurability = before.FeatDurability;
                cell.IsDirty = before.IsDirty;
                cell.ParentCell = {static_cast<std::int16_t>(box[i - 1].X - box[i].X),
                                   static_cast<std::int16_t>(box[i - 1].Y - box[i].Y)};
            } else {
                cell.CellType = random.Next(15) ? tiles.back() : CellType::AnyCell;
                tiles.pop_back();
            }
        }
    }
    if (random.Next(10) == 0)
        level->InitialValues->Cells.back().pop_back(); // a place that the level forgot
    return level;
}

} // namespace

TEST(SecondOpinion, AgreesOnEveryStepOfRandomGames)
{
    std::map<std::string, int> seen;
    for (std::uint64_t seed = 1; seed <= 120; ++seed) {
        // Builds the level and picks the actions. Both games have sequences of their own from the
        // same seed, so the choices here do not disturb their draws.
        Utilities::Random random(seed);
        auto level = MakeRandomLevel(random);
        MergesGame game(seed);
        SlowGame slow(*level, seed);
        game.Initialize(level);
        History history(game);
        std::vector<std::pair<StatePtr, StepPtr>> steps;
        game.OnGameChanged.Subscribe([&](auto, auto& state, auto& step) { steps.emplace_back(state, step); });

        game.InitializeGame(true, true);
        slow.Start();
        std::string line = "the start";
        for (int turn = 0; turn < 25; ++turn) {
            ASSERT_EQ(history.announced.size(), slow.announced.size()) << "seed " << seed << ", " << line;
            // A turn begins by comparing what the action before it announced. The sizes were
            // checked first, so the index fits both lists.
            for (std::size_t i = 0; i < steps.size(); ++i) {
                auto& expected = slow.announced[i];
                // What looks lost at first sight goes on unless the solver knows that no way is left.
                if (expected.name.starts_with("Continue") && expected.report[0].first > 2 &&
                    expected.report[0].first < 6 && WinSearch::Foresee(game) != WinSearch::Answer::Hopeless)
                    expected.report[0].first = 0;
                auto where = "seed " + std::to_string(seed) + ", " + line + ", " + expected.name;
                ASSERT_EQ(history.announced[i], expected.name) << where;
                ASSERT_EQ(ReportOf(*steps[i].second), expected.report) << where;
                ASSERT_TRUE(Tell(*steps[i].first) == expected.board) << where << "\n"
                                                                     << steps[i].first->ToDiagnosticString();
                ++seen[expected.name +
                       (expected.name.starts_with("Continue") ? std::to_string(expected.report[0].first) : "")];
            }
            // Draws from copies, which leaves both sequences where they are. Equal numbers show
            // that the two games have used up the same draws, even if the boards do not tell yet.
            ASSERT_EQ(Utilities::Random(game.Sequence).Next(), Utilities::Random(slow.random).Next()) << line;
            steps.clear();
            history.announced.clear();
            slow.announced.clear();

            auto& boxes = slow.board.boxes;
            // Points into the slow game's board, so a choice holds only until that game plays. Up
            // to 20 more pairs are tried to find one that allows a move.
            auto pick = [&] { return &boxes[random.Next(static_cast<int>(boxes.size()))].second; };
            auto source = pick(), target = pick();
            for (int i = 0; i < 20 && !slow.PlanMove(*source, *target); ++i)
                source = pick(), target = pick();
            auto &from = *source, &to = *target;
            auto coord = [](Place at) { return Coord{at.first, at.second}; };
            // 0 to 2 ask for a rare action, the rest for a move. If the rare one is not possible
            // here, a move of the same pair is tried; if that fails too, the turn passes with
            // nothing announced.
            auto choice = random.Next(12);
            if (choice == 0 && slow.CanUndo()) {
                line = "an undo";
                if (random.Next(2))
                    history.SaveAndRead();
                EXPECT_TRUE(history.Undo());
                slow.Undo();
            } else if (choice == 1 && slow.board.cells[to.back()].kind == Locked) {
                line = "a bought slot";
                game.IncreaseBox(coord(to.back()));
                slow.Open(to.back());
            } else if (choice == 2 && &from != &to && slow.board.cells[from[0]].IsTile() &&
                       slow.board.cells[from[0]].live && slow.board.cells[to.back()].kind == Free) {
                // The deepest tile goes, and everything above it slides into the gap.
                line = "a shift";
                Ways slides;
                std::vector<Gameplay::Move> shifted;
                for (std::size_t i = 1; i < from.size() && slow.board.cells[from[i]].IsTile(); ++i) {
                    slides.emplace_back(from[i], from[i - 1]);
                    shifted.push_back({coord(from[i]), coord(from[i - 1])});
                }
                std::vector<Gameplay::Move> moved{{coord(from[0]), coord(to.back())}};
                game.ShiftCell(moved, {}, shifted, true);
                slow.Shift({from[0], to.back()}, slides);
            } else if (auto plan = slow.PlanMove(from, to); plan && slow.board.cells[from.back()].live) {
                // PlanMove does not look at whether a box is packed, which is why the outermost
                // cell had to be live to get here.
                line = "a move";
                std::vector<Gameplay::Move> moved;
                std::vector<Coord> reverted;
                for (auto [a, b] : plan->moves)
                    moved.push_back({coord(a), coord(b)});
                for (auto at : plan->staying)
                    reverted.push_back(coord(at));
                // Has to come before the real move, as it starts from the current state. Its
                // result must equal the board after the first step that the move announces.
                auto trial = LevelCheckMoveCellsStep::CalculateStep(game.State(), moved);
                game.MoveCells(moved, reverted, true);
                ASSERT_EQ(*trial->Final, *steps.front().first) << "seed " << seed << ", a trial";
                slow.Move(plan->moves, plan->staying);
            }
        }
    }
    // Every kind of step and verdict has been met, or the boards are too tame.
    EXPECT_EQ(seen.size(), 18U) << testing::PrintToString(seen);
}

} // namespace Corvanne::Gameplay
