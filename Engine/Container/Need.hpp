// What an object needs from its container, said once, where it is kept:
//
//     Need<AudioConfig> _config{this};
//     Need<Camera, "SystemCameraId"> _camera{this};
//     Need<ICrashHandler*> _crashHandler{this}; // may stay null
//     Need<All<IDriver>> _drivers{this};        // every binding, in binding order
//
// The container fills the needs before it calls Construct; until then they are null.
#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/SceneObject.hpp"

namespace Corvanne {

class NeedBase {
public:
    explicit NeedBase(Object* owner);
    NeedBase(const NeedBase&) = delete;
    NeedBase& operator=(const NeedBase&) = delete;

protected:
    ~NeedBase() = default;

private:
    friend class Container;
    virtual void Fill(Container& container) = 0;
    virtual const std::type_info& Class() const = 0;
    NeedBase* _next = nullptr;
};

template <class T, FixedText Id = "">
class Need : public NeedBase {
    using Value = std::remove_pointer_t<T>;

public:
    using NeedBase::NeedBase;
    Value* operator->() const { return _value; }
    Value& operator*() const { return *_value; }
    operator Value*() const { return _value; }

private:
    void Fill(Container& container) override
    {
        if constexpr (std::is_pointer_v<T>)
            _value = container.TryResolve<Value>(Id);
        else
            _value = &container.Resolve<Value>(Id);
    }
    const std::type_info& Class() const override { return ClassOf<Value>(); }
    Value* _value = nullptr;
};

template <class T, FixedText Id>
Handle(Need<T, Id>&) -> Handle<std::remove_pointer_t<T>>;
template <class T, FixedText Id>
Handle(const Need<T, Id>&) -> Handle<std::remove_pointer_t<T>>;

template <class T>
class Need<All<T>> : public NeedBase {
public:
    using NeedBase::NeedBase;
    const All<T>& operator*() const { return _all; }
    const All<T>* operator->() const { return &_all; }
    auto begin() const { return _all.begin(); }
    auto end() const { return _all.end(); }

private:
    void Fill(Container& container) override { _all = container.ResolveAll<T>(); }
    const std::type_info& Class() const override { return ClassOf<T>(); }
    All<T> _all;
};

} // namespace Corvanne
