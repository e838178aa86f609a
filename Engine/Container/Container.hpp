// Wires objects to each other. Everything is created first and injected afterwards, so that cycles need no tricks.
// A class says what it needs where it keeps it (see Need.hpp). An object answers to its own class and to every base and
// interface that it has; the exact class wins over a derived one.
#pragma once

#include "Engine/Container/Roles.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Subscription.hpp"

#include <algorithm>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeindex>
#include <typeinfo>
#include <unordered_map>
#include <vector>

namespace Corvanne {

// Names the class that was asked for and the chain of classes that led to it.
struct ContainerError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A class is asked for by its description, which a pointer to it has: so whoever needs something need not include its
// header.
const std::type_info& ClassPointedTo(const std::type_info& pointer);
template <class T>
const std::type_info& ClassOf()
{
    return ClassPointedTo(typeid(T*));
}
// The part of an object that is of a class or an interface; null if it has none.
void* FindPart(Object& object, const std::type_info& type);

template <std::size_t N>
struct FixedText {
    char text[N];
    constexpr FixedText(const char (&source)[N]) { std::copy_n(source, N, text); }
    constexpr operator std::string_view() const { return {text, N - 1}; }
};

template <class T>
struct All : std::vector<T*> {
    using std::vector<T*>::vector;
};

class Container final : public Object {
public:
    // A child sees its parent's bindings; its own hide them.
    static std::shared_ptr<Container> Create(std::shared_ptr<Container> parent = nullptr);
    // The container that injected an object; null if none did or it is gone.
    static std::shared_ptr<Container> Of(const Object& object);
    ~Container() override;

    // Makes an object and binds it. Before Build it waits there for its injection; afterwards it is injected at once.
    template <std::derived_from<Object> T, class... Args>
    T& Bind(Args&&... args)
    {
        return BindInstance(std::make_shared<T>(std::forward<Args>(args)...));
    }
    template <std::derived_from<Object> T, class... Args>
    T& BindNamed(std::string id, Args&&... args)
    {
        return BindInstance(std::make_shared<T>(std::forward<Args>(args)...), std::move(id));
    }
    template <std::derived_from<Object> T>
    T& BindInstance(std::shared_ptr<T> object, std::string id = {})
    {
        auto& result = *object;
        Add(std::move(object), std::move(id), true);
        return result;
    }
    // Binds an object that is injected elsewhere, such as a component of a scene or an object of another container.
    template <std::derived_from<Object> T>
    T& BindReady(T& object, std::string id = {})
    {
        Add(Share(object), std::move(id), false);
        return object;
    }
    // Drops all bindings of an object, without disposing it.
    void Unbind(const Object& object);

    // Injects everything in binding order, then calls Initialize in binding order and starts ticking.
    void Build();
    // Calls Dispose on what was bound here, newest first, and stops ticking. The objects live on as long as their
    // flows.
    void Dispose();
    bool IsDisposed() const { return _disposed; }

    template <class T>
    T& Resolve(std::string_view id = {})
    {
        if (auto found = TryResolve<T>(id))
            return *found;
        FailMissing(ClassOf<T>(), id);
    }
    template <class T>
    T* TryResolve(std::string_view id = {})
    {
        if constexpr (std::is_same_v<T, Container>)
            if (id.empty())
                return this;
        return static_cast<T*>(Find(ClassOf<T>(), id));
    }
    // Every binding, the parents' first.
    template <class T>
    All<T> ResolveAll()
    {
        auto all = _parent ? _parent->ResolveAll<T>() : All<T>();
        for (auto found : ResolveOwn<T>())
            all.push_back(found);
        return all;
    }
    template <class T>
    All<T> ResolveOwn()
    {
        All<T> all;
        for (auto& entry : _entries)
            if (auto found = static_cast<T*>(FindPart(*entry.object, ClassOf<T>()));
                found && std::ranges::find(all, found) == all.end())
                all.push_back(found);
        return all;
    }

    // Makes an object that is not bound, and injects it.
    template <std::derived_from<Object> T, class... Args>
    std::shared_ptr<T> Make(Args&&... args)
    {
        auto object = std::make_shared<T>(std::forward<Args>(args)...);
        Inject(*object);
        return object;
    }

    // Gives an object what it needs, then calls its Construct.
    void Inject(Object& object);
    // The classes and interfaces that an object needs.
    static std::vector<const std::type_info*> NeedsOf(const Object& object);

private:
    struct Entry {
        std::shared_ptr<Object> object;
        std::string id;
        bool awaitsInjection;
        bool initialized = false;
    };
    // For messages: the classes being injected, outermost first.
    struct ChainLink {
        explicit ChainLink(const std::type_info& type);
        ~ChainLink();
    };

    void Add(std::shared_ptr<Object> object, std::string id, bool inject);
    void* Find(const std::type_info& type, std::string_view id);
    void InitializeNew();
    void Tick(bool late);
    [[noreturn]] void FailMissing(const std::type_info& type, std::string_view id);

    std::shared_ptr<Container> _parent;
    std::vector<Entry> _entries;
    std::unordered_map<std::type_index, std::vector<std::pair<std::string, void*>>> _found;
    std::vector<ITickable*> _tickables;
    std::vector<ILateTickable*> _lateTickables;
    Disposables _ticking;
    bool _built = false;
    bool _disposed = false;
};

} // namespace Corvanne
