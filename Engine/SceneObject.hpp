#pragma once

#include "Engine/Object.hpp"

#include <memory>
#include <typeinfo>

namespace Corvanne {

// The common base of nodes and components: things that can be gone before those who know them.
class SceneObject : public Object {
public:
    // False once the object was destroyed or handed back to its pool; a pooled object that is taken again counts as
    // new.
    bool IsAlive() const { return *_life; }
    const std::shared_ptr<bool>& Life() const { return _life; }
    // The same, but through all its lives in a pool: for references between the parts of one template.
    const std::shared_ptr<bool>& Existence() const
    {
        if (!_existence)
            _existence = std::make_shared<bool>(*_life);
        return _existence;
    }

protected:
    void EndLife()
    {
        *_life = false;
        if (_existence)
            *_existence = false;
    }
    void RenewLife()
    {
        *_life = false;
        _life = std::make_shared<bool>(true);
    }

private:
    std::shared_ptr<bool> _life = std::make_shared<bool>(true);
    mutable std::shared_ptr<bool> _existence; // most objects never need it
};

[[noreturn]] void FailEmptyHandle(const std::type_info& pointer);

// A link to a node or component that may be destroyed or recycled at any time: it then tests false, gives null and
// throws where it is used all the same. Test it after every wait.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object)
    {
        if (object)
            _object = object, _life = object->Life();
    }
    Handle(T& object) : Handle(&object) {}
    // Empty only once the object is destroyed, not when it is recycled.
    static Handle Lasting(T& object)
    {
        Handle handle;
        handle._object = &object;
        handle._life = object.Existence();
        return handle;
    }
    template <std::derived_from<T> U>
    Handle(const Handle<U>& other) : Handle(static_cast<T*>(other.Get()))
    {
    }

    T* Get() const { return _life && *_life ? _object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const
    {
        if (auto object = Get())
            return *object;
        FailEmptyHandle(typeid(T*));
    }
    operator T*() const { return Get(); }
    // Two handles are the same if they were made from the same life of the same object.
    friend bool operator==(const Handle& a, const Handle& b) { return a._object == b._object && a._life == b._life; }
    friend bool operator==(const Handle& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Handle& a, T* b) { return a.Get() == b; }
    friend bool operator==(const Handle& a, std::nullptr_t) { return !a; }

private:
    T* _object = nullptr;
    std::shared_ptr<bool> _life;
};

} // namespace Corvanne
