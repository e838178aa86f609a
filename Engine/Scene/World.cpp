/*
 * Keeps the top nodes of the tree and drives the components' hooks. A registered component waits
 * in the starting list and, if its type asks for it, stands in the update lists too; in the frame
 * loop RunStarts calls Started once it runs, RunUpdates passes over those not started, and
 * FreeDestroyed lets go of what DropLater collected. The lists share ownership, so a component
 * destroyed during a pass stays in memory until the pass drops it.
 */
#include "Engine/Scene/World.hpp"

namespace Corvanne {

namespace {

struct WorldState {
    std::vector<std::shared_ptr<Node>> roots;
    // Destroyed components drop out at the next pass.
    std::vector<std::shared_ptr<Component>> starting, updating, updatingLate;
    std::vector<std::shared_ptr<Object>> dropped;
    Disposables phases;
};

WorldState& TheWorld()
{
    static WorldState state;
    return state;
}

// Goes by index, since a visit may register components and make the vector move its elements.
// Those added meanwhile are reached in the same pass; dead ones are erased only afterwards, so
// that no index shifts.
template <class Visit>
void ForEachLive(std::vector<std::shared_ptr<Component>>& list, Visit visit)
{
    bool someGone = false;
    for (std::size_t i = 0; i < list.size(); ++i) {
        auto component = list[i].get(); // alive to the end of the pass: the list owns it
        if (component->IsAlive())
            visit(*component);
        else
            someGone = true;
    }
    if (someGone)
        std::erase_if(list, [](auto& component) { return !component->IsAlive(); });
}

} // namespace

const std::vector<std::shared_ptr<Node>>& World::Roots() { return TheWorld().roots; }

Node& World::Add(std::shared_ptr<Node> root)
{
    auto& node = *root;
    TheWorld().roots.push_back(std::move(root));
    node._isRoot = true;
    // Comes last, so that whatever wakes here already finds the node among the roots.
    node.RefreshActivity();
    return node;
}

Node* World::FindActive(std::string_view name)
{
    struct Search {
        std::string_view name;
        Node* operator()(Node& node)
        {
            // An inactive node hides its whole subtree.
            if (!node.IsActiveInHierarchy())
                return nullptr;
            if (node.Name == name)
                return &node;
            for (auto& component : node.Components())
                if (component->_type->name == name)
                    return &node;
            for (auto& child : node.Children())
                if (auto found = (*this)(*child))
                    return found;
            return nullptr;
        }
    } search{name};
    for (auto& root : Roots())
        if (auto found = search(*root))
            return found;
    return nullptr;
}

void World::Start()
{
    auto& phases = TheWorld().phases;
    // A second call replaces the subscriptions instead of running each phase twice.
    phases.Clear();
    phases += FrameLoop::Every(FramePhase::Start, RunStarts);
    phases += FrameLoop::Every(FramePhase::Update, [] { RunUpdates(false); });
    phases += FrameLoop::Every(FramePhase::LateUpdate, [] { RunUpdates(true); });
    phases += FrameLoop::Every(FramePhase::Destruction, FreeDestroyed);
}

void World::Clear()
{
    // Destroy has to take the node out of the roots, or this would not end.
    while (!TheWorld().roots.empty())
        TheWorld().roots.back()->Destroy();
    TheWorld().starting.clear();
    TheWorld().updating.clear();
    TheWorld().updatingLate.clear();
    FreeDestroyed();
    TheWorld().phases.Clear();
}

void World::Register(Component& component)
{
    auto shared = Share(component);
    if (component._type->updates)
        TheWorld().updating.push_back(shared);
    if (component._type->updatesLate)
        TheWorld().updatingLate.push_back(shared);
    TheWorld().starting.push_back(std::move(shared));
}

void World::DropLater(std::shared_ptr<Object> object) { TheWorld().dropped.push_back(std::move(object)); }

void World::RunStarts()
{
    auto& starting = TheWorld().starting;
    for (std::size_t i = 0; i < starting.size(); ++i) {
        auto component = starting[i].get();
        if (!component->IsAlive() || !component->_running || component->_started)
            continue;
        // Set before the call, so that a component whose Started throws isn't tried again each
        // frame; it gets its updates all the same.
        component->_started = true;
        try {
            component->Started();
        } catch (...) {
            Log::Exception(std::current_exception(), component->Place() + ": Started failed");
        }
    }
    // Components that don't run yet stay, and get Started in the first pass that finds them
    // running.
    std::erase_if(starting, [](auto& component) { return !component->IsAlive() || component->_started; });
}

void World::RunUpdates(bool late)
{
    ForEachLive(late ? TheWorld().updatingLate : TheWorld().updating, [&](Component& component) {
        if (!component._running || !component._started)
            return;
        try {
            late ? component.LateUpdate() : component.Update();
        } catch (...) {
            Log::Exception(std::current_exception(),
                           component.Place() + (late ? ": LateUpdate failed" : ": Update failed"));
        }
    });
}

void World::FreeDestroyed()
{
    // Destructors may destroy more.
    while (!TheWorld().dropped.empty()) {
        // Taken out first: a destructor that calls DropLater then adds to a fresh list, and the
        // loop goes round again.
        auto dropped = std::exchange(TheWorld().dropped, {});
        dropped.clear();
    }
}

} // namespace Corvanne
