/*
 * Builds nodes from JSON templates and checks the finished tree, or the message when the data is
 * broken. Counter is a component made for these tests: its member table tells the templates which
 * members they may set, and Created records what was set by then. The fixture writes its files
 * into a temporary asset folder, and a template can take in another one by file name and change
 * parts of it with "Set".
 */
#include "Engine/Scene/Templates.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

struct Counter : Component {
    int Count = 0;
    Handle<Node> Badge;
    Handle<Counter> Other;
    // Stays -1 until Created runs, then holds the Count of that moment, which shows whether
    // members were set first.
    int createdWith = -1;
    void Created() override { createdWith = Count; }
    static void Describe(MemberTable& table)
    {
        table.Member("Count", &Counter::Count);
        // A template that leaves this out is an error, while Other may stay unset.
        table.Member("Badge", &Counter::Badge).Required();
        // Templates write this as the path of a node too, and the Counter on that node is taken.
        table.Member("Other", &Counter::Other);
    }
};
SCENE_COMPONENT(Counter);

namespace {

struct TemplatesTest : testing::Test {
    std::filesystem::path before = Assets::Folder();
    Core::TemporaryFolder folder;

    TemplatesTest()
    {
        Write("Badge.json", R"({"Name":"Badge","Components":{"Counter":{"Badge":""}},"Children":[{"Name":"Dot"}]})");
        Assets::SetFolder(folder.path);
    }
    ~TemplatesTest() override
    {
        // The nodes go first, then the template files read so far, so that the next test does not
        // meet a file of the same name from this folder.
        World::Clear();
        Templates::ForgetFiles();
        Assets::SetFolder(before);
    }
    void Write(const std::string& name, const std::string& text) { folder.Write(name, text); }
    // Gives the message of whatever was thrown while reading or making the template, or "none" if
    // nothing was, so data wrongly accepted fails the comparison as well.
    std::string ErrorOf(const std::string& text)
    {
        try {
            Templates::Make(Utilities::ParseJson(text, "card.json"), "card.json");
            return "none";
        } catch (const std::exception& error) {
            return error.what();
        }
    }
};

} // namespace

TEST_F(TemplatesTest, MembersReferencesAndNestedTemplatesAreSetBeforeCreated)
{
    // In "Set" the part before the colon is a path from the nested template's top node, and
    // nothing there means that node itself. So Count becomes 9 on Badge, and Dot is scaled to 2.
    // Paths in "Components" start at the node that has the component.
    Write("Card.json", R"({
        "Name": "Card", "Rect": {"Anchor": "stretch", "Margins": [10, 20, 30, 40]},
        "Components": {"Counter": {"Count": 2, "Badge": "Row/Badge", "Other": "Row/Badge"}},
        "Children": [{"Name": "Row", "Active": false, "Children": [
            {"Template": "Badge.json", "Position": [3, 4], "Set": {":Counter.Count": 9, "Dot:Scale": 2}}]}]})");
    auto& screen = World::Add(Node::Create("Screen"));
    screen.Rect().Size = {100, 200};
    auto& card = Templates::Spawn("Card.json", &screen);
    auto counter = card.Get<Counter>();
    EXPECT_EQ(counter->createdWith, 2);
    // Badge sits under the inactive Row, and its Created has run all the same, after "Set" was
    // applied.
    EXPECT_EQ(counter->Other->createdWith, 9);
    EXPECT_EQ(counter->Badge->Path(), "Screen/Card/Row/Badge");
    EXPECT_EQ(counter->Other->Badge, card.Find("Row/Badge"));
    EXPECT_EQ(card.Find("Row/Badge/Dot")->LocalScale(), (Vector2{2, 2}));
    // The screen reaches from -50 to 50 and from -100 to 100. The margins are left, bottom, right
    // and top: -50 + 10 and -100 + 20 give this corner, 50 - 30 and 100 - 40 the opposite one.
    EXPECT_EQ(card.WorldCorners()[0], (Vector2{-40, -80}));
    EXPECT_EQ(card.WorldCorners()[2], (Vector2{20, 60}));
}

TEST_F(TemplatesTest, ARecycledPieceKeepsItsOwnReferences)
{
    auto& badge = Templates::Spawn("Badge.json", nullptr);
    auto& counter = badge.Require<Counter>();
    Handle<Node> outside = badge;
    // Recycling ends the handles held outside the piece, but the one its own Counter holds to it
    // must go on working. Destroy ends that one too.
    badge.Recycle();
    EXPECT_FALSE(outside);
    EXPECT_EQ(counter.Badge.Get(), &badge);
    badge.Destroy();
    EXPECT_FALSE(counter.Badge);
}

TEST_F(TemplatesTest, BrokenDataGivesAnErrorThatNamesThePlace)
{
    // Names itself as its child, so making it would never end unless the repetition is noticed.
    Write("Loop.json", R"({"Children":[{"Template":"Loop.json"}]})");
    struct Case {
        const char* text;
        const char* error;
    };
    // Messages are compared whole. They begin with the file, then the path of the node, where one
    // without a name appears as Node, then the component or member. Where Other is the broken
    // reference, Badge is set properly, so that the missing required reference is not what gets
    // reported.
    for (auto& [text, error] : {
             Case{R"({"Name":"Card","Components":{"Buton":{}}})",
                  "card.json: Card.Components: there is no component class Buton"},
             Case{R"({"Name":"Card","Components":{"Counter":{"Cuont":1}}})",
                  "card.json: Card.Counter: Cuont: there is no member of this name"},
             Case{R"({"Name":"Card","Components":{"Counter":{"Badge":"Nowhere"}}})",
                  "card.json: Card.Counter: Badge: there is no node \"Nowhere\""},
             Case{R"({"Name":"Card","Components":{"Counter":{"Badge":"","Other":"A"}},"Children":[{"Name":"A"}]})",
                  "card.json: Card.Counter: Other: Card/A has no Counter"},
             Case{R"({"Name":"Card","Children":[{"Name":"A","Components":{"Counter":{}}}]})",
                  "card.json: Card/A.Counter.Badge: this reference must be set"},
             Case{R"({"Name":"Card","Colour":"red"})", "card.json: Card.Colour: a node has no member of this name"},
             Case{R"({"Name":"Card","Rect":{"Anchor":"middle"}})",
                  "card.json: Card.Rect: expected an anchor such as \"top-left\" or \"stretch\", found \"middle\""},
             Case{R"({"Children":[{"Template":"None.json"}]})",
                  "card.json: Node.Children: there is no template None.json"},
             Case{R"({"Children":[{"Template":"Loop.json"}]})", "Loop.json: this template contains itself"},
             Case{R"({"Children":[{"Template":"Badge.json","Set":{"Dat:Active":false}}]})",
                  "card.json: Node/Badge.Set.Dat:Active: there is no such node"},
             Case{R"([1])", "card.json: Children: expected a node, found [1]"},
         })
        EXPECT_EQ(ErrorOf(text), error);
}

} // namespace Corvanne
