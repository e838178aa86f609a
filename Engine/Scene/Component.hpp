#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Log.hpp"
#include "Engine/SceneObject.hpp"
#include "Utilities/MemberTable.hpp"

#include <memory>
#include <stop_token>
#include <string>
#include <string_view>

namespace Corvanne {

using Utilities::MemberTable;
class Node;

// A piece of behaviour or appearance on a node. Scene data names it by its class and sets its described members.
//
// The order of its life: Created (members are set; inactive nodes too), injection (Construct), Awake (when it first
// becomes active), Enabled, Started (before its first update), Update and LateUpdate every frame, Disabled, Destroyed.
// Only active components are updated. Each hook is called only if the class overrides it.
class Component : public SceneObject {
public:
    Node& GetNode() const { return *_node; }
    // The node's name and path, for messages.
    std::string Place() const;

    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    // Enabled, on a node that is active with all its parents, and not destroyed.
    bool IsActiveAndEnabled() const;

    // Ends with this component: subscriptions, tweens, locks.
    Disposables& UntilDestroyed() { return _untilDestroyed; }
    // Cancelled when the component is destroyed.
    std::stop_token DestroyToken() const { return _destroyed.get_token(); }

    // Shorthands for the node's own.
    template <class T>
    T* Get() const;
    template <class T>
    T& Require() const; // throws with the node's place if it is missing

    virtual void Created() {}
    virtual void Awake() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

    static void Describe(MemberTable&) {}
    struct DescribedInPart; // the rest is what the component does with it

private:
    friend class Node;
    friend class World;
    friend struct ComponentType;

    Node* _node = nullptr;
    const struct ComponentType* _type = nullptr;
    Disposables _untilDestroyed;
    std::stop_source _destroyed;
    bool _enabled = true;
    bool _awake = false;
    bool _running = false; // between Enabled and Disabled
    bool _started = false;
};

// What the scene loader, the container and the frame loop know of a component class.
struct ComponentType {
    std::string name;
    const std::type_info* type;
    std::shared_ptr<Component> (*make)();
    const MemberTable& (*table)();
    bool updates;
    bool updatesLate;

    static const ComponentType* Find(std::string_view name);
    static std::vector<const ComponentType*> All(); // by name
    static const ComponentType& Register(ComponentType type);
    template <class T>
    static const ComponentType& Of();
};

// Asked of an object that isn't there, which only __builtin_constant_p lets pass for a constant.
template <std::derived_from<Component> T>
inline constexpr bool IsFirstBase = __builtin_constant_p(static_cast<Component*>((T*)4096) == (Component*)4096)
                                        ? static_cast<Component*>((T*)4096) == (Component*)4096
                                        : false;

template <class T>
const ComponentType& ComponentType::Of()
{
    static_assert(IsFirstBase<T>, "Members are found from the start: name the component class first among the bases.");
    using Hook = void (Component::*)();
    static const ComponentType& type =
        Register({TypeName(typeid(T)), &typeid(T), []() -> std::shared_ptr<Component> { return std::make_shared<T>(); },
                  []() -> const MemberTable& { return Utilities::TableOf<T>(); },
                  !std::is_same_v<decltype(&T::Update), Hook>, !std::is_same_v<decltype(&T::LateUpdate), Hook>});
    return type;
}

// Makes a component class known to scene data. Stands once in the class's .cpp file, in its namespace.
#define SCENE_COMPONENT(Class)                                                                                         \
    [[maybe_unused]] static const auto& registered##Class = ::Corvanne::ComponentType::Of<Class>()

} // namespace Corvanne
