// Scenes, panels and board pieces are JSON text in Assets/: nodes with components and their described members.
//
//     { "Name": "Play", "Rect": { "Anchor": "bottom", "Position": [0, 200], "Size": [620, 190] },
//       "Components": { "Image": { "Sprite": "Art/UI/button_green.svg" }, "Button": {} },
//       "Children": [ { "Template": "Templates/Badge.json", "Set": { "Count:Label.Text": "3" } } ] }
//
// A "Rect" that stretches has "Margins" in place of its size: left, bottom, right, top. "Set" changes members of nodes
// inside the template, "Node/Path:Component.Member".
//
// A member that refers to another node or component is a path from the node that holds it ("Title", "../Card", "" for
// the node itself) or, with a slash in front, from the root of its own file. An unknown component, member or path, and
// a required reference left empty, are errors that name file, node and member.
#pragma once

#include "Engine/Scene/World.hpp"

#include <memory>
#include <string>
#include <string_view>

namespace Corvanne {

class Templates {
public:
    // A fresh copy of what the file describes, not yet in the world and not injected.
    static std::shared_ptr<Node> Make(std::string_view path);
    // The same from JSON at hand; the source is named in errors.
    static std::shared_ptr<Node> Make(const Utilities::Json& json, std::string_view source);
    // Makes, injects, and only then puts it under the parent (or at the top of the world), where it comes alive.
    static Node& Spawn(std::string_view path, Node* parent, Container* container = nullptr);
    // Forgets the parsed files, so that edited ones are read again.
    static void ForgetFiles();
};

// Scenes are templates that stand at the top of the world, found by their file's name.
class Scenes {
public:
    // Loads Assets/Scenes/<name>.json beside what is there. If a container is to be made from it, pass activate =
    // false: its root then stays inactive until it is injected and activated.
    static Node& Load(std::string_view name, bool activate = true);
    static void Unload(Node& scene);
    static Node* Find(std::string_view name);
    static int Count();
    static Node* Active();
    static void SetActive(Node& scene);
    // At the end of the frame everything is destroyed and this scene loaded alone.
    static void LoadAlone(std::string_view name);
    // Loading a scene alone leaves this root standing.
    static void Keep(Node& root);
};

// Names of node layers, by which cameras choose.
class Layers {
public:
    static int Index(std::string_view name); // -1 if there is none
    static std::string_view Name(int index);
};

} // namespace Corvanne

namespace Corvanne::Utilities {

template <>
struct JsonValue<RectTransform> {
    static void Read(const Json& json, RectTransform& value, JsonReader& reader);
    static Json Write(const RectTransform& value, JsonWriter& writer);
};

} // namespace Corvanne::Utilities
