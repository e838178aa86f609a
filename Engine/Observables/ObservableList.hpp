#pragma once

#include "Engine/Observables/Property.hpp"

#include <algorithm>
#include <cstddef>
#include <vector>

namespace Corvanne {

// A list that tells its subscribers of every change. Like a property it has a fixed address and one owner.
template <class T>
class ObservableList {
public:
    using ValueType = T;

    ObservableList() = default;
    ObservableList(std::initializer_list<T> items) : _items(items), _count(static_cast<int>(items.size())) {}
    ObservableList(const ObservableList&) = delete;
    ObservableList& operator=(const ObservableList&) = delete;

    const std::vector<T>& Items() const { return _items; }
    const T& operator[](std::size_t index) const { return _items[index]; }
    const T& At(std::size_t index) const { return _items.at(index); }
    std::size_t Size() const { return _items.size(); }
    bool IsEmpty() const { return _items.empty(); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    bool Contains(const T& item) const { return std::ranges::find(_items, item) != _items.end(); }
    // -1 when it is not there.
    int IndexOf(const T& item) const
    {
        auto found = std::ranges::find(_items, item);
        return found == _items.end() ? -1 : static_cast<int>(found - _items.begin());
    }

    void Add(T item) { Insert(_items.size(), std::move(item)); }
    void Insert(std::size_t index, T item)
    {
        _items.insert(_items.begin() + static_cast<std::ptrdiff_t>(index), item);
        _added.Publish(static_cast<int>(index), item);
        Changed(true);
    }
    void Set(std::size_t index, T item)
    {
        _items.at(index) = item;
        _replaced.Publish(static_cast<int>(index), item);
        Changed(false);
    }
    bool Remove(const T& item)
    {
        auto index = IndexOf(item);
        if (index >= 0)
            RemoveAt(static_cast<std::size_t>(index));
        return index >= 0;
    }
    void RemoveAt(std::size_t index)
    {
        T item = std::move(_items.at(index));
        _items.erase(_items.begin() + static_cast<std::ptrdiff_t>(index));
        _removed.Publish(static_cast<int>(index), item);
        Changed(true);
    }
    // Moving doesn't change the contents: only OnMoved tells of it.
    void Move(std::size_t from, std::size_t to)
    {
        T item = std::move(_items.at(from));
        _items.erase(_items.begin() + static_cast<std::ptrdiff_t>(from));
        _items.insert(_items.begin() + static_cast<std::ptrdiff_t>(to), std::move(item));
        _moved.Publish(static_cast<int>(from), static_cast<int>(to));
    }
    void Clear() { Reset({}); }
    // Replaces everything at once.
    void Reset(std::vector<T> items)
    {
        _items = std::move(items);
        _reset.Publish();
        Changed(true);
    }

    // The number of items as a property of its own.
    const Property<int>& Count() const { return _count; }
    const Subject<int, const T&>& OnAdded() const { return _added; }
    const Subject<int, const T&>& OnRemoved() const { return _removed; }
    const Subject<int, const T&>& OnReplaced() const { return _replaced; }
    const Subject<int, int>& OnMoved() const { return _moved; }
    const Subject<>& OnReset() const { return _reset; }
    // After any of them but a move.
    const Subject<>& OnChanged() const { return _changed; }

private:
    void Changed(bool counts)
    {
        if (counts)
            _count = static_cast<int>(_items.size());
        _changed.Publish();
    }

    std::vector<T> _items;
    Property<int> _count;
    Subject<int, const T&> _added, _removed, _replaced;
    Subject<int, int> _moved;
    Subject<> _reset, _changed;
};

// Calls back for the items that are there, as if each had just been added, then for every later one. An item that the
// handler itself adds meanwhile comes once.
template <class T>
Subscription ObserveAddIncludingExisting(const ObservableList<T>& list,
                                         std::function<void(int index, const T& item)> handler)
{
    for (std::size_t i = 0; i < list.Size(); ++i) {
        T item = list[i];
        handler(static_cast<int>(i), item);
    }
    return list.OnAdded().Subscribe(std::move(handler));
}

} // namespace Corvanne
