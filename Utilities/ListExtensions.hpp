// Small helpers for lists. Whatever draws random numbers does so in a fixed number of draws, so that a seed repeats.
#pragma once

#include "Utilities/Random.hpp"

#include <algorithm>
#include <optional>
#include <set>
#include <utility>
#include <vector>

namespace Corvanne::Utilities {

// The place of the first element that the test accepts, or -1.
template <class Range, class Test>
int FindIndex(const Range& range, Test test)
{
    int i = 0;
    for (auto& element : range) {
        if (test(element))
            return i;
        ++i;
    }
    return -1;
}

template <class Range, class T>
int IndexOf(const Range& range, const T& item)
{
    return FindIndex(range, [&](auto& element) { return element == item; });
}

// The element at an index, or the default value beyond the end.
template <class T>
T Get(const std::vector<T>& list, std::size_t index, T defaultValue = {})
{
    return index < list.size() ? list[index] : defaultValue;
}

// Puts a value at an index; a list that is too short is filled up with what `makePadding` makes.
template <class T, class Make>
void Set(std::vector<T>& list, std::size_t index, T value, Make makePadding)
{
    while (list.size() < index)
        list.push_back(makePadding());
    if (index == list.size())
        list.push_back(std::move(value));
    else
        list[index] = std::move(value);
}
template <class T>
void Set(std::vector<T>& list, std::size_t index, T value)
{
    Set(list, index, std::move(value), [] { return T(); });
}

// Makes a list as long as asked for; a count below 1 empties it.
template <class T>
void SetSize(std::vector<T>& list, int count, const T& defaultValue = {})
{
    list.resize(static_cast<std::size_t>(std::max(count, 0)), defaultValue);
}

// Takes an element out and puts it back in where it then has the new index.
template <class T>
void Move(std::vector<T>& list, std::size_t oldIndex, std::size_t newIndex)
{
    auto element = std::move(list.at(oldIndex));
    list.erase(list.begin() + static_cast<std::ptrdiff_t>(oldIndex));
    list.insert(list.begin() + static_cast<std::ptrdiff_t>(newIndex), std::move(element));
}

template <class T>
std::vector<T>& SwapElements(std::vector<T>& list, std::size_t a, std::size_t b)
{
    std::swap(list.at(a), list.at(b));
    return list;
}

// A place drawn at random; -1, and no draw, from an empty list.
template <class Range>
int GetRandomIndex(const Range& range, Random& random)
{
    auto count = static_cast<int>(std::ranges::distance(range));
    return count == 0 ? -1 : random.Next(count);
}

// One element drawn at random; nothing, and no draw, from an empty list.
template <class T>
std::optional<T> GetRandom(const std::vector<T>& list, Random& random)
{
    if (list.empty())
        return std::nullopt;
    return list[static_cast<std::size_t>(random.Next(static_cast<int>(list.size())))];
}

// Every order is equally likely, the present one included.
template <class List>
void Shuffle(List& list, Random& random)
{
    for (auto n = list.size(); n > 1; --n)
        std::swap(list[static_cast<std::size_t>(random.Next(static_cast<int>(n)))], list[n - 1]);
}

// A shuffled copy in which no element keeps its place (but a single one has no other).
template <class T>
std::vector<T> Deranged(std::vector<T> list, Random& random)
{
    for (std::size_t i = 0; i + 1 < list.size(); ++i)
        std::swap(list[i],
                  list[static_cast<std::size_t>(random.Next(static_cast<int>(i) + 1, static_cast<int>(list.size())))]);
    return list;
}
template <class T>
std::vector<T> Deranged(std::vector<T> list, Random&& random = Random::Fresh())
{
    return Deranged(std::move(list), random);
}

// Adds all items; answers how many those are, known ones included.
template <class T, class Range>
int AddRange(std::set<T>& set, const Range& items)
{
    set.insert(std::ranges::begin(items), std::ranges::end(items));
    return static_cast<int>(std::ranges::distance(items));
}
template <class T, class Range>
void RemoveRange(std::set<T>& set, const Range& items)
{
    for (auto& item : items)
        set.erase(item);
}

// A list of pairs as a small map that keeps its order. Of several pairs with the same key, the first counts.
template <class K, class V>
bool ContainsKey(const std::vector<std::pair<K, V>>& list, const K& key)
{
    return std::ranges::find(list, key, &std::pair<K, V>::first) != list.end();
}
template <class K, class V>
V Get(const std::vector<std::pair<K, V>>& list, const K& key, V defaultValue = {})
{
    auto found = std::ranges::find(list, key, &std::pair<K, V>::first);
    return found == list.end() ? defaultValue : found->second;
}
template <class K, class V>
void Set(std::vector<std::pair<K, V>>& list, const K& key, V value)
{
    auto found = std::ranges::find(list, key, &std::pair<K, V>::first);
    if (found == list.end())
        list.emplace_back(key, std::move(value));
    else
        found->second = std::move(value);
}
template <class K, class V>
bool Remove(std::vector<std::pair<K, V>>& list, const K& key)
{
    auto found = std::ranges::find(list, key, &std::pair<K, V>::first);
    if (found == list.end())
        return false;
    list.erase(found);
    return true;
}

} // namespace Corvanne::Utilities
