/*
 * Puts every registered component class on a node of its own and lets it live for a moment, first
 * in a level and then in the menu. SceneWriter makes the scene data, with a child node for each
 * required reference, and Try places it and adds neighbours for as long as the error asks for one.
 * The list "left" carries the state between the two passes: TryAll empties it and puts back the
 * classes whose first error is about something not bound. The second pass therefore sees only what
 * the first couldn't host, and what is left after both is a failure.
 */
#include "Core/App/BaseApp.hpp"
#include "Core/App/Bootstrap/Bootstrapper.hpp"
#include "Core/App/Bootstrap/Installer.hpp"
#include "Engine/Scene/References.hpp"
#include "Modules/Menu/PimbrelMenuMainPanel.hpp"
#include "Tests/Modules/GameTest.hpp"

#include <regex>

namespace Corvanne::Pimbrel {

namespace {

using Utilities::Json;

// Scene data for any component class: whatever it requires stands on nodes below it.
struct SceneWriter {
    std::shared_ptr<Node> examples = Node::Create("Examples"); // one of each class

    SceneWriter()
    {
        // Each example is named after its class, because TypeFor offers these names as references
        // and NodeWith finds the holder of a member by them.
        for (auto type : ComponentType::All())
            examples->AddChild(type->name).AddUnfinished(*type);
    }

    // Calls itself for each required member: the member refers to a child by the member's own
    // name, and that child carries a class which may need children in turn. A class that requires
    // nothing ends the descent.
    Json NodeWith(const ComponentType& type, const std::string& name) const
    {
        Json members = Json::object(), children = Json::array();
        for (auto& member : type.table().Members())
            if (member.required) {
                members[member.name] = ReferenceTo(member.name, member);
                children.push_back(NodeWith(TypeFor(member, *examples->Find(type.name)->Components()[0]), member.name));
            }
        return {{"Name", name}, {"Components", {{type.name, members}}}, {"Children", children}};
    }

private:
    static Json ReferenceTo(const std::string& name, const Utilities::MemberInfo& member)
    {
        return member.type->list ? Json::array({name}) : Json(name);
    }
    // The simplest class that the reference accepts.
    const ComponentType& TypeFor(const Utilities::MemberInfo& member, Component& holder) const
    {
        // The examples serve as the scene, so a class name read as a reference leads to the
        // example of that class.
        Detail::ReferenceScope scope{examples.get(), examples.get()};
        Utilities::JsonReader reader(member.name, {}, &scope);
        const ComponentType* found = nullptr;
        for (auto type : ComponentType::All())
            try {
                // Reading is the test itself: a class that doesn't fit throws a JsonError and is
                // passed over. The value lands in the example that holds the member, not in a
                // placed node.
                member.type->read(ReferenceTo(type->name, member), member.In(&holder), reader);
                // Fewer members win, and between equals the class that came first stays.
                if (!found || type->table().Members().size() < found->table().Members().size())
                    found = type;
            } catch (const Utilities::JsonError&) {
            }
        return found ? *found : throw std::logic_error("No component fits " + member.name);
    }
};

// Every component class on a node of its own, even those that no scene uses yet.
struct ComponentsTest : GameTest {
    SceneWriter writer;
    std::vector<const ComponentType*> left; // for another module

    ComponentsTest()
    {
        for (auto type : ComponentType::All()) {
            // One object is made just to learn its dynamic type.
            auto made = type->make();
            if (!dynamic_cast<Core::Installer*>(made.get()) && !dynamic_cast<Core::BaseApp*>(made.get()) &&
                !dynamic_cast<Core::Bootstrapper*>(made.get())) // they start the game anew
                left.push_back(type);
        }
    }

    void Place(const Json& json, Container& module)
    {
        try {
            auto node = Templates::Make(json, "test");
            node->InjectAll(module);
            auto& placed = World::FindActive("GamePopups")->AddChild(node);
            Play(0.1);
            placed.Destroy();
            Play(0.1);
        } catch (const std::exception& e) {
            errors.push_back(e.what());
        }
    }
    // Whatever lacks a neighbour says so, and gets one as from a designer.
    void Try(const ComponentType& type, Container& module)
    {
        auto json = writer.NodeWith(type, type.name);
        std::regex lacks(type.name + " lacks a (\\w+)");
        // The comma runs Place before each check, so every round tries the data as it has grown.
        // The loop ends when there is no error or the first one asks for no neighbour.
        for (std::smatch found; Place(json, module), !errors.empty() && std::regex_search(errors[0], found, lacks);) {
            // The name is copied out of the match here, since the match points into errors[0],
            // which is cleared below.
            auto neighbour = found[1] == "Selectable" ? "Button" : found[1].str();
            json["Components"][neighbour] = Json::object();
            errors.clear();
        }
    }
    void TryAll(Container& module)
    {
        // The old list is taken out first, so that push_back below fills a new one and doesn't
        // disturb the loop.
        for (auto type : std::exchange(left, {})) {
            Try(*type, module);
            if (!errors.empty() && errors[0].contains("is not bound"))
                left.push_back(type);
            else if (!errors.empty() && !IsToldToDesigners(errors[0]))
                ADD_FAILURE() << type->name << ": " << testing::PrintToString(errors);
            errors.clear();
        }
    }
    static bool IsToldToDesigners(const std::string& error)
    {
        return error.contains("has an invalid list of objects") || error.contains("no controller has no state") ||
               error.contains("Use new AudioService instead") || error.contains("Can't found settings for ''");
    }
};

} // namespace

TEST_F(ComponentsTest, AllOfThemCanLiveInALevelOrInTheMenu)
{
    WaitForBoard();
    TryAll(Module());
    Tap("Pause");
    Tap("Menu");
    TryAll(*Container::Of(WaitFor("PimbrelMenuMainPanel").Require<PimbrelMenuMainPanel>()));
    for (auto type : left)
        ADD_FAILURE() << type->name << " needs what neither of them has";
}

} // namespace Corvanne::Pimbrel
