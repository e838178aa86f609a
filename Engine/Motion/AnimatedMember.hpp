#pragma once

#include "Engine/Scene/Node.hpp"

#include <array>
#include <memory>
#include <string_view>

namespace Corvanne {

// One member of a node or component that clips move. It is found once by its written name ("Card/Title:Label.Color.a")
// and then read and written without looking anything up.
class AnimatedMember {
public:
    using Numbers = std::array<float, 4>;

    // Throws if there is no such member.
    AnimatedMember(Node& root, std::string_view target);

    int Count() const { return _count; } // how many numbers it has; 0 if it can only be written whole
    Numbers Read() const;
    void Write(const Numbers& numbers);
    // As scene data writes it.
    Utilities::Json ReadWhole() const;
    void WriteWhole(const Utilities::Json& value);

private:
    enum class Kind { Position, Scale, Rotation, Active, Float, Integer, Flag, Other };

    void FindOwn(Node& node, std::string_view name);
    void FindIn(const MemberTable& table, void* object, std::string_view name);
    void PickPart(std::string_view part);
    Numbers ReadAll() const;

    Handle<Node> _node;
    std::shared_ptr<bool> _life; // of the node or component that holds it
    Kind _kind = Kind::Other;
    const Utilities::MemberInfo* _member = nullptr;
    void* _place = nullptr;
    int _first = 0;
    int _count = 0;
};

// A described method that an event of a clip calls: "Card:PanelSounds.PlaySwish".
class AnimatedMethod {
public:
    // Throws if there is no such method.
    AnimatedMethod(Node& root, std::string_view target);
    void Call() const; // nothing once the component is gone

private:
    std::shared_ptr<bool> _life;
    void* _object;
    const Utilities::MethodInfo* _method;
};

} // namespace Corvanne
