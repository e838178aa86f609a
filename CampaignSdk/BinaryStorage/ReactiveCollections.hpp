// The collections of a BinaryStorage. They tell of every change once it is made, so that the storage can write it.
#pragma once

#include "Engine/Math/Vector.hpp"
#include "Engine/Observables/Property.hpp"

#include <algorithm>
#include <cmath>
#include <concepts>
#include <map>
#include <set>
#include <stdexcept>
#include <string_view>
#include <vector>

namespace Corvanne::Orbisk {

// Orders whatever can be stored. Unlike in arithmetic, what isn't a number equals itself.
struct StoredOrder {
    // Every floating point comparison ends up here, the parts of vectors included. The result must
    // be a strict weak ordering, because std::set, std::map and std::ranges::includes rely on one.
    template <class T>
    bool operator()(const T& a, const T& b) const
    {
        // NaN sorts before every number and is equivalent to itself. With a plain < it would be
        // equivalent to both 1 and 2 although 1 < 2, and a set or map holding it could no longer
        // find its items.
        if constexpr (std::floating_point<T>)
            return a < b || (std::isnan(a) && !std::isnan(b));
        else
            return a < b;
    }
    bool operator()(Vector3 a, Vector3 b) const
    {
        // The first part that differs in either direction decides, so (1, 5, 0) comes before (2,
        // 0, 0), and (1, 5, 0) after (1, 4, 9).
        for (auto part : {&Vector3::x, &Vector3::y, &Vector3::z})
            if ((*this)(a.*part, b.*part) || (*this)(b.*part, a.*part))
                return (*this)(a.*part, b.*part);
        return false;
    }
    bool operator()(Vector2 a, Vector2 b) const { return (*this)(Vector3(a), Vector3(b)); }
};

// Derived collections change their contents first and publish second, so a subscriber that looks
// at the collection finds the new state.
class IReactiveCollection {
public:
    const Subject<>& OnChanged() const { return _changed; }

protected:
    // Protected and not virtual, so nobody can delete a collection through this base; owners must
    // hold the concrete type.
    ~IReactiveCollection() = default;
    void SetDirty() { _changed.Publish(); }
    // Answers whether anything has changed.
    bool SetDirtyIf(bool hasChanged)
    {
        if (hasChanged)
            SetDirty();
        return hasChanged;
    }

private:
    Subject<> _changed;
};

// Items are handed out for reading only. A change has to go through a method that publishes, or it
// would go unnoticed.
template <class T>
class ReactiveList final : public IReactiveCollection {
public:
    static constexpr std::string_view TypeName = "ReactiveList`1";
    using Reference = typename std::vector<T>::const_reference;

    // Throws std::out_of_range for a bad index. For bool the Reference is a plain value, since
    // std::vector<bool> packs its bits and has no bool to refer to.
    Reference operator[](std::size_t index) const { return _list.at(index); }
    // Publishes even if the new value equals the old one. A bad index throws in at(), before
    // anything is changed or published.
    void Set(std::size_t index, T value) { _list.at(index) = std::move(value), SetDirty(); }
    // -1 for what isn't there.
    int IndexOf(const T& item) const
    {
        auto found =
            std::ranges::find_if(_list, [&](const T& own) { return ::Corvanne::Detail::SameValue(own, item); });
        return found == _list.end() ? -1 : static_cast<int>(found - _list.begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    std::size_t Count() const { return _list.size(); }
    void Add(T item) { _list.push_back(std::move(item)), SetDirty(); }
    // Before the item at the index, or at the end.
    void Insert(std::size_t index, T item)
    {
        // One place more than there are items, as the end is allowed too: a list of 3 takes the
        // indexes 0 to 3, while RemoveAt takes 0 to 2.
        _list.insert(Place(index, _list.size() + 1), std::move(item)), SetDirty();
    }
    void RemoveAt(std::size_t index) { _list.erase(Place(index, _list.size())), SetDirty(); }
    // The first of them.
    bool Remove(const T& item)
    {
        auto index = IndexOf(item);
        // RemoveAt publishes, so nothing more is published here; an item that isn't found leaves
        // the list silent.
        if (index >= 0)
            RemoveAt(static_cast<std::size_t>(index));
        return index >= 0;
    }
    void Clear()
    {
        // Counted before clearing, because emptying an empty list is no change.
        auto count = _list.size();
        _list.clear();
        SetDirtyIf(count > 0);
    }
    auto begin() const { return _list.begin(); }
    auto end() const { return _list.end(); }

private:
    // Turns an index into an iterator, where places is the number of indexes allowed. The check
    // comes first, since forming an iterator beyond the end is undefined behaviour.
    auto Place(std::size_t index, std::size_t places)
    {
        if (index >= places)
            throw std::out_of_range("A list has no place " + std::to_string(index));
        return _list.begin() + static_cast<std::ptrdiff_t>(index);
    }
    std::vector<T> _list;
};

// Sorted by StoredOrder, not hashed: iteration follows that order and not the order of adding, and
// the comparisons below depend on it.
template <class T>
class ReactiveHashSet final : public IReactiveCollection {
public:
    static constexpr std::string_view TypeName = "ReactiveHashSet`1";
    using Set = std::set<T, StoredOrder>;

    std::size_t Count() const { return _set.size(); }
    bool Contains(const T& item) const { return _set.contains(item); }
    // Second is false for an item that is there already, and then nothing is published.
    bool Add(const T& item) { return SetDirtyIf(_set.insert(item).second); }
    bool Remove(const T& item) { return SetDirtyIf(_set.erase(item) > 0); }
    // Nothing is in the empty set, so every item leaves; the change is published only if there was
    // one.
    void Clear() { IntersectWith({}); }

    // Each of these tells of a change at most once.
    void UnionWith(const Set& other)
    {
        auto count = _set.size();
        _set.insert(other.begin(), other.end());
        // Inserting can only make the set grow, so an equal size means that nothing was new.
        SetDirtyIf(_set.size() != count);
    }
    void ExceptWith(const Set& other)
    {
        SetDirtyIf(std::erase_if(_set, [&](auto& item) { return other.contains(item); }) > 0);
    }
    void IntersectWith(const Set& other)
    {
        SetDirtyIf(std::erase_if(_set, [&](auto& item) { return !other.contains(item); }) > 0);
    }
    // What is in both sets leaves, the rest of the other joins.
    void SymmetricExceptWith(const Set& other)
    {
        // {1, 2} with {2, 3} becomes {1, 3}: 2 is erased, 3 can't be erased and is inserted.
        for (auto& item : other)
            if (!_set.erase(item))
                _set.insert(item);
        // Each item of the other set is unique and either leaves or joins, so any item at all
        // means a change.
        SetDirtyIf(!other.empty());
    }

    // Walks both sets once side by side, which works only because both are sorted by the same
    // StoredOrder that is passed here.
    bool IsSubsetOf(const Set& other) const { return std::ranges::includes(other, _set, StoredOrder()); }
    bool IsSupersetOf(const Set& other) const { return std::ranges::includes(_set, other, StoredOrder()); }
    bool IsProperSubsetOf(const Set& other) const { return _set.size() < other.size() && IsSubsetOf(other); }
    bool IsProperSupersetOf(const Set& other) const { return _set.size() > other.size() && IsSupersetOf(other); }
    // A subset of the same size leaves no room for a difference.
    bool SetEquals(const Set& other) const { return _set.size() == other.size() && IsSubsetOf(other); }
    bool Overlaps(const Set& other) const
    {
        return std::ranges::any_of(other, [this](auto& item) { return Contains(item); });
    }
    auto begin() const { return _set.begin(); }
    auto end() const { return _set.end(); }

private:
    Set _set;
};

// Keys are sorted and matched by StoredOrder, so even a NaN key can be found again. Values are
// handed out for reading only, as in the list.
template <class TKey, class TValue>
class ReactiveDictionary final : public IReactiveCollection {
public:
    static constexpr std::string_view TypeName = "ReactiveDictionary`2";
    using Pair = std::pair<const TKey, TValue>;

    // Throws std::out_of_range for a missing key.
    const TValue& operator[](const TKey& key) const { return _dictionary.at(key); }
    // Null for a missing key.
    const TValue* Find(const TKey& key) const
    {
        auto found = _dictionary.find(key);
        // A std::map doesn't move its entries, so the pointer holds until the key is removed or
        // the dictionary cleared or destroyed. Set on the same key changes the value behind it.
        return found == _dictionary.end() ? nullptr : &found->second;
    }
    bool ContainsKey(const TKey& key) const { return _dictionary.contains(key); }
    std::size_t Count() const { return _dictionary.size(); }
    // Adds or overwrites, and publishes even if the value stays the same.
    void Set(const TKey& key, TValue value) { _dictionary.insert_or_assign(key, std::move(value)), SetDirty(); }
    // Throws std::invalid_argument for a key that is there already.
    void Add(const Pair& pair)
    {
        // The insertion leaves an existing entry untouched, so when this throws, nothing has
        // changed and nothing was published.
        if (!SetDirtyIf(_dictionary.insert(pair).second))
            throw std::invalid_argument("A dictionary has this key already");
    }
    void Add(const TKey& key, TValue value) { Add({key, std::move(value)}); }
    bool Remove(const TKey& key) { return SetDirtyIf(_dictionary.erase(key) > 0); }
    // Both of these mean the key with this very value.
    bool Contains(const Pair& pair) const
    {
        auto value = Find(pair.first);
        return value && ::Corvanne::Detail::SameValue(*value, pair.second);
    }
    // The key is removed only after its value has matched; the other Remove then publishes.
    bool Remove(const Pair& pair) { return Contains(pair) && Remove(pair.first); }
    void Clear() { _dictionary.clear(), SetDirty(); }
    auto begin() const { return _dictionary.begin(); }
    auto end() const { return _dictionary.end(); }

private:
    std::map<TKey, TValue, StoredOrder> _dictionary;
};

} // namespace Corvanne::Orbisk
