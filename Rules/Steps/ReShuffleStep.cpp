#include "Rules/Steps/ReShuffleStep.hpp"

#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/Steps/CheckLevelState.hpp"
#include "Rules/Steps/CompleteBoxStep.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Utilities/Direction.hpp"
#include "Utilities/ListExtensions.hpp"

#include <map>

namespace Corvanne::Gameplay {

namespace {

// A tile that is dealt anew: one cell, or the two cells of a two-cell tile, the upper one first.
struct ShuffledObject {
    Coord root;
    std::vector<Coord> from;
    std::vector<Coord> to;
    bool isFree = true; // no part is covered, frozen or packed

    bool IsVertical() const { return from.size() == 2 && from[0].X == from[1].X; }
};

std::vector<ShuffledObject> CollectObjects(const MergesState& state)
{
    std::vector<ShuffledObject> objects;
    for (auto at : state.GetTileCoords()) {
        auto& cell = state[at];
        auto root = at + cell.ParentCell;
        auto object = std::ranges::find(objects, root, &ShuffledObject::root);
        if (object == objects.end())
            object = objects.insert(object, {root, {}, {}, true});
        object->from.push_back(at);
        object->isFree &= cell.IsActive && !cell.HasFeat();
    }
    std::erase_if(objects, [](auto& object) {
        bool isWhole = std::ranges::find(object.from, object.root) != object.from.end() && object.from.size() <= 2;
        return !object.isFree || !isWhole;
    });
    for (auto& object : objects)
        std::ranges::sort(object.from, {}, [](Coord at) { return std::pair(-at.Y, at.X); });
    return objects;
}

// A dealt board that is won as soon as its boxes are packed has no move left, and needs none.
bool CanGoOn(const StatePtr& state)
{
    auto packed = CompleteBoxStep::CalculateStep(state, false)->Final;
    return ContinueGameStep::CalculateStep(packed, false)->GameState == ContinueGameState::Win ||
           (!CheckLevelState::HasNoMoves(*state) && !CheckLevelState::HasLoop(*state));
}

// One attempt to give every tile a new place.
class Deal {
public:
    Deal(const MergesState& state, std::vector<ShuffledObject>& objects, Utilities::Random& random)
        : _state(state), _random(random)
    {
        for (auto& object : objects) {
            object.to.clear();
            (object.from.size() > 1 ? _pairs : _singles).push_back(&object);
            _free.insert(_free.end(), object.from.begin(), object.from.end());
        }
        _free = Utilities::Deranged(std::move(_free), random);
        Utilities::Shuffle(_pairs, random);
        Utilities::Shuffle(_singles, random);

        for (auto pair : _pairs)
            TakePlaceOfTwo(*pair);
        for (bool isVertical : {true, false})
            SwapAmongEachOther(isVertical);
        for (auto single : _singles)
            TakePlaceOfOther(*single);
        for (auto single : _singles)
            if (single->to.empty())
                Take(*single, {_free.front()});
    }

private:
    bool IsFree(Coord at) const { return std::ranges::find(_free, at) != _free.end(); }

    void Take(ShuffledObject& object, std::vector<Coord> places)
    {
        for (auto at : places)
            _free.erase(std::ranges::find(_free, at));
        object.to = std::move(places);
    }

    // A two-cell tile goes where two single tiles lie one above the other in one box.
    void TakePlaceOfTwo(ShuffledObject& pair)
    {
        for (auto lower : pair.IsVertical() ? _singles : std::vector<ShuffledObject*>()) {
            auto above = lower->root + Coord{0, 1};
            bool isSingle = std::ranges::find(_singles, above, &ShuffledObject::root) != _singles.end();
            if (isSingle && IsFree(lower->root) && IsFree(above) && &_state.BoxOf(lower->root) == &_state.BoxOf(above))
                return Take(pair, {above, lower->root});
        }
    }

    // Those that found no such place change places with each other, unless they lie differently.
    void SwapAmongEachOther(bool isVertical)
    {
        std::vector<ShuffledObject*> left;
        std::ranges::copy_if(_pairs, std::back_inserter(left),
                             [&](auto pair) { return pair->to.empty() && pair->IsVertical() == isVertical; });
        auto others = Utilities::Deranged(left, _random);
        for (std::size_t i = 0; i < left.size(); ++i)
            Take(*left[i], others[i]->from);
    }

    void TakePlaceOfOther(ShuffledObject& single)
    {
        // In the free places' own order: going through the tiles would only ever swap them in pairs.
        for (auto at : _free)
            if (at != single.root && std::ranges::find(_singles, at, &ShuffledObject::root) != _singles.end())
                return Take(single, {at});
    }

    const MergesState& _state;
    Utilities::Random& _random;
    std::vector<ShuffledObject*> _pairs, _singles;
    std::vector<Coord> _free;
};

// Brings a tile to some neighbouring cells, and the tiles that were dealt there to its own place, unless one of them
// would be torn.
void Bring(ShuffledObject& tile, std::vector<Coord> cells, std::vector<ShuffledObject>& objects)
{
    std::vector<ShuffledObject*> there;
    std::size_t parts = 0;
    for (auto& object : objects)
        if (std::ranges::find_first_of(object.to, cells) != object.to.end()) {
            there.push_back(&object);
            parts += object.to.size();
        }
    if (parts != cells.size())
        return;
    for (std::size_t i = 0; i < there.size() && there.size() > 1; ++i)
        there[i]->to = {tile.to[i]};
    if (there.size() == 1)
        there.front()->to = tile.to;
    tile.to = std::move(cells);
}

// Changes a deal so that some kinds lie in a box each, as far as it has tiles.
void Gather(int kinds, const MergesState& state, std::vector<ShuffledObject>& objects)
{
    std::map<CellType, std::vector<ShuffledObject*>> tilesOf;
    for (auto& object : objects)
        tilesOf[state[object.root].CellType].push_back(&object);
    std::vector<std::pair<const Box*, std::vector<Coord>>> boxes; // with the cells that were dealt
    for (auto& box : state.Boxes()) {
        auto& dealt = boxes.emplace_back(&box, std::vector<Coord>()).second;
        for (auto at : box.Cells)
            if (std::ranges::any_of(objects, [&](auto& object) { return std::ranges::count(object.to, at) > 0; }))
                dealt.push_back(at);
    }
    std::ranges::sort(boxes, {}, [](auto& box) { return std::pair(-std::ssize(box.second), box.first); });

    for (auto& [box, dealt] : boxes) {
        auto fills = [&](auto& kind) {
            auto& tiles = kind.second;
            return tiles.size() * tiles.front()->from.size() == box->Cells.size();
        };
        auto kind = std::ranges::find_if(tilesOf, fills);
        if (kind == tilesOf.end())
            continue;
        if (kinds-- <= 0)
            return;
        auto next = dealt.begin();
        for (auto tile : kind->second) {
            auto size = static_cast<std::ptrdiff_t>(tile->from.size());
            if (dealt.end() - next < size)
                break;
            std::vector cells(next, next + size);
            if (size == 1 ||
                (Utilities::IsNeighbor(cells[0], cells[1]) && tile->IsVertical() == (cells[0].X == cells[1].X)))
                Bring(*tile, cells, objects);
            next += size;
        }
        tilesOf.erase(kind);
    }
}

} // namespace

std::shared_ptr<ReShuffleStep> ReShuffleStep::CalculateStep(StatePtr state, const LevelData& level, int gatheredKinds)
{
    auto step = std::make_shared<ReShuffleStep>(std::move(state));
    auto& initial = *step->Initial;
    auto objects = CollectObjects(initial);
    auto random = Utilities::Random::Fresh();
    for (int i = 0; i < Iterations; ++i) {
        Deal deal(initial, objects, random);
        Gather(gatheredKinds, initial, objects);
        auto& final = step->Change() = initial;
        for (auto& object : objects)
            for (std::size_t part = 0; part < object.from.size(); ++part) {
                auto from = object.from[part], to = object.to[part];
                final[to] = CellUtilities::ReplaceCell(initial[to], initial[from]);
                step->ShuffledCells.push_back(
                    {{from, to}, final[to], CellUtilities::GetSkinType(initial[from].CellType, level)});
            }
        if (CanGoOn(step->Final))
            return step;
        step->ShuffledCells.clear();
    }
    step->Final = step->Initial;
    return step;
}

} // namespace Corvanne::Gameplay
