/*
 * Turns a written target into a place that clips can read and write as up to four floats. A
 * constructor resolves the node, then a component or one of the node's own values, and stores a
 * kind, a pointer and the range of numbers picked; later calls switch on the kind and look nothing
 * up. Both classes keep raw pointers into objects they don't own, so reads, writes and calls test
 * the shared life flag before they follow one. A target that doesn't resolve throws while it is
 * being bound.
 */
#include "Engine/Motion/AnimatedMember.hpp"

#include <fmt/format.h>

namespace Corvanne {

using Utilities::Json;

namespace {

// Cuts a text at the first separator; the rest is empty if there is none.
std::pair<std::string_view, std::string_view> Cut(std::string_view text, char separator)
{
    auto place = text.find(separator);
    return place == std::string_view::npos ? std::pair(text, std::string_view())
                                           : std::pair(text.substr(0, place), text.substr(place + 1));
}

std::pair<Node&, std::string_view> FindNode(Node& root, std::string_view target)
{
    auto colon = target.find(':');
    if (colon == std::string_view::npos)
        throw std::runtime_error("expected \"node/path:Component.Member\"");
    auto node = root.Find(target.substr(0, colon));
    if (!node)
        throw std::runtime_error(fmt::format("there is no node \"{}\"", target.substr(0, colon)));
    return {*node, target.substr(colon + 1)};
}

// Compares the exact dynamic type, so a component of a derived class isn't found under its base's
// name, and the first match wins if the node has several. An unknown type name ends in the same
// error as a missing component.
std::pair<Component&, const ComponentType&> FindComponent(Node& node, std::string_view name)
{
    auto type = ComponentType::Find(name);
    for (auto& component : node.Components())
        if (auto& known = *component; type && typeid(known) == *type->type)
            return {known, *type};
    throw std::runtime_error(fmt::format("{} has no {}", node.Path(), name));
}

} // namespace

AnimatedMember::AnimatedMember(Node& root, std::string_view target)
{
    auto [node, name] = FindNode(root, target);
    _node = node;
    _life = node.Life();
    // "Label.Color.a" gives "Label" and "Color.a", while "Position.x" gives "Position" and "x".
    // Apart from Rect, a rest of at most one letter therefore means a value of the node itself.
    auto [owner, member] = Cut(name, '.');
    if (owner == "Rect" && node.HasRect()) {
        FindIn(Utilities::TableOf<RectTransform>(), &node.Rect(), member);
    } else if (member.size() <= 1) {
        FindOwn(node, owner);
        PickPart(member);
    } else {
        auto [component, type] = FindComponent(node, owner);
        // The pointer will lead into the component, so its life replaces the node's. This must
        // come before FindIn, which may call ReadWhole, and that tests the flag.
        _life = component.Life();
        FindIn(type.table(), &component, member);
    }
}

void AnimatedMember::FindOwn(Node& node, std::string_view name)
{
    constexpr std::tuple<std::string_view, Kind, int> own[] = {{"Position", Kind::Position, 3},
                                                               {"Scale", Kind::Scale, 2},
                                                               {"Rotation", Kind::Rotation, 1},
                                                               {"Active", Kind::Active, 1}};
    for (auto& [known, kind, count] : own)
        if (known == name) {
            _kind = kind;
            _count = count;
            return;
        }
    throw std::runtime_error(fmt::format("{} has no member {}", node.Path(), name));
}

void AnimatedMember::FindIn(const MemberTable& table, void* object, std::string_view name)
{
    auto [own, part] = Cut(name, '.');
    _member = table.Find(own);
    if (!_member)
        throw std::runtime_error(fmt::format("there is no member {}", own));
    _place = _member->In(object);
    auto is = [&]<class T>(std::type_identity<T>, Kind kind, int count) {
        if (_member->type->index == typeid(T)) {
            _kind = kind;
            _count = count;
        }
    };
    is(std::type_identity<float>(), Kind::Float, 1);
    is(std::type_identity<Vector2>(), Kind::Float, 2);
    is(std::type_identity<Vector3>(), Kind::Float, 3);
    is(std::type_identity<Color>(), Kind::Float, 4);
    is(std::type_identity<int>(), Kind::Integer, 1);
    is(std::type_identity<bool>(), Kind::Flag, 1);
    // Another type counts as one number if its value is written as one at the time of binding.
    // Otherwise the count stays 0 and Write does nothing.
    if (_kind == Kind::Other && ReadWhole().is_number())
        _count = 1;
    // Comes last, since the letters allowed depend on the count.
    PickPart(part);
}

void AnimatedMember::PickPart(std::string_view part)
{
    if (part.empty())
        return;
    // "a" of a Color gives _first 3 and _count 1. "z" of a Vector2 throws, as the letters end at
    // "xy", and a single number has no parts at all.
    auto letters = _count == 4 ? std::string_view("rgba") : std::string_view("xyz").substr(0, _count);
    auto place = part.size() == 1 && _count > 1 ? letters.find(part) : std::string_view::npos;
    if (place == std::string_view::npos)
        throw std::runtime_error(fmt::format("the member has no part {}", part));
    _first = static_cast<int>(place);
    _count = 1;
}

AnimatedMember::Numbers AnimatedMember::ReadAll() const
{
    Numbers all{};
    switch (_kind) {
    case Kind::Position: {
        auto position = _node->LocalPosition();
        return {position.x, position.y, position.z};
    }
    case Kind::Scale:
        return {_node->LocalScale().x, _node->LocalScale().y};
    case Kind::Rotation:
        return {_node->LocalRotation()};
    case Kind::Active:
        return {_node->IsActive() ? 1.f : 0.f};
    case Kind::Float:
        // Copies no further than the picked part, so it stays inside the member: "y" of a Vector2
        // copies two floats, and the rest stay 0.
        std::copy_n(static_cast<const float*>(_place), _first + _count, all.begin());
        return all;
    case Kind::Integer:
        return {static_cast<float>(*static_cast<const int*>(_place))};
    case Kind::Flag:
        return {*static_cast<const bool*>(_place) ? 1.f : 0.f};
    case Kind::Other:
        return {_count ? ReadWhole().get<float>() : 0};
    }
    return all;
}

AnimatedMember::Numbers AnimatedMember::Read() const
{
    if (!*_life)
        return {};
    auto numbers = ReadAll();
    // Brings the picked part to the front: "a" of (0.1, 0.2, 0.3, 0.8) gives 0.8 first. Callers
    // should use just the first _count numbers.
    std::rotate(numbers.begin(), numbers.begin() + _first, numbers.end());
    return numbers;
}

void AnimatedMember::Write(const Numbers& numbers)
{
    if (!*_life || !_count)
        return;
    // The node's setters take whole values, so the other parts are read first: writing 5 to
    // "Position.y" at (1, 2, 3) sets (1, 5, 3).
    auto all = ReadAll();
    std::copy_n(numbers.begin(), _count, all.begin() + _first);
    switch (_kind) {
    case Kind::Position:
        return _node->SetLocalPosition(Vector3{all[0], all[1], all[2]});
    case Kind::Scale:
        return _node->SetLocalScale({all[0], all[1]});
    case Kind::Rotation:
        return _node->SetLocalRotation(all[0]);
    case Kind::Active:
        return _node->SetActive(all[0] >= 0.5f);
    case Kind::Float:
        std::copy_n(all.begin() + _first, _count, static_cast<float*>(_place) + _first);
        return;
    case Kind::Integer:
        *static_cast<int*>(_place) = static_cast<int>(std::lround(all[0]));
        return;
    case Kind::Flag:
        *static_cast<bool*>(_place) = all[0] >= 0.5f;
        return;
    case Kind::Other:
        return WriteWhole(all[0]);
    }
}

Json AnimatedMember::ReadWhole() const
{
    if (!*_life || !_member)
        return nullptr;
    Utilities::JsonWriter writer;
    return _member->type->write(_place, writer);
}

void AnimatedMember::WriteWhole(const Json& value)
{
    if (!*_life)
        return;
    // The node's own values have no entry in a member table, so they can be changed through Write
    // alone.
    if (!_member)
        throw std::runtime_error("the member takes numbers");
    Utilities::JsonReader reader(_node->Path() + "." + _member->name);
    _member->type->read(value, _place, reader);
}

AnimatedMethod::AnimatedMethod(Node& root, std::string_view target)
{
    auto [node, name] = FindNode(root, target);
    auto [owner, method] = Cut(name, '.');
    auto [component, type] = FindComponent(node, owner);
    _life = component.Life();
    _object = &component;
    _method = type.table().FindMethod(method);
    if (!_method)
        throw std::runtime_error(fmt::format("{} describes no method {}", owner, method));
}

void AnimatedMethod::Call() const
{
    if (*_life)
        _method->call(_object);
}

} // namespace Corvanne
