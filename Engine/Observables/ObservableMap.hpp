#pragma once

#include "Engine/Observables/Property.hpp"

#include <map>

namespace Corvanne {

// A map that tells its subscribers of every key that comes, goes or gets another value. Values keep their address while
// they are in it, so they may be properties themselves; their own changes are theirs to tell.
template <class K, class V>
class ObservableMap {
public:
    ObservableMap() = default;
    ObservableMap(const ObservableMap&) = delete;
    ObservableMap& operator=(const ObservableMap&) = delete;

    std::size_t Size() const { return _items.size(); }
    bool IsEmpty() const { return _items.empty(); }
    bool Contains(const K& key) const { return _items.contains(key); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    // Null when the key is not there.
    V* Find(const K& key)
    {
        auto found = _items.find(key);
        return found == _items.end() ? nullptr : &found->second;
    }
    const V* Find(const K& key) const { return const_cast<ObservableMap*>(this)->Find(key); }

    // The value of the key, made from the arguments if it is new.
    template <class... Args>
    V& GetOrAdd(const K& key, Args&&... args)
    {
        auto [place, added] = _items.try_emplace(key, std::forward<Args>(args)...);
        auto& value = place->second;
        if (added)
            _added.Publish(key, value), Changed();
        return value;
    }
    // Adds the key or gives it another value.
    void Set(const K& key, V value)
    {
        auto [place, added] = _items.insert_or_assign(key, std::move(value));
        (added ? _added : _replaced).Publish(key, place->second);
        Changed();
    }
    bool Remove(const K& key)
    {
        auto node = _items.extract(key);
        if (!node)
            return false;
        _removed.Publish(node.key(), node.mapped());
        Changed();
        return true;
    }
    void Clear()
    {
        _items.clear();
        _reset.Publish();
        Changed();
    }

    const Property<int>& Count() const { return _count; }
    const Subject<const K&, V&>& OnAdded() const { return _added; }
    const Subject<const K&, V&>& OnRemoved() const { return _removed; }
    const Subject<const K&, V&>& OnReplaced() const { return _replaced; }
    const Subject<>& OnReset() const { return _reset; }
    // After any of them.
    const Subject<>& OnChanged() const { return _changed; }

private:
    void Changed()
    {
        _count = static_cast<int>(_items.size());
        _changed.Publish();
    }

    std::map<K, V> _items;
    Property<int> _count;
    Subject<const K&, V&> _added, _removed, _replaced;
    Subject<> _reset, _changed;
};

} // namespace Corvanne
