#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"

#include <functional>
#include <stop_token>

namespace Corvanne {

namespace Detail {

template <class T>
bool SameValue(const T& a, const T& b)
{
    if constexpr (std::is_floating_point_v<T>)
        return a == b || (a != a && b != b);
    else if constexpr (std::equality_comparable<T>)
        return a == b;
    else
        return false;
}

} // namespace Detail

// A value that tells its subscribers when it changes. A new subscriber gets the present value inside Subscribe, then
// every assignment of a different one. It has a fixed address and one owner; others hold a reference.
template <class T>
class Property {
public:
    using ValueType = T;

    Property() : _value() {}
    explicit Property(T value) : _value(std::move(value)) {}
    Property(const Property&) = delete;
    Property& operator=(const Property&) = delete;

    const T& Value() const { return _value; }
    operator const T&() const { return _value; }
    const T& operator*() const { return _value; }
    const T* operator->() const { return &_value; }

    void Set(T value)
    {
        if (Detail::SameValue(_value, value))
            return;
        _value = std::move(value);
        Notify();
    }
    Property& operator=(T value)
    {
        Set(std::move(value));
        return *this;
    }
    // Assigns and tells the subscribers even if the value is the same.
    void SetAndNotify(T value)
    {
        _value = std::move(value);
        Notify();
    }
    // Assigns without telling anyone.
    void SetSilently(T value) { _value = std::move(value); }
    // Tells the subscribers the present value again.
    void Notify()
    {
        T value = _value; // a handler may assign
        _changed.Publish(value);
    }

    Subscription Subscribe(std::function<void(const T&)> handler) const
    {
        auto subscription = _changed.Subscribe(handler);
        T value = _value;
        handler(value);
        return subscription;
    }
    // Without the present value.
    Subscription SubscribeChanges(std::function<void(const T&)> handler) const
    {
        return _changed.Subscribe(std::move(handler));
    }

private:
    T _value;
    Subject<const T&> _changed;
};

} // namespace Corvanne
