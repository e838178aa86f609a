/*
 * Tests the layout code of the screens, the keys of offers and the pool of recycled rows. The
 * layout tests build small node trees, by hand or from JSON templates, then rebuild or play a
 * frame and compare positions or anchors with numbers worked out from the sizes. World and Screen
 * are shared by the tests, so each one that changes them has to put them back, mostly in the
 * destructor of its fixture.
 */
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/OfferKey.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Outside/Banner/BannerSafeArea.hpp"
#include "Core/Panels/Layout/CenteredGridLayoutGroup.hpp"
#include "Core/Panels/RecycledContainers/RecycledContainerComponent.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Screen.hpp"
#include "Tests/Core/Panels/SilentAdsMediator.hpp"
#include "Tests/CoreTest.hpp"

#include <fstream>

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;

struct Grid {
    const char* name;
    int children;
    Axis startAxis;
    ChildAlignment alignment;
    Vector2 last; // where the last child's middle stands, from the grid's upper left corner
};

// The numbers fit cells of 100 by 100, three to a line. A full line is 300 wide and centered in
// 320, so its middles stand at 60, 160 and 260. Two cells left over take 200 and stand at 110 and
// 210; a single one stands at 160, or at 50 when aligned to the left. In columns the same happens
// downwards: the seventh cell is alone in the third column, at 260, and halfway down the 300, at
// 150.
TEST(CenteredGridLayoutGroupTest, TheLastLineIsAlignedByItself)
{
    using enum ChildAlignment;
    constexpr auto rows = Axis::Horizontal, columns = Axis::Vertical;
    for (auto& grid :
         {Grid{"one left over", 7, rows, UpperCenter, {160, 250}},
          Grid{"two left over", 8, rows, UpperCenter, {210, 250}}, Grid{"full", 9, rows, UpperCenter, {260, 250}},
          Grid{"less than a line", 2, rows, UpperCenter, {210, 50}}, Grid{"to the left", 7, rows, UpperLeft, {50, 250}},
          Grid{"in columns", 7, columns, MiddleCenter, {260, 150}}}) {
        auto& node = World::Add(Node::Create("Grid"));
        node.Rect().Size = {320, 300};
        auto& layout = node.Add<CenteredGridLayoutGroup>();
        layout.StartAxis = grid.startAxis;
        layout.Alignment = grid.alignment;
        for (int i = 0; i < grid.children; ++i)
            node.AddChild("Cell").Rect();
        Layout::Rebuild(node);
        // The position is counted from the grid's middle with y upwards, the table from the upper
        // left corner with y downwards. Half the size, 160 and 150, converts one into the other:
        // (0, -100) becomes (160, 250).
        auto place = node.Children().back()->LocalPosition();
        EXPECT_NEAR(place.x + 160, grid.last.x, 0.01f) << grid.name;
        EXPECT_NEAR(150 - place.y, grid.last.y, 0.01f) << grid.name;
        node.Destroy();
    }
    World::Clear();
}

struct HighBanner final : SilentAdsMediator {
    int BannerHeight() const override { return 96; }
};

struct SafeAreaTest : CoreTest {
    ~SafeAreaTest() override
    {
        // Insets belong to the screen and not to the test, so they would shift the layouts of
        // whatever test runs next.
        World::Clear();
        Screen::SetInsets(0, 0, 0, 0);
    }
};

TEST_F(SafeAreaTest, ScreensKeepOffCameraHolesAndTheBanner)
{
    World::Start();
    auto container = Container::Create();
    container->Bind<CommonConfig>();
    auto& profile = container->Bind<CommonProfile>();
    container->Bind<Wallet>();
    container->Bind<HighBanner>();
    container->Build();
    auto height = Screen::Size().y;
    // The second inset is the lower one and the fourth the upper one. The upper 60 has no effect
    // on the tabs here, as TopCoefficient is 0.
    Screen::SetInsets(0, 30, 0, 60);
    auto canvas =
        Templates::Make(Utilities::Json::parse(R"({"Rect": {}, "Components": {"CanvasSafeArea": {"TopCoefficient": 0}},
        "Children": [{"Name": "SafeAreaTabs", "Rect": {"Anchor": "stretch"}, "Components": {"BannerSafeArea": {}}},
                     {"Name": "NoSafeArea", "Rect": {"Anchor": "stretch"}}]})"),
                        "canvas.json");
    // Anchors are fractions of the height, so they are multiplied by it before they are compared
    // with insets.
    auto& tabs = canvas->Find("SafeAreaTabs")->Rect();
    EXPECT_NEAR(tabs.AnchorMin.y * height, 30, 0.1f) << "before anybody knows of a banner";
    EXPECT_FLOAT_EQ(tabs.AnchorMax.y, 1);
    canvas->InjectAll(*container);
    World::Add(canvas);
    // The frame comes first, because the component takes up a changed profile while frames are
    // played.
    auto bottom = [&] {
        PlayFrames(1);
        return std::lround(tabs.AnchorMin.y * height);
    };
    // The lower inset and the banner add up: 30 + 96 = 126. Without a banner the 30 remain.
    EXPECT_EQ(bottom(), 126);
    profile.SubscriptionStatus = Orbisk::SubscriptionStatus::Trial;
    EXPECT_EQ(bottom(), 30);
    profile.SubscriptionStatus = Orbisk::SubscriptionStatus::ExpiredPaid;
    EXPECT_EQ(bottom(), 126);
    profile.NonConsumables.GetOrAdd("noads") = true;
    EXPECT_EQ(bottom(), 30);
    EXPECT_EQ(canvas->Find("NoSafeArea")->Rect().AnchorMin, Vector2());
}

TEST_F(SafeAreaTest, WindowsKeepOffCameraHolesOnScreensOfAnyHeight)
{
    World::Start();
    auto height = Screen::Size().y;
    Screen::SetInsets(0, 20, 0, 60);
    auto canvas = Templates::Make(Utilities::Json::parse(R"({"Rect": {}, "Children": [
        {"Name": "Popup", "Rect": {"Anchor": "center"}, "Components": {"InSafeArea": {}}},
        {"Name": "Store", "Rect": {"Anchor": "stretch"}, "Components": {"InSafeArea": {}}}]})"),
                                  "canvas.json");
    World::Add(canvas);
    auto& popup = canvas->Find("Popup")->Rect();
    auto& store = canvas->Find("Store")->Rect();
    PlayFrames(1);
    // The popup goes to the middle of what is left between the insets: (20 + height - 60) / 2 =
    // height / 2 - 20.
    EXPECT_NEAR(popup.AnchorMin.y * height, height / 2 - 20, 0.1f);
    EXPECT_NEAR(store.AnchorMin.y * height, 20, 0.1f);
    EXPECT_NEAR(store.AnchorMax.y * height, height - 60, 0.1f);
    // Taking the insets away must bring back the template's own anchors, so a shift may not build
    // on the one before.
    Screen::SetInsets(0, 0, 0, 0);
    PlayFrames(1);
    EXPECT_FLOAT_EQ(popup.AnchorMax.y, 0.5f);
    EXPECT_FLOAT_EQ(store.AnchorMax.y, 1);
}

TEST(OfferKeyTest, NamesTheOfferAndItsStart)
{
    // Month before day, two digits each, and hours up to 23. A start given without a time counts
    // as midnight. Changing the format would change the key of the same offer.
    EXPECT_EQ(GetOfferKey({"shop", "sale", {2024, 5, 14, 13, 5, 0}}), "shop_sale_05/14/2024 13:05:00");
    EXPECT_EQ(GetOfferKey({"shop", "sale", {2024, 5, 14}}), "shop_sale_05/14/2024 00:00:00");
}

struct Row final : Component, IRecycledCellView {
    std::string kind;
    // Counts the calls, so the test can tell that a row was prepared once and not twice.
    int prepared = 0;
    const std::string& CellIdentifier() const override { return kind; }
    Node& CellNode() const override { return GetNode(); }
    void PrepareToReuse() override { ++prepared; }
    static void Describe(MemberTable& table) { table.Member("Kind", &Row::kind); }
};
// Lets the templates below name Row as a component.
SCENE_COMPONENT(Row);

struct RecycledContainerTest : CoreTest {
    ~RecycledContainerTest() override { World::Clear(); }
};

TEST_F(RecycledContainerTest, RowsOutliveTheListThatShowedThem)
{
    World::Start();
    // Each file becomes a template with a single Row whose Kind is the file's own name, for
    // example {"Components": {"Row": {"Kind": "tall"}}}.
    for (auto kind : {"tall", "flat"})
        std::ofstream(data.path / kind) << R"({"Components": {"Row": {"Kind": ")" << kind << "\"}}}";
    auto container = Container::Create();
    auto& manager = container->Bind<RecycledContainerManager>();
    auto scene = Templates::Make(
        Utilities::Json::parse(R"({"Components": {"RecycledContainerComponent": {"ContainerName": "Store",
            "CustomContainerName": "ignored", "Items": [{"Template": ")" +
                               (data.path / "tall").string() + R"(", "PreCreatedItemsCount": 2}, {"Template": ")" +
                               (data.path / "flat").string() + R"(", "PreCreatedItemsCount": 1}]}}})"),
        "scene");
    scene->InjectAll(*container);
    auto& node = World::Add(scene);
    // Gives up the test's own handle, so that it does not keep the tree alive beyond Destroy.
    scene.reset();
    ASSERT_EQ(manager.Get("ignored"), nullptr);
    auto& pool = *manager.Get("Store");
    auto flat = pool.GetRecycledCellView("flat");
    ASSERT_NE(flat, nullptr);
    // One flat row was made beforehand and it is out, so the pool gives null instead of making
    // another. Of the 2 + 1 rows, two are left in the pool.
    EXPECT_EQ(pool.GetRecycledCellView("flat"), nullptr);
    EXPECT_EQ(pool.Count(), 2u);
    auto& list = World::Add(Node::Create("List"));
    flat->CellNode().SetParent(&list);
    EXPECT_TRUE(flat->CellNode().IsActiveInHierarchy());
    pool.RecycleCell(*flat);
    EXPECT_FALSE(flat->CellNode().IsActiveInHierarchy());
    // The row was recycled before its list ends. It must no longer hang below the list, or it
    // would be destroyed with it and the check of prepared would read a dead row.
    list.Destroy();
    pool.PrepareToReuse();
    EXPECT_EQ(static_cast<Row*>(flat)->prepared, 1);
    // The container signs off from the manager together with its node.
    node.Destroy();
    EXPECT_EQ(manager.Get("Store"), nullptr);
}

} // namespace

} // namespace Corvanne::Core
