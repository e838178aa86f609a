#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Game/Board/BoardItem.hpp"
#include "Rules/State/Move.hpp"

#include <fmt/format.h>
#include <map>
#include <optional>
#include <span>
#include <unordered_map>
#include <vector>

namespace Corvanne::Pimbrel {

using Utilities::Coord;

// Which view stands at which coordinate, both ways. It makes the views and takes them away on behalf of whoever shows
// the steps of the game. A view that was destroyed elsewhere counts as none.
template <std::derived_from<BoardItem> T>
class ItemContainer : public Object {
public:
    // Raised while the view can be found here.
    const Subject<T&>& OnItemCreated() const { return _onItemCreated; }
    const Subject<T&>& OnItemRemoved() const { return _onItemRemoved; }

    // ---- Looking up; the operators throw if there is nothing
    T* TryGetValue(Coord coord) const
    {
        auto found = _coordToItem.find(coord);
        return found == _coordToItem.end() ? nullptr : found->second.Get();
    }
    std::optional<Coord> TryGetCoord(const T& item) const
    {
        auto found = _itemToCoord.find(&item);
        return found == _itemToCoord.end() || !item.IsAlive() ? std::nullopt : std::optional(found->second);
    }
    bool HasValue(Coord coord) const { return TryGetValue(coord) != nullptr; }
    T& operator[](Coord coord) const
    {
        if (auto item = TryGetValue(coord))
            return *item;
        Fail("find", coord, "doesn't exist");
    }
    Coord operator[](const T& item) const
    {
        if (auto coord = TryGetCoord(item))
            return *coord;
        throw std::out_of_range(item.Place() + " stands at no coordinate of the board");
    }
    // All views that have a coordinate, column by column.
    std::vector<T*> Items() const
    {
        std::vector<T*> items;
        for (auto& [coord, item] : _coordToItem)
            if (item)
                items.push_back(item);
        return items;
    }

    // ---- Changes
    // Shows a cell at a coordinate, in place of the view that was there. None if the cell has nothing to show.
    virtual T* Spawn(const MergesCell& cell, SkinType skin, Coord coord)
    {
        if (HasValue(coord))
            Remove(coord);
        auto& item = CreateItem(cell, coord);
        Enter(item, coord);
        item.Initialize(cell, skin);
        _onItemCreated(item);
        return &item;
    }
    // Ends when the view at that coordinate has shown its new cell.
    Task<> Update(Coord coord, MergesCell cell)
    {
        auto item = TryGetValue(coord);
        if (!item)
            Fail("update", coord, "doesn't exist");
        co_await item->UpdateCell(cell);
    }
    virtual void Remove(Coord coord)
    {
        auto item = TryGetValue(coord);
        if (!item)
            Fail("remove", coord, "doesn't exist");
        _onItemRemoved(*item);
        _itemToCoord.erase(item);
        _coordToItem.erase(coord);
        item->Return();
    }
    // Takes one view away, whatever stands at its old coordinate by now; nothing if it is gone.
    void Remove(const Handle<T>& item)
    {
        if (auto coord = item ? TryGetCoord(*item) : std::nullopt)
            Remove(*coord);
    }

    // The views stay on the screen but lose their coordinates, so that the next board can be built over them.
    void Freeze()
    {
        for (auto item : Items())
            _frozenItems.push_back(item);
        Forget();
    }
    void ClearFrozen()
    {
        for (auto& item : std::exchange(_frozenItems, {}))
            if (item)
                item->Return();
    }
    // Takes everything away, without an event for each.
    void Clear()
    {
        Freeze();
        ClearFrozen();
    }

    // ---- Other coordinates for the same views, which stay where they are on the screen
    void UpdateCell(Coord coord, T& item)
    {
        auto other = TryGetValue(coord);
        if (other == &item)
            return;
        if (other)
            throw std::invalid_argument(
                fmt::format("Can't update [{}:{}] because it already has cell", coord.X, coord.Y));
        if (auto old = TryGetCoord(item))
            _coordToItem.erase(*old);
        Enter(item, coord);
    }
    void Move(Coord from, Coord to)
    {
        auto item = TryGetValue(from);
        if (!item)
            Fail("move", from, "doesn't exist");
        if (HasValue(to))
            throw std::invalid_argument(
                fmt::format("Can't move cells. Reason: destination cell [{}:{}] are not empty", to.X, to.Y));
        UpdateCell(to, *item);
    }
    // All at once, so that the moves may form circles.
    void Shuffle(std::span<const Gameplay::Move> moves)
    {
        std::vector<std::pair<T*, Coord>> places;
        for (auto& move : moves)
            places.emplace_back(&(*this)[move.From], move.To);
        for (auto& move : moves)
            _coordToItem.erase(move.From);
        for (auto& [item, coord] : places)
            Enter(*item, coord);
    }

protected:
    // A view from its pool, placed at the coordinate and not yet initialized.
    virtual T& CreateItem(const MergesCell& cell, Coord coord) = 0;

private:
    Subject<T&> _onItemCreated, _onItemRemoved;

    void Enter(T& item, Coord coord)
    {
        _coordToItem[coord] = item;
        _itemToCoord[&item] = coord;
    }
    void Forget()
    {
        _coordToItem.clear();
        _itemToCoord.clear();
    }
    [[noreturn]] static void Fail(std::string_view action, Coord coord, std::string_view reason)
    {
        throw std::out_of_range(fmt::format("Can't {} cells. Reason: [{}:{}] {}", action, coord.X, coord.Y, reason));
    }

    std::map<Coord, Handle<T>> _coordToItem;
    std::unordered_map<const T*, Coord> _itemToCoord;
    std::vector<Handle<T>> _frozenItems;
};

} // namespace Corvanne::Pimbrel
