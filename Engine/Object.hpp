#pragma once

#include <memory>

namespace Corvanne {

class Container;
class NeedBase;

// The base of everything that runs flows, is bound in a container or stands in a scene. Objects are always owned by
// shared pointers: a container owns what it creates, a node owns its components and children, and a running flow keeps
// its own object and the container that injected it alive until it ends. All other links are plain pointers.
class Object : public std::enable_shared_from_this<Object> {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() = default;

    // Called once the container has given this object what it needs.
    virtual void Construct() {}

    // What has to outlive this object's flows: the container that injected it.
    std::shared_ptr<void> Scope() const { return _scope.lock(); }
    void SetScope(std::weak_ptr<void> scope) { _scope = std::move(scope); }

private:
    friend class Container;
    friend class NeedBase;

    std::weak_ptr<void> _scope;
    NeedBase* _needs = nullptr; // a list through the members that say them
};

// The shared pointer to an object, typed as the caller knows it.
template <std::derived_from<Object> T>
std::shared_ptr<T> Share(T& object)
{
    return std::shared_ptr<T>(object.shared_from_this(), &object);
}

} // namespace Corvanne
