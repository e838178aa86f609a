#pragma once

#include "Engine/Log.hpp"
#include "Engine/Math/Vector.hpp"
#include "Engine/Scene/Component.hpp"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne {

// Places a canvas node in its parent's rectangle. The anchors are fractions of that rectangle; Position leads from
// them to the pivot; Size is added to the distance of the anchors (so it is the size where they coincide).
struct RectTransform {
    Vector2 AnchorMin{0.5f, 0.5f}, AnchorMax{0.5f, 0.5f};
    Vector2 Pivot{0.5f, 0.5f};
    Vector2 Position;
    Vector2 Size{100, 100};

    static void Describe(MemberTable& table);
    // Fills the parent, less the margins.
    static RectTransform Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);
};

// An object of a scene: a name, a place, components and children. A node owns its children and components. Places are
// computed when they are asked for, so that nothing is ever stale.
class Node final : public SceneObject {
public:
    static std::shared_ptr<Node> Create(std::string name);
    ~Node() override;

    std::string Name;
    int Layer = 0; // cameras choose by it; see Layers. 0 takes the parent's when the node is put under one

    // "Menu/Tabs/Home"
    std::string Path() const;

    // ---- Tree
    Node* Parent() const { return _parent; }
    const std::vector<std::shared_ptr<Node>>& Children() const { return _children; }
    Node& AddChild(std::string name);
    Node& AddChild(std::shared_ptr<Node> node);
    // Moves the node; keepWorldPlace leaves it where it is seen. Without a parent it stands at the top of the world.
    void SetParent(Node* parent, bool keepWorldPlace = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // clamped
    // A child by name or path ("Card/Title", "..", "."); inactive ones too.
    Node* Find(std::string_view path);
    // The first node of that name here or below, depth first.
    Node* FindDeep(std::string_view name);
    bool IsUnder(const Node& other) const; // the node itself counts

    // ---- Activity
    bool IsActive() const { return _active; } // its own flag
    bool IsActiveInHierarchy() const { return _activeInHierarchy; }
    void SetActive(bool active);
    // Destroying takes effect at once for every test (gone, inactive, no more callbacks); the memory, children
    // included, is freed at the end of the frame.
    void Destroy();
    // For pools: handles to the node, its components and all below become empty, as if it had been destroyed.
    void Recycle();

    // ---- Place. Local is relative to the parent; a canvas node's position follows from its rectangle.
    Vector3 LocalPosition() const;
    void SetLocalPosition(Vector3 position);
    void SetLocalPosition(Vector2 position) { SetLocalPosition({position, _z}); }
    Vector2 LocalScale() const { return _scale; }
    void SetLocalScale(Vector2 scale) { _scale = scale; }
    float LocalRotation() const { return _rotation; } // degrees, counter-clockwise
    void SetLocalRotation(float degrees) { _rotation = degrees; }
    Vector3 WorldPosition() const;
    void SetWorldPosition(Vector3 position);
    Affine LocalMatrix() const;
    Affine WorldMatrix() const;
    float WorldZ() const;

    // ---- Canvas rectangle
    bool HasRect() const { return _rect.has_value(); }
    RectTransform& Rect(); // made on first use
    // In the node's own coordinates, the pivot at the origin.
    Corvanne::Rect LocalRect() const;
    // Lower left, upper left, upper right, lower right.
    std::array<Vector2, 4> WorldCorners() const;

    // ---- Components
    const std::vector<std::shared_ptr<Component>>& Components() const { return _components; }
    template <std::derived_from<Component> T>
    T& Add()
    {
        return static_cast<T&>(Add(ComponentType::Of<T>()));
    }
    Component& Add(const ComponentType& type);
    // For loaders: the component's members are set between the two.
    Component& AddUnfinished(const ComponentType& type);
    static void FinishCreation(Component& component);
    template <class T>
    T* Get() const
    {
        for (auto& component : _components)
            if (component->IsAlive())
                if (auto found = dynamic_cast<T*>(component.get()))
                    return found;
        return nullptr;
    }
    template <std::derived_from<Component> T>
    T& GetOrAdd()
    {
        auto found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T>
    T& Require() const
    {
        if (auto found = Get<T>())
            return *found;
        throw std::runtime_error(Path() + " lacks a " + TypeName(typeid(T)));
    }
    // The first on this node or below, depth first; the node itself, then its children.
    template <class T>
    T* GetInChildren(bool inactiveToo = false) const
    {
        if (!inactiveToo && !_activeInHierarchy)
            return nullptr;
        if (auto found = Get<T>())
            return found;
        for (auto& child : _children)
            if (auto found = child->GetInChildren<T>(inactiveToo))
                return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllInChildren(bool inactiveToo = false) const
    {
        std::vector<T*> all;
        CollectInChildren(all, inactiveToo);
        return all;
    }
    template <class T>
    T* GetInParents() const
    {
        for (auto node = this; node; node = node->_parent)
            if (auto found = node->Get<T>())
                return found;
        return nullptr;
    }
    void DestroyComponent(Component& component);

    // Gives every component here and below what its Construct asks for, inactive ones too.
    void InjectAll(Container& container);
    // Whatever shows the node may cache by this: it changes with every change of the tree's structure.
    static std::uint64_t StructureVersion();

private:
    friend class World;
    friend class Component;

    template <class T>
    void CollectInChildren(std::vector<T*>& all, bool inactiveToo) const
    {
        if (!inactiveToo && !_activeInHierarchy)
            return;
        for (auto& component : _components)
            if (component->IsAlive())
                if (auto found = dynamic_cast<T*>(component.get()))
                    all.push_back(found);
        for (auto& child : _children)
            child->CollectInChildren(all, inactiveToo);
    }
    void InheritLayer(int layer);
    std::shared_ptr<Node> Detach();
    void RefreshActivity();
    void MarkDestroyed();
    Vector2 AnchorPoint() const; // where Position counts from, in the parent's coordinates
    void RunHooks(Component& component, bool active);

    Node* _parent = nullptr;
    std::vector<std::shared_ptr<Node>> _children;
    std::vector<std::shared_ptr<Component>> _components;
    std::optional<RectTransform> _rect;
    Vector2 _position;
    float _z = 0;
    Vector2 _scale{1, 1};
    float _rotation = 0;
    bool _active = true;
    bool _activeInHierarchy = false; // only what stands in the world is active
    bool _isRoot = false;
};

template <class T>
T* Component::Get() const
{
    return _node->Get<T>();
}
template <class T>
T& Component::Require() const
{
    return _node->Require<T>();
}

} // namespace Corvanne

#include "Engine/Scene/References.hpp"
