/*
 * Holds the tree of nodes, the life of their components and the places they take. Changes to the
 * tree go through AddChild and Detach, after which RefreshActivity works out who is active and
 * RunHooks brings the components in line, so that hooks follow from state and not from the caller.
 * Destroying reuses that path: a detached node counts as inactive, which disables everything below
 * it before anything is marked as gone. Places are worked out from the parents at each call.
 * Whoever keeps something built from the tree can compare StructureVersion, which rises with
 * nodes, components and activity.
 */
#include "Engine/Scene/Node.hpp"

#include "Engine/Math/Angle.hpp"
#include "Engine/Scene/World.hpp"

#include <unordered_map>

namespace Corvanne {

namespace {

std::uint64_t structureVersion = 1;

std::unordered_map<std::string, std::unique_ptr<ComponentType>>& KnownTypes()
{
    // Made on first use: component classes register while the statics of other .cpp files are set
    // up, in no certain order.
    static std::unordered_map<std::string, std::unique_ptr<ComponentType>> types;
    return types;
}

// One failing hook must not keep the others from being called.
template <class Hook>
bool Call(Component& component, const char* hook, Hook call)
{
    try {
        call(component);
        return true;
    } catch (...) {
        Log::Exception(std::current_exception(), component.Place() + ": " + hook + " failed");
        return false;
    }
}

} // namespace

// ---- Component

const ComponentType* ComponentType::Find(std::string_view name)
{
    auto found = KnownTypes().find(std::string(name));
    return found == KnownTypes().end() ? nullptr : found->second.get();
}

std::vector<const ComponentType*> ComponentType::All()
{
    std::vector<const ComponentType*> all;
    for (auto& [name, type] : KnownTypes())
        all.push_back(type.get());
    std::ranges::sort(all, {}, &ComponentType::name);
    return all;
}

const ComponentType& ComponentType::Register(ComponentType type)
{
    // The same class may register again and gets the first entry; another class of that name
    // throws.
    auto& place = KnownTypes()[type.name];
    if (place && *place->type != *type.type)
        throw std::logic_error("Two component classes are called " + type.name);
    if (!place)
        place = std::make_unique<ComponentType>(std::move(type));
    return *place;
}

std::string Component::Place() const { return (_node ? _node->Path() : "(no node)") + "." + TypeName(typeid(*this)); }

void Component::SetEnabled(bool enabled)
{
    // RunHooks weighs the new value against the node's activity: on an inactive node nothing is
    // called yet.
    if (std::exchange(_enabled, enabled) != enabled && _node)
        _node->RunHooks(*this, _node->_activeInHierarchy);
}

bool Component::IsActiveAndEnabled() const { return _enabled && IsAlive() && _node && _node->_activeInHierarchy; }

// ---- RectTransform

void RectTransform::Describe(MemberTable& table)
{
    table.Member("AnchorMin", &RectTransform::AnchorMin);
    table.Member("AnchorMax", &RectTransform::AnchorMax);
    table.Member("Pivot", &RectTransform::Pivot);
    table.Member("Position", &RectTransform::Position);
    table.Member("Size", &RectTransform::Size);
}

RectTransform RectTransform::Stretch(float left, float bottom, float right, float top)
{
    // With left 10 and right 30, x gets Position -10 and Size -40: in a parent 100 wide that is 60
    // wide around 40, from 10 to 70.
    return {{0, 0}, {1, 1}, {0.5f, 0.5f}, {(left - right) / 2, (bottom - top) / 2}, {-left - right, -bottom - top}};
}

// ---- Node: tree

std::shared_ptr<Node> Node::Create(std::string name)
{
    auto node = std::make_shared<Node>();
    node->Name = std::move(name);
    return node;
}

Node::~Node()
{
    // Reached without Destroy, this calls no hooks; it only makes the components test as gone for
    // whoever still refers to them.
    for (auto& component : _components)
        component->EndLife();
}

std::uint64_t Node::StructureVersion() { return structureVersion; }

std::string Node::Path() const { return _parent ? _parent->Path() + "/" + Name : Name; }

Node& Node::AddChild(std::string name)
{
    auto child = Create(std::move(name));
    child->Layer = Layer;
    return AddChild(std::move(child));
}

// What has no layer of its own is seen by the cameras that see its parent.
void Node::InheritLayer(int layer)
{
    // A node with its own layer also shields what is below it, as the walk stops there.
    if (Layer != 0 || layer == 0)
        return;
    Layer = layer;
    for (auto& child : _children)
        child->InheritLayer(layer);
}

Node& Node::AddChild(std::shared_ptr<Node> node)
{
    // Taken before the pointer is moved away. The node must not stand under another parent: this
    // doesn't take it out there, so Detach comes first, as in SetParent.
    auto& child = *node;
    child.InheritLayer(Layer);
    child._parent = this;
    _children.push_back(std::move(node));
    ++structureVersion;
    child.RefreshActivity();
    return child;
}

std::shared_ptr<Node> Node::Detach()
{
    // Holds the node while its list lets go of it. Activity is left as it was: the caller
    // refreshes it, through AddChild or MarkDestroyed.
    auto self = Share(*this);
    if (_parent)
        std::erase(_parent->_children, self);
    else if (_isRoot)
        std::erase(const_cast<std::vector<std::shared_ptr<Node>>&>(World::Roots()), self);
    _parent = nullptr;
    _isRoot = false;
    ++structureVersion;
    return self;
}

void Node::SetParent(Node* parent, bool keepWorldPlace)
{
    // A node without a parent that isn't a root either is not at its goal yet and goes on to
    // World::Add.
    if (parent == _parent && (parent || _isRoot))
        return;
    // IsUnder counts the node itself, so it can't become its own parent.
    if (parent && parent->IsUnder(*this))
        throw std::logic_error(Path() + " cannot be put under itself");
    // Measured before Detach, while the old parents still count.
    auto world = WorldMatrix();
    auto worldPosition = WorldPosition();
    auto self = Detach();
    if (parent)
        parent->AddChild(self);
    else
        World::Add(self);
    if (!keepWorldPlace)
        return;
    auto local = parent ? parent->WorldMatrix().Inverse() * world : world;
    // The lengths of the two axes give the scale, and a negative determinant means a mirror, which
    // is put on y. A scale of {-1, 1} therefore comes back as {1, -1} turned by 180 degrees, which
    // looks the same. Skew from unevenly scaled parents can't be kept.
    _scale = {std::hypot(local.a, local.b), std::hypot(local.c, local.d)};
    if (local.a * local.d - local.b * local.c < 0)
        _scale.y = -_scale.y;
    _rotation = Degrees(std::atan2(local.b, local.a));
    // Goes through the setter because a node with a rectangle stores its position relative to the
    // new parent's anchors.
    SetWorldPosition(worldPosition);
}

int Node::SiblingIndex() const
{
    auto& siblings = _parent ? _parent->_children : World::Roots();
    auto found = std::ranges::find(siblings, this, [](auto& node) { return node.get(); });
    return static_cast<int>(found - siblings.begin());
}

void Node::SetSiblingIndex(int index)
{
    auto& siblings = _parent ? _parent->_children : const_cast<std::vector<std::shared_ptr<Node>>&>(World::Roots());
    auto self = Share(*this);
    // The index counts the places without this node: in A B C D, moving A to 2 gives B C A D. Too
    // large an index puts it last.
    std::erase(siblings, self);
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), self);
    ++structureVersion;
}

Node* Node::Find(std::string_view path)
{
    auto node = this;
    while (node && !path.empty()) {
        auto slash = path.find('/');
        auto step = path.substr(0, slash);
        path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
        // Empty steps are skipped: "a//b" is "a/b", a leading slash doesn't lead to the root, and
        // an empty path gives the node itself.
        if (step == "." || step.empty())
            continue;
        if (step == "..") {
            // Above the top this becomes null and ends the search.
            node = node->_parent;
            continue;
        }
        auto child = std::ranges::find(node->_children, step, [](auto& c) -> std::string_view { return c->Name; });
        node = child == node->_children.end() ? nullptr : child->get();
    }
    return node;
}

Node* Node::FindDeep(std::string_view name)
{
    if (Name == name)
        return this;
    // A whole branch is searched before the next sibling; inactive nodes are found too.
    for (auto& child : _children)
        if (auto found = child->FindDeep(name))
            return found;
    return nullptr;
}

bool Node::IsUnder(const Node& other) const
{
    for (auto node = this; node; node = node->_parent)
        if (node == &other)
            return true;
    return false;
}

// ---- Node: activity

void Node::SetActive(bool active)
{
    if (std::exchange(_active, active) != active)
        RefreshActivity();
}

void Node::RefreshActivity()
{
    // Without a parent, only a root can be active.
    bool active = _active && IsAlive() && (_parent ? _parent->_activeInHierarchy : _isRoot);
    // Children depend on this node's result alone, so if it stands, nothing below has changed.
    if (active == _activeInHierarchy)
        return;
    _activeInHierarchy = active;
    ++structureVersion;
    // A hook may drop the last other reference to this node. If one switches the activity back,
    // that inner call has dealt with the components and the rest of this round is skipped.
    auto keepAlive = Share(*this);
    // Hooks may add and remove components and children.
    for (auto components = _components; auto& component : components)
        if (_activeInHierarchy == active)
            RunHooks(*component, active);
    // A child that a hook has moved elsewhere was refreshed there.
    for (auto children = _children; auto& child : children)
        if (child->_parent == this)
            child->RefreshActivity();
}

void Node::RunHooks(Component& component, bool active)
{
    // The state that the component should be in; if it is in it already, nothing is called, so
    // this may be asked repeatedly.
    active = active && component._enabled && component.IsAlive();
    if (active == component._running)
        return;
    // Set before the hooks, so that one that comes back here finds the new state.
    component._running = active;
    if (!active)
        return void(Call(component, "Disabled", [](auto& c) { c.Disabled(); }));
    // One that failed to wake lacks what its other hooks rely on: it stays off.
    if (!std::exchange(component._awake, true) && !Call(component, "Awake", [](auto& c) { c.Awake(); }))
        component._awake = component._enabled = component._running = false;
    // Read again, as Awake may have switched the component off. One that failed gets another try
    // at Awake when it is enabled again.
    if (component._running)
        Call(component, "Enabled", [](auto& c) { c.Enabled(); });
}

void Node::Destroy()
{
    if (!IsAlive())
        return;
    // The pointer is handed over before the marking, which still needs this node. Being detached
    // is what makes it inactive there.
    World::DropLater(Detach());
    MarkDestroyed();
}

void Node::MarkDestroyed()
{
    // Disabled first, from the top; then everything below tests as gone.
    RefreshActivity();
    // Children come before the node's own components, so Destroyed runs from the bottom up.
    for (auto children = _children; auto& child : children)
        child->MarkDestroyed();
    // A copy, since DestroyComponent erases from the list.
    for (auto components = _components; auto& component : components)
        DestroyComponent(*component);
    EndLife();
}

void Node::DestroyComponent(Component& component)
{
    if (!component.IsAlive())
        return;
    // Disabled and Destroyed run while the component still tests as alive; what Dispose and the
    // stop request set off afterwards finds it gone.
    RunHooks(component, false);
    Call(component, "Destroyed", [](auto& c) { c.Destroyed(); });
    component.EndLife();
    component._untilDestroyed.Dispose();
    component._destroyed.request_stop();
    auto own = std::ranges::find(_components, &component, [](auto& c) { return c.get(); });
    if (own != _components.end()) {
        // Handed on before it is erased: the component may be in the middle of one of its own
        // hooks.
        World::DropLater(*own);
        _components.erase(own);
        ++structureVersion;
    }
}

void Node::Recycle()
{
    // Renews the whole branch without calling hooks or refreshing activity.
    RenewLife();
    for (auto& component : _components)
        component->RenewLife();
    for (auto& child : _children)
        child->Recycle();
}

// ---- Node: place

Vector2 Node::AnchorPoint() const
{
    // Needs a rectangle on this node, which the callers check. Under a parent without one, anchors
    // count for nothing.
    if (!_parent || !_parent->HasRect())
        return {};
    auto area = _parent->LocalRect();
    // In a parent from -100 to 100, anchors 0 and 0.5 give -100 and 0; a pivot of 0.5 puts the
    // point at -50.
    Vector2 low = area.Min() + area.Size() * _rect->AnchorMin;
    Vector2 high = area.Min() + area.Size() * _rect->AnchorMax;
    return low + (high - low) * _rect->Pivot;
}

Vector3 Node::LocalPosition() const { return {_rect ? AnchorPoint() + _rect->Position : _position, _z}; }

void Node::SetLocalPosition(Vector3 position)
{
    // The reverse of LocalPosition: what is set here is read back there as long as the parent's
    // rectangle keeps its size.
    _z = position.z;
    if (_rect)
        _rect->Position = position.Flat() - AnchorPoint();
    else
        _position = position.Flat();
}

Affine Node::LocalMatrix() const { return Affine::Make(LocalPosition().Flat(), _rotation, _scale); }

// Nothing is kept between calls, so the cost grows with the depth of the node.
Affine Node::WorldMatrix() const { return _parent ? _parent->WorldMatrix() * LocalMatrix() : LocalMatrix(); }

float Node::WorldZ() const { return _z + (_parent ? _parent->WorldZ() : 0); }

Vector3 Node::WorldPosition() const
{
    return {_parent ? _parent->WorldMatrix().Apply(LocalPosition().Flat()) : LocalPosition().Flat(), WorldZ()};
}

void Node::SetWorldPosition(Vector3 position)
{
    // Depth is a plain sum over the parents, untouched by their scale, so it is subtracted and not
    // sent through the matrix.
    if (_parent)
        SetLocalPosition({_parent->WorldMatrix().Inverse().Apply(position.Flat()), position.z - _parent->WorldZ()});
    else
        SetLocalPosition(position);
}

RectTransform& Node::Rect()
{
    // Asking is enough to give the node a rectangle, after which `_position` no longer counts.
    if (!_rect)
        _rect.emplace();
    return *_rect;
}

Rect Node::LocalRect() const
{
    if (!_rect)
        return {};
    // Between different anchors, Size is added to the stretch: anchors 0 and 1 in a parent 200
    // wide with a Size of -40 give 160, from -80 at a pivot of 0.5.
    auto size = _rect->Size;
    if (_rect->AnchorMin != _rect->AnchorMax && _parent && _parent->HasRect())
        size += _parent->LocalRect().Size() * (_rect->AnchorMax - _rect->AnchorMin);
    return {-size.x * _rect->Pivot.x, -size.y * _rect->Pivot.y, size.x, size.y};
}

std::array<Vector2, 4> Node::WorldCorners() const
{
    auto area = LocalRect();
    auto world = WorldMatrix();
    // Starts at the lower left and goes up first: lower left, upper left, upper right, lower
    // right, before turning or mirroring.
    return {world.Apply(area.Min()), world.Apply({area.x, area.y + area.height}), world.Apply(area.Max()),
            world.Apply({area.x + area.width, area.y})};
}

// ---- Node: components

Component& Node::Add(const ComponentType& type)
{
    // The two halves stand apart so that members can be set between them; added this way, Created
    // finds their defaults.
    auto& component = AddUnfinished(type);
    FinishCreation(component);
    return component;
}

Component& Node::AddUnfinished(const ComponentType& type)
{
    auto component = type.make();
    component->_node = this;
    component->_type = &type;
    _components.push_back(component);
    ++structureVersion;
    return *component;
}

void Node::FinishCreation(Component& component)
{
    World::Register(component);
    if (!Call(component, "Created", [](auto& c) { c.Created(); }))
        component._enabled = false; // for the same reason as one that fails to wake
    // On an inactive node, Awake and Enabled wait until RefreshActivity comes by.
    if (component._node->_activeInHierarchy)
        component._node->RunHooks(component, true);
}

void Node::InjectAll(Container& container)
{
    // A node's own components are served before those of its children, on inactive nodes too.
    // Copies are walked because what is injected may change the lists.
    for (auto components = _components; auto& component : components)
        container.Inject(*component);
    for (auto children = _children; auto& child : children)
        child->InjectAll(container);
}

} // namespace Corvanne
