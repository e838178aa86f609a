#pragma once

#include <functional>
#include <optional>
#include <stop_token>
#include <utility>
#include <vector>

namespace Corvanne {

// Something that is held until it is let go: a subscription, a counted lock, a running tween. Letting go happens once,
// by Dispose or by the end of this object, whichever comes first.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::function<void()> release) : _release(std::move(release)) {}
    Subscription(Subscription&& other) noexcept : _release(std::exchange(other._release, nullptr)) {}
    Subscription& operator=(Subscription&& other) noexcept
    {
        if (this != &other) {
            auto mine = std::exchange(_release, std::exchange(other._release, nullptr));
            if (mine)
                mine();
        }
        return *this;
    }
    ~Subscription() { Dispose(); }

    void Dispose()
    {
        if (auto release = std::exchange(_release, nullptr))
            release();
    }
    explicit operator bool() const { return _release != nullptr; }

private:
    std::function<void()> _release;
};

// A group of subscriptions that end together. Clear ends them and leaves the group usable; after Dispose whatever is
// added ends at once.
class Disposables {
public:
    Disposables() = default;
    Disposables(const Disposables&) = delete;
    ~Disposables() { Dispose(); }

    void Add(Subscription subscription)
    {
        if (!_disposed)
            _members.push_back(std::move(subscription));
    }
    void Add(std::function<void()> release) { Add(Subscription(std::move(release))); }
    Disposables& operator+=(Subscription subscription)
    {
        Add(std::move(subscription));
        return *this;
    }

    // Cancelled when the group is cleared or disposed. Until then every call gives the same token.
    std::stop_token Token()
    {
        if (!_cancellation) {
            _cancellation.emplace();
            if (_disposed)
                _cancellation->request_stop();
            else
                Add([source = *_cancellation]() mutable { source.request_stop(); });
        }
        return _cancellation->get_token();
    }

    // Ends the members in the order in which they came.
    void Clear()
    {
        if (!_disposed)
            _cancellation.reset();
        auto members = std::exchange(_members, {});
        for (auto& member : members)
            member.Dispose();
    }
    void Dispose()
    {
        _disposed = true;
        Clear();
    }
    bool IsDisposed() const { return _disposed; }
    std::size_t Count() const { return _members.size(); }

private:
    std::vector<Subscription> _members;
    std::optional<std::stop_source> _cancellation;
    bool _disposed = false;
};

} // namespace Corvanne
