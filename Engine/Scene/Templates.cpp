/*
 * Turns JSON descriptions into trees of nodes and keeps account of the trees that are loaded as
 * scenes. A path leads to a parsed file in a cache, a builder makes the nodes from it, and then
 * required references are checked and components finished, in that order. A nested template is
 * built whole by a builder of its own before the outer file changes it. The result stands outside
 * the world until Spawn or Load puts it there. Scenes are held by handles that become empty when
 * their node is destroyed, so no separate bookkeeping of destruction is needed.
 */
#include "Engine/Scene/Templates.hpp"

#include "Engine/Assets/Assets.hpp"

#include <fmt/format.h>
#include <map>

namespace Corvanne {

using Utilities::Json;
using Utilities::JsonReader;

namespace {

// Index and Name both search this list. A layer without a name here can still be given by number
// in scene data.
constexpr std::array<std::pair<int, std::string_view>, 7> layerNames{
    {{0, "Default"}, {5, "UI"}, {8, "Board"}, {9, "Popup"}, {10, "Tutorial"}, {11, "Background"}, {16, "SystemUI"}}};

// Parsed files, so that the hundredth tile costs no reading.
std::map<std::string, std::shared_ptr<const Json>, std::less<>>& Files()
{
    // The transparent comparison lets FileAt search by string_view without making a string first.
    static std::map<std::string, std::shared_ptr<const Json>, std::less<>> files;
    return files;
}

// The shared pointer keeps the JSON alive for a build under way even if ForgetFiles empties the
// cache meanwhile. If reading throws, nothing is stored and the next call tries again.
std::shared_ptr<const Json> FileAt(std::string_view path)
{
    auto found = Files().find(path);
    if (found == Files().end())
        found = Files().emplace(std::string(path), std::make_shared<Json>(Assets::Json(path))).first;
    return found->second;
}

// Scenes stand in the order of loading. The kept roots are those LoadAlone spares, and loadAlone
// is the name waiting for the end of the frame, empty while none waits.
struct SceneState {
    std::vector<Handle<Node>> scenes;
    Handle<Node> active;
    std::vector<Handle<Node>> kept;
    std::string loadAlone;
    Subscription loading;
};

SceneState& TheScenes()
{
    static SceneState state;
    return state;
}

// Builds the nodes of one file. First all nodes and components are made, then members are read, since they may refer
// to nodes further down.
class Builder {
public:
    // outerFiles is the chain of templates being built around this one, not all files used so far.
    // So two siblings may use the same template, while A holding B holding A fails at the second A
    // instead of recursing without end.
    Builder(std::string_view source, std::vector<std::string> outerFiles)
        : _source(source), _files(std::move(outerFiles))
    {
        if (std::ranges::find(_files, _source) != _files.end())
            throw Utilities::JsonError(_source + ": this template contains itself");
        _files.push_back(_source);
    }

    // Serves for one call, since the pending lists are not emptied afterwards. The JSON must
    // outlive the call because the lists point into it.
    std::shared_ptr<Node> Build(const Json& json)
    {
        auto root = Make(json, nullptr);
        // A path starting with "/" counts from the root of this file's tree. For a nested template
        // that is its own root, as it is not yet attached to the outer tree.
        for (auto& [node, component, members, place] : _pending) {
            Detail::ReferenceScope scope{node, root.get()};
            JsonReader reader(place, {.refuseUnknownKeys = true}, &scope);
            Utilities::ReadMembers(component->table(), *members, node->Components()[IndexOf(*node, *component)].get(),
                                   reader);
        }
        // Last, so that a Set wins over members given under Components and can reach every node of
        // the file. The Sets of nested templates were applied in their own Build, so the outer
        // file has the final word.
        for (auto& set : _sets)
            Apply(set, *root);
        return root;
    }

private:
    struct PendingMembers {
        Node* node;
        const ComponentType* component;
        const Json* members;
        std::string place;
    };
    struct PendingSet {
        Node* node;
        std::string key;
        const Json* value;
        std::string place;
    };

    // Compares the exact class, so a component of a derived class does not count. Gives the number
    // of components when there is none, which callers test for.
    static std::size_t IndexOf(Node& node, const ComponentType& type)
    {
        auto& all = node.Components();
        for (std::size_t i = 0; i < all.size(); ++i) {
            auto& component = *all[i];
            if (typeid(component) == *type.type)
                return i;
        }
        return all.size();
    }

    // The place for error messages: source "Menu.json", node "Menu/Card" and step "Label" give
    // "Menu.json: Menu/Card.Label". Without a node, only the source and the step remain.
    std::string Place(const Node* node, std::string_view step) const
    {
        return fmt::format("{}: {}{}{}", _source, node ? node->Path() : "", node && !step.empty() ? "." : "", step);
    }

    // Makes one node and, through Set, everything below it. Members of components are only queued
    // here.
    std::shared_ptr<Node> Make(const Json& json, Node* parent)
    {
        auto reader = [&] { return JsonReader(Place(parent, "Children")); };
        if (!json.is_object())
            reader().FailExpected("a node", json);
        std::shared_ptr<Node> node;
        if (auto file = json.find("Template"); file != json.end()) {
            if (!file->is_string())
                reader().FailExpected("the path of a template", *file);
            auto& path = file->get_ref<const std::string&>();
            // A file already in the cache counts as existing without asking the assets.
            if (!Files().contains(path) && !Assets::Exists(path))
                reader().Fail("there is no template " + path);
            node = Builder(path, _files).Build(*FileAt(path));
        } else {
            node = Node::Create("Node");
            node->Layer = parent ? parent->Layer : 0;
        }
        // The name comes before all other keys, since the places recorded for messages contain the
        // node's path. It also replaces the name a template gave its root.
        if (auto name = json.find("Name"); name != json.end())
            reader().ReadAt("Name", *name, node->Name);
        if (parent)
            parent->AddChild(node);
        // Keys starting with "//" are notes and are skipped. With a template, the remaining keys
        // change or extend what it built.
        for (auto& [key, value] : json.items())
            if (key != "Template" && key != "Name" && !key.starts_with("//"))
                Set(*node, key, value);
        return node;
    }

    void Set(Node& node, const std::string& key, const Json& value)
    {
        auto reader = [&] { return JsonReader(Place(&node, key)); };
        if (key == "Components") {
            if (!value.is_object())
                reader().FailExpected("an object of component classes", value);
            for (auto& [name, members] : value.items()) {
                auto type = ComponentType::Find(name);
                if (!type)
                    reader().Fail("there is no component class " + name);
                // A component that came with the template is used again, so its members are
                // overridden instead of a second one being added.
                if (IndexOf(node, *type) == node.Components().size())
                    node.AddUnfinished(*type);
                _pending.push_back({&node, type, &members, Place(&node, name)});
            }
        } else if (key == "Children") {
            if (!value.is_array())
                reader().FailExpected("a list of nodes", value);
            for (auto& child : value)
                Make(child, &node);
        } else if (key == "Set") {
            if (!value.is_object())
                reader().FailExpected("an object of members to set", value);
            for (auto& [target, setting] : value.items())
                _sets.push_back({&node, target, &setting, Place(&node, "Set." + target)});
        } else {
            auto own = reader();
            SetOwn(node, key, value, own);
        }
    }

    // Handles the members of the node itself, both for keys written directly on it and for a Set
    // without a component, such as "Card:Active".
    static void SetOwn(Node& node, std::string_view key, const Json& value, JsonReader& reader)
    {
        if (key == "Active") {
            bool active = true;
            reader.Read(value, active);
            node.SetActive(active);
        } else if (key == "Layer") {
            // An unknown name gives -1 from Index, so the test below refuses it together with
            // negative numbers.
            node.Layer = value.is_string() ? Layers::Index(value.get_ref<const std::string&>()) : value.get<int>();
            if (node.Layer < 0)
                reader.FailExpected("the name of a layer", value);
        } else if (key == "Position") {
            // Starts from the place the node already has, whereas scale and rotation start from
            // neutral values.
            Vector3 position = node.LocalPosition();
            reader.Read(value, position);
            node.SetLocalPosition(position);
        } else if (key == "Scale") {
            Vector2 scale{1, 1};
            reader.Read(value, scale);
            node.SetLocalScale(scale);
        } else if (key == "Rotation") {
            float rotation = 0;
            reader.Read(value, rotation);
            node.SetLocalRotation(rotation);
        } else if (key == "Rect") {
            // Rect() makes the rectangle if there is none, so even an empty object turns the node
            // into a canvas node. A template's rectangle is refined, not replaced.
            reader.Read(value, node.Rect());
        } else {
            reader.Fail("a node has no member of this name");
        }
    }

    // "Card/Title:Label.Text", "Card:Active"
    void Apply(const PendingSet& set, Node& root)
    {
        JsonReader errors(set.place);
        // Splits at the last colon and then at the first dot after it, so dots in the node path do
        // no harm. "Card/Title:Label.Text" gives node "Card/Title", component "Label" and member
        // "Text". The path counts from the node that holds the Set.
        auto colon = set.key.rfind(':');
        if (colon == std::string::npos)
            errors.Fail("expected \"node/path:Component.Member\"");
        auto node = set.node->Find(std::string_view(set.key).substr(0, colon));
        if (!node)
            errors.Fail("there is no such node");
        auto target = set.key.substr(colon + 1);
        auto dot = target.find('.');
        if (dot == std::string::npos)
            return SetOwn(*node, target, *set.value, errors);
        auto type = ComponentType::Find(target.substr(0, dot));
        // An unknown class and an absent component end in the same error: a Set changes components
        // but does not add them.
        auto place = type ? IndexOf(*node, *type) : node->Components().size();
        if (place == node->Components().size())
            errors.Fail("the node has no " + target.substr(0, dot));
        Detail::ReferenceScope scope{node, &root};
        JsonReader reader(set.place, {.refuseUnknownKeys = true}, &scope);
        // The single member is wrapped in an object, so it is read just like members under
        // Components. References in it count from the target node, not from the node that holds
        // the Set.
        Utilities::ReadMembers(type->table(), Json{{target.substr(dot + 1), *set.value}},
                               node->Components()[place].get(), reader);
    }

    std::string _source;
    std::vector<std::string> _files;
    std::vector<PendingMembers> _pending;
    std::vector<PendingSet> _sets;
};

// A required reference reads as null in JSON while it is empty.
void CheckRequired(Node& node, std::string_view source)
{
    // Runs on the finished tree only, so a template may leave a required reference open for the
    // file that uses it to fill.
    for (auto& component : node.Components()) {
        auto& known = *component;
        auto type = ComponentType::Find(TypeName(typeid(known)));
        Utilities::JsonWriter writer;
        for (auto& member : type->table().Members()) {
            if (!member.required)
                continue;
            auto value = member.type->write(member.In(component.get()), writer);
            // The separate test for "" is needed because empty() is false for any JSON string.
            // Numbers pass, zero included.
            if (value.empty() || value == "") // null, an empty list or an empty path
                throw Utilities::JsonError(
                    fmt::format("{}: {}.{}: this reference must be set", source, component->Place(), member.name));
        }
    }
    for (auto& child : node.Children())
        CheckRequired(*child, source);
}

void FinishCreation(Node& node)
{
    // Iterates over copies, since finishing a component may change the lists; the copied pointers
    // also keep the entries alive. A node's components are finished before those of its children.
    for (auto components = node.Components(); auto& component : components)
        Node::FinishCreation(*component);
    for (auto children = node.Children(); auto& child : children)
        FinishCreation(*child);
}

} // namespace

std::shared_ptr<Node> Templates::Make(std::string_view path) { return Make(*FileAt(path), path); }

// The source appears in messages and starts the chain that detects templates containing
// themselves.
std::shared_ptr<Node> Templates::Make(const Json& json, std::string_view source)
{
    auto node = Builder(source, {}).Build(json);
    CheckRequired(*node, source);
    FinishCreation(*node);
    return node;
}

// Injection comes after the components are finished but before the node joins a parent or the
// world, so what they ask for is there by the time they can become active. Without a container
// nothing is injected.
Node& Templates::Spawn(std::string_view path, Node* parent, Container* container)
{
    auto node = Make(path);
    if (container)
        node->InjectAll(*container);
    return parent ? parent->AddChild(std::move(node)) : World::Add(std::move(node));
}

void Templates::ForgetFiles() { Files().clear(); }

Node& Scenes::Load(std::string_view name, bool activate)
{
    auto root = Templates::Make(fmt::format("Scenes/{}.json", name));
    root->Name = name;
    // Before the node enters the world, so that the scene is not active even for a moment.
    if (!activate)
        root->SetActive(false);
    auto& scene = World::Add(std::move(root));
    TheScenes().scenes.push_back(scene);
    // The first scene becomes the active one even when it is loaded switched off.
    if (!TheScenes().active)
        TheScenes().active = scene;
    return scene;
}

void Scenes::Unload(Node& scene)
{
    scene.Destroy();
    // Destroying empties the handles at once, so this drops the scene just destroyed and any
    // destroyed elsewhere. If the active one is gone, the earliest loaded of the rest takes over.
    std::erase_if(TheScenes().scenes, [](auto& loaded) { return !loaded; });
    if (!TheScenes().active && !TheScenes().scenes.empty())
        TheScenes().active = TheScenes().scenes.front();
}

// Of several scenes with one name, the earliest loaded is found. Those destroyed without Unload
// are passed over.
Node* Scenes::Find(std::string_view name)
{
    for (auto& scene : TheScenes().scenes)
        if (scene && scene->Name == name)
            return scene;
    return nullptr;
}

int Scenes::Count()
{
    return static_cast<int>(
        std::ranges::count_if(TheScenes().scenes, [](auto& scene) { return static_cast<bool>(scene); }));
}

Node* Scenes::Active() { return TheScenes().active; }
void Scenes::SetActive(Node& scene) { TheScenes().active = scene; }

// Only notes the name; the change happens at the end of the frame, so the caller's own scene is
// still there when this returns. Of several calls in one frame the last name wins.
void Scenes::LoadAlone(std::string_view name)
{
    TheScenes().loadAlone = name;
    TheScenes().loading = FrameLoop::Every(FramePhase::EndOfFrame, [] {
        // The callback runs every frame, so the name is taken out to make the change happen once.
        // Emptying it before Load also preserves a new request made while loading.
        auto next = std::exchange(TheScenes().loadAlone, {});
        if (next.empty())
            return;
        for (auto roots = World::Roots(); auto& root : roots)
            if (std::ranges::none_of(TheScenes().kept, [&](auto& kept) { return kept == root.get(); }))
                root->Destroy();
        // The active handle needs no reset: if its scene was destroyed it is already empty, and
        // Load makes the new scene active.
        TheScenes().scenes.clear();
        Load(next);
    });
}

// Spares the root in every later LoadAlone. Keeping it twice does no harm, as the list is only
// searched for a match.
void Scenes::Keep(Node& root)
{
    std::erase_if(TheScenes().kept, [](auto& node) { return !node; });
    TheScenes().kept.push_back(root);
}

int Layers::Index(std::string_view name)
{
    for (auto& [index, known] : layerNames)
        if (known == name)
            return index;
    return -1;
}

std::string_view Layers::Name(int index)
{
    for (auto& [known, name] : layerNames)
        if (known == index)
            return name;
    return "";
}

Node& Detail::ReferenceScope::Resolve(const Json& path, JsonReader& reader) const
{
    if (!path.is_string())
        reader.FailExpected("the path of a node", path);
    std::string_view text = path.get_ref<const std::string&>();
    // "/Card/Title" starts below the root, whose own name is not part of the path; "Card/Title"
    // starts at the node that holds the reference.
    auto node = text.starts_with('/') ? root->Find(text.substr(1)) : holder->Find(text);
    if (!node)
        reader.Fail(fmt::format("there is no node \"{}\"", text));
    return *node;
}

} // namespace Corvanne

namespace Corvanne::Utilities {

namespace {

// low and high become AnchorMin and AnchorMax. y points up, so the top edge is 1.
struct Anchor {
    std::string_view name;
    Vector2 low, high, pivot;
};
constexpr float half = 0.5f;
constexpr Anchor anchors[] = {
    {"top-left", {0, 1}, {0, 1}, {0, 1}},
    {"top", {half, 1}, {half, 1}, {half, 1}},
    {"top-right", {1, 1}, {1, 1}, {1, 1}},
    {"left", {0, half}, {0, half}, {0, half}},
    {"center", {half, half}, {half, half}, {half, half}},
    {"right", {1, half}, {1, half}, {1, half}},
    {"bottom-left", {0, 0}, {0, 0}, {0, 0}},
    {"bottom", {half, 0}, {half, 0}, {half, 0}},
    {"bottom-right", {1, 0}, {1, 0}, {1, 0}},
    {"stretch", {0, 0}, {1, 1}, {half, half}},
    {"stretch-top", {0, 1}, {1, 1}, {half, 1}},
    {"stretch-bottom", {0, 0}, {1, 0}, {half, 0}},
    {"stretch-left", {0, 0}, {0, 1}, {0, half}},
    {"stretch-right", {1, 0}, {1, 1}, {1, half}},
};

} // namespace

void JsonValue<RectTransform>::Read(const Json& json, RectTransform& value, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a rectangle with Anchor, Position and Size", json);
    // Anchors and margins first: the rest refines them, in whatever order it is written.
    if (auto name = json.find("Anchor"); name != json.end()) {
        auto anchor = std::ranges::find_if(anchors, [&](auto& known) { return *name == known.name; });
        if (anchor == std::end(anchors))
            reader.FailExpected("an anchor such as \"top-left\" or \"stretch\"", *name);
        // Position goes back to zero and the size is kept, except along stretched axes, where it
        // would be added to the parent's extent. With "stretch-top" and a size of 100 by 100, x
        // becomes 0 and y stays 100: a strip of full width, 100 high.
        value = {anchor->low, anchor->high, anchor->pivot, {}, value.Size};
        if (anchor->name.starts_with("stretch"))
            value.Size = {anchor->low.x == anchor->high.x ? value.Size.x : 0,
                          anchor->low.y == anchor->high.y ? value.Size.y : 0};
    }
    if (auto margins = json.find("Margins"); margins != json.end()) {
        std::array<float, 4> sides{};
        reader.ReadAt("Margins", *margins, sides);
        auto [left, bottom, right, top] = sides;
        // Presumes stretched anchors. In a parent 400 wide, left 10, right 30 and pivot 0.5 give
        // Size.x -40, so a width of 360, and Position.x 5 - 15 = -10, so the edges lie at 10 and
        // 370. The pivot is the one in force now; a Pivot key is read later.
        value.Size = {-left - right, -bottom - top};
        value.Position = {left * (1 - value.Pivot.x) - right * value.Pivot.x,
                          bottom * (1 - value.Pivot.y) - top * value.Pivot.y};
    }
    auto& table = TableOf<RectTransform>();
    for (auto& [key, part] : json.items()) {
        if (key == "Anchor" || key == "Margins")
            continue;
        JsonReader::Step step(reader, key);
        auto member = table.Find(key);
        if (!member)
            reader.Fail("a rectangle has no member of this name");
        member->type->read(part, member->In(&value), reader);
    }
}

// Writes the plain members. The shorthands Anchor and Margins are not restored, only the values
// they led to.
Json JsonValue<RectTransform>::Write(const RectTransform& value, JsonWriter& writer)
{
    return WriteMembers(TableOf<RectTransform>(), &value, writer);
}

} // namespace Corvanne::Utilities
