// What the player sees: colours at places of the drawn screen.
#include "Engine/Application.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Container/GuiPages.hpp"
#include "Engine/Log.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Render/ParticleSystem.hpp"
#include "Engine/Render/Picture.hpp"
#include "Engine/Render/RectMask.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Render/SceneDrawer.hpp"
#include "Engine/Render/SortingGroup.hpp"
#include "Engine/Render/SpriteMask.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "Tests/TemporaryFolder.hpp"
#include "Utilities/Random.hpp"

#include <SDL2/SDL_image.h>
#include <csignal>
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <thread>
#include <unistd.h>

namespace Corvanne {

namespace {

constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1}, White{1, 1, 1, 1}, Black{0, 0, 0, 1};

// Gives a pixel as six hex digits, red first. Places count from the lower left corner, while a
// surface's rows start at the top: in a picture 960 high, y 0 is row 959. The surface must have
// four bytes a pixel, with red, green and blue leading, and the place must lie inside it.
std::string At(const SDL_Surface& picture, int x, int y)
{
    auto pixel = static_cast<const std::uint8_t*>(picture.pixels) + (picture.h - 1 - y) * picture.pitch + x * 4;
    return fmt::format("{:02X}{:02X}{:02X}", pixel[0], pixel[1], pixel[2]);
}

// A window of 540 x 960 pixels: 270 x 480 of them are one unit of a canvas of 2 x 2 units. Every test draws its
// pictures anew: those in the machine's cache may come from an older program.
struct RenderTest : testing::Test {
    std::filesystem::path assets = Assets::Folder();
    Core::TemporaryFolder folder;
    // Owned by the world. A test that stops and starts the application loses this one and has to
    // point here at a new camera before it calls Square.
    Camera* camera;
    Surface seen;
    const char* usualCache = std::getenv("XDG_CACHE_HOME");
    // A copy of the text, because setenv in the constructor may overwrite what getenv pointed to.
    // It is also empty when the variable was unset, and then the destructor removes the variable
    // again.
    std::string cache = usualCache ? usualCache : "";

    RenderTest()
    {
        setenv("XDG_CACHE_HOME", (folder.path / "Cache").c_str(), 1);
        Application::Start(
            {.Width = 540, .Height = 960, .Offscreen = true, .SteppedTime = true, .DataFolder = folder.path / "Data"});
        camera = &World::Add(Node::Create("Camera")).Add<Camera>();
        camera->Background = Black;
        camera->OrthographicSize = 4.8f; // 100 pixels a unit
    }
    ~RenderTest() override
    {
        Application::Stop();
        Application::Reset();
        Time::Reset();
        Assets::SetFolder(assets);
        cache.empty() ? unsetenv("XDG_CACHE_HOME") : setenv("XDG_CACHE_HOME", cache.c_str(), 1);
    }

    // A plain square in the world, its middle at a place in pixels.
    SpriteRenderer& Square(Vector2 middle, float size, Color color, Node* parent = nullptr)
    {
        auto& node = parent ? parent->AddChild("Square") : World::Add(Node::Create("Square"));
        node.SetWorldPosition(camera->ScreenToWorld(middle));
        auto& square = node.Add<SpriteRenderer>();
        // The division fits only a view of 100 pixels a unit. In a window 480 high the same camera
        // has 50, and a size of 60 covers 30 pixels.
        square.Size = {size / 100, size / 100};
        square.Color = color;
        return square;
    }
    // A picture of one colour.
    Node& Painted(Vector2 middle, int size, Uint32 color)
    {
        Surface surface(SDL_CreateRGBSurfaceWithFormat(0, size, size, 32, SDL_PIXELFORMAT_RGBA32));
        // On a little-endian machine this format reads the number as alpha, blue, green, red:
        // 0xff0000ff is opaque red and 0xff00ff00 opaque green.
        SDL_FillRect(surface.get(), nullptr, color);
        auto& square = Square(middle, static_cast<float>(size), White);
        square.Sprite = Sprite::FromPixels(std::move(surface));
        return square.GetNode();
    }
    // 1080 x 1920 units: two to a pixel.
    Node& NewCanvas(std::string name = "Canvas")
    {
        auto& node = World::Add(Node::Create(std::move(name)));
        node.Add<Canvas>();
        return node;
    }
    Image& Plain(Node& parent, Vector2 position, Vector2 size, Color color)
    {
        auto& node = parent.AddChild("Plain");
        // Counts from the middle of the parent, in canvas units: {400, 0} on a bare canvas lies
        // 200 pixels right of 270, at 470.
        node.Rect().Position = position;
        node.Rect().Size = size;
        auto& image = node.Add<Image>();
        image.Color = color;
        return image;
    }
    void Write(const std::string& name, std::string_view text) { folder.Write(name, text); }

    // Plays a frame and looks.
    void Look(int frames = 1)
    {
        while (frames-- > 0)
            Application::Frame();
        // At reads this picture and not the living screen, so a change to the scene counts only
        // after the next Look.
        seen = Renderer::Picture();
    }
    std::string At(int x, int y) { return Corvanne::At(*seen, x, y); }
};

} // namespace

TEST_F(RenderTest, WorldAndScreenAgree)
{
    Square({100, 200}, 40, Red);
    camera->GetNode().SetWorldPosition({0.5f, -1, 0}); // moves everything 50 pixels left and 100 up
    Look();
    EXPECT_EQ(At(50, 300), "FF0000");
    // The square reaches 20 pixels from its middle at 50, so its left edge is at 30: 32 is just
    // inside and 28 just outside.
    EXPECT_EQ(At(32, 300), "FF0000");
    EXPECT_EQ(At(28, 300), "000000");
    EXPECT_EQ(camera->WorldToScreen(camera->ScreenToWorld({17, 31})), (Vector2{17, 31}));
}

TEST_F(RenderTest, NothingIsSeenOfThePictureThatLayInTheSameTextureBefore)
{
    // Four large ones fill a texture; the fifth and then the red one are alone in the next.
    constexpr Uint32 red = 0xff0000ff, green = 0xff00ff00;
    std::vector<Node*> large;
    for (int i = 0; i < 5; ++i)
        large.push_back(&Painted({270, 480}, 390, green));
    Look();
    for (auto node : large)
        node->SetActive(false);
    large.back()->Destroy();
    Look();
    auto& moving = Painted({270, 480}, 240, red);
    for (int step = 0; step < 8; ++step) {
        // 0.0017 units are 0.17 pixels. The edges come to lie between pixels, where drawing can
        // mix in whatever lies beside the picture in its texture.
        moving.SetWorldPosition(moving.WorldPosition() + Vector3(0.0017f, 0.0017f, 0));
        Look();
        // Looks at the green part only, along a row from 120 to 419 and a column from 330 to 629.
        // The red square covers about 150 to 390, so both run some 30 pixels past its edges.
        for (int at = 120; at < 420; ++at)
            EXPECT_EQ(At(at, 480).substr(2, 2) + At(270, at + 210).substr(2, 2), "0000") << at;
    }
    EXPECT_EQ(At(270, 480), "FF0000");
}

TEST_F(RenderTest, APictureThatHadToMakeRoomComesBack)
{
    constexpr Uint32 red = 0xff0000ff, green = 0xff00ff00;
    auto& first = Painted({270, 480}, 390, red);
    Look();
    // Hidden while 100 others, 25 textures' worth, are drawn, the first picture may lose its
    // place. Shown again, it has to come back from its sprite and not from whatever lies there
    // now.
    first.SetActive(false);
    std::vector<Node*> others;
    for (int i = 0; i < 100; ++i) // four fill a texture
        others.push_back(&Painted({270, 480}, 390, green));
    Look();
    for (auto node : others)
        node->SetActive(false);
    Look(5);
    first.SetActive(true);
    Look();
    EXPECT_EQ(At(270, 480), "FF0000");
}

TEST_F(RenderTest, TheLogNamesAPictureThatNobodyCanSee)
{
    auto drawing = [](std::string_view content) {
        return fmt::format("<svg xmlns='http://www.w3.org/2000/svg' width='40' height='40'>{}</svg>", content);
    };
    Write("Art/text.svg", drawing("<text y='20'>Cake</text>"));
    // A good drawing stands inside the comment, and the real element is empty. Whoever searches
    // the text for the first svg tag would take the wrong one.
    Write("Art/comment.svg", "<!-- " + drawing("") + " --><svg></svg>");
    Write("Art/red.svg", drawing("<rect width='40' height='40' fill='#f00'/>"));
    Assets::SetFolder(folder.path);
    std::vector<std::string> log;
    auto listening = Log::Listen([&](auto, auto& line) { log.push_back(line); });
    auto& image = Plain(NewCanvas(), {0, 0}, {}, White);
    for (auto name : {"Art/text.svg", "Art/comment.svg", "Art/red.svg"})
        for (float size : {100, 200, 300}) {
            image.Sprite = name;
            image.GetNode().Rect().Size = {size, size};
            Look(6);
        }
    EXPECT_THAT(log, testing::ElementsAre("Art/text.svg shows nothing",
                                          testing::StartsWith("Art/comment.svg can't be drawn: ")));
    EXPECT_EQ(At(270, 480), "FF0000") << "what couldn't show those shows the next";
}

TEST_F(RenderTest, JoinedPicturesNeverShowWhereTheyMeet)
{
    auto& both = World::Add(Node::Create("Both"));
    for (float y : {200.f, 260.f}) {
        Surface surface(SDL_CreateRGBSurfaceWithFormat(0, 60, 60, 32, SDL_PIXELFORMAT_RGBA32));
        SDL_FillRect(surface.get(), nullptr, 0xff0000ff);
        // Half transparent, so that an overlap would be seen as well as a gap: where both are
        // drawn, the red is stronger.
        auto& square = Square({200, y}, 60, {1, 1, 1, 0.5f}, &both);
        square.Sprite = Sprite::FromPixels(std::move(surface));
        square.IsJoined = true;
    }
    auto start = both.WorldPosition();
    auto check = [&](float up) {
        both.SetWorldPosition(start + Vector3(0, up, 0));
        Look();
        // The squares of 60 around 200 and 260 meet at 230. Seven steps of 0.17 pixels move that
        // by at most 1.19, of which the whole pixel counts; the colour 20 pixels below the seam is
        // the measure.
        int seam = 230 + static_cast<int>(up * 100);
        for (int y = seam - 30; y < seam + 30; ++y)
            EXPECT_EQ(At(200, y), At(200, seam - 20)) << y << ", moved by " << up;
    };
    for (int step = 1; step < 8; ++step)
        check(0.0017f * static_cast<float>(step));
}

TEST_F(RenderTest, AColumnOfJoinedPicturesHasNoGapAtAnySize)
{
    Surface surface(SDL_CreateRGBSurfaceWithFormat(0, 8, 8, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_FillRect(surface.get(), nullptr, 0xff0000ff);
    auto red = Sprite::FromPixels(std::move(surface));
    for (int i = -3; i <= 3; ++i) {
        auto& square = Square({270, 480}, 60, White);
        square.GetNode().SetWorldPosition({0, static_cast<float>(i) * 1.1f, 0});
        square.Size = {1.1f, 1.1f};
        square.Sprite = red;
        square.IsJoined = true;
    }
    // Often their edges come to lie in the middle of a pixel.
    for (float size = 4; size < 12; size += 0.1f) {
        camera->OrthographicSize = size;
        Look();
        // A unit has 480 / size pixels, so 1600 / size pixels are 3.33 units. The seven squares of
        // 1.1 reach 3.85 units from the middle, so the places looked at stay inside the column.
        for (int y = 480 - static_cast<int>(1600 / size); y < 480 + static_cast<int>(1600 / size); ++y)
            EXPECT_EQ(At(270, y), "FF0000") << y << ", size " << size;
    }
}

TEST_F(RenderTest, LayersThenOrdersThenDepthThenTheTreeDecideWhatIsInFront)
{
    // Each pair lies at a place of its own; the second of the two is in front without further ado.
    auto pair = [&](float x) {
        return std::pair<SpriteRenderer&, SpriteRenderer&>(Square({x, 100}, 20, Red), Square({x, 100}, 20, Green));
    };
    pair(50);
    auto byDepth = pair(100);
    byDepth.second.GetNode().SetWorldPosition(byDepth.second.GetNode().WorldPosition() + Vector3(0, 0, 1));
    auto byOrder = pair(150);
    byOrder.first.SortingOrder = 1;
    // Five units farther back, the red one would lose by depth; its order of 1 against 0 must win.
    byOrder.first.GetNode().SetWorldPosition(byOrder.first.GetNode().WorldPosition() + Vector3(0, 0, 5));
    auto byLayer = pair(200);
    byLayer.first.SortingLayer = SortingLayer::Item;
    byLayer.second.SortingOrder = 9;
    Look();
    EXPECT_EQ(At(50, 100), "00FF00");
    EXPECT_EQ(At(100, 100), "FF0000");
    EXPECT_EQ(At(150, 100), "FF0000");
    EXPECT_EQ(At(200, 100), "FF0000");
}

TEST_F(RenderTest, NothingComesBetweenThePartsOfAGroup)
{
    auto& box = World::Add(Node::Create("Box"));
    box.Add<SortingGroup>();
    // The orders -5 and 5 count among the parts alone. To the outside the box is one thing of
    // order 0, so the green square, also 0 but later in the tree, covers both.
    Square({100, 100}, 60, Red, &box).SortingOrder = -5;
    Square({100, 100}, 20, Blue, &box).SortingOrder = 5;
    auto& other = Square({100, 100}, 40, Green);
    Look();
    EXPECT_EQ(At(100, 100), "00FF00") << "the other one stands later in the tree";
    other.SortingOrder = -1;
    Look();
    EXPECT_EQ(At(100, 100), "0000FF");
    // 15 pixels from the middle is beyond the blue square's 10 and within the green one's 20, so
    // red here shows that even the part of order -5 lies in front of the green.
    EXPECT_EQ(At(115, 100), "FF0000");
}

TEST_F(RenderTest, CanvasesCoverTheWorldAndEachOtherByTheirOrders)
{
    auto &first = NewCanvas("First"), &second = NewCanvas("Second");
    Plain(first, {0, 0}, {200, 200}, Red);
    Plain(second, {0, 0}, {200, 200}, Green);
    // Order 100 counts only among the things of the world; a canvas of order 0 still covers it. At
    // 400 the square, which reaches to 420, shows beside the canvases' 220 to 320.
    Square({270, 480}, 300, Blue).SortingOrder = 100;
    Look();
    EXPECT_EQ(At(270, 480), "00FF00");
    EXPECT_EQ(At(400, 480), "0000FF");
    first.Get<Canvas>()->SortingOrder = 1;
    Look();
    EXPECT_EQ(At(270, 480), "FF0000");
    // A part of the lower canvas is lifted above the upper one.
    auto& lifted = Plain(second, {0, 0}, {100, 100}, White).GetNode().Add<Canvas>();
    lifted.OverrideSorting = true;
    lifted.SortingOrder = 2;
    Look();
    EXPECT_EQ(At(270, 480), "FFFFFF");
    EXPECT_EQ(At(310, 480), "FF0000");
}

TEST_F(RenderTest, AGroupFadesEverythingBelowIt)
{
    auto& canvas = NewCanvas();
    auto& group = canvas.AddChild("Group");
    group.Rect();
    group.Add<CanvasGroup>().Alpha = 0.5f;
    // Alphas multiply on the way down: 0.5 * 0.5 = 0.25, and a quarter of 255 on black is 64, or
    // 40 in hex. The white one beside the group keeps its full strength.
    Plain(group, {0, 0}, {200, 200}, White).Color.a = 0.5f;
    Plain(canvas, {400, 0}, {200, 200}, White);
    Look();
    EXPECT_EQ(At(270, 480), "404040");
    EXPECT_EQ(At(470, 480), "FFFFFF");
}

TEST_F(RenderTest, ALiftedCanvasLeavesTheMaskThatHoldsIt)
{
    auto& window = Plain(NewCanvas(), {0, 0}, {100, 100}, Red).GetNode();
    window.Add<RectMask>();
    auto& list = Plain(window, {0, 0}, {400, 400}, Green).GetNode();
    Look();
    // The window shows 245 to 295 and the list would reach from 170 to 370, so 340 is cut off
    // until the list gets a canvas that overrides the sorting.
    EXPECT_EQ(At(340, 480), "000000");
    list.Add<Canvas>().OverrideSorting = true;
    Look();
    EXPECT_EQ(At(340, 480), "00FF00");
}

TEST_F(RenderTest, AMaskShowsOnlyItsRectangle)
{
    auto& canvas = NewCanvas();
    auto& window = Plain(canvas, {0, 0}, {200, 200}, Red).GetNode();
    window.Add<RectMask>();
    auto& inner = Plain(window, {50, 0}, {200, 100}, Green).GetNode();
    inner.Add<RectMask>();
    // Both masks hold at once. The outer window is 220 to 320 across, the inner one 245 to 345 and
    // 455 to 505 upwards, so the huge blue one is left with 245 to 320.
    Plain(inner, {0, 0}, {1000, 1000}, Blue);
    Plain(canvas, {0, 300}, {1000, 100}, White);
    Look();
    EXPECT_EQ(At(300, 480), "0000FF");
    EXPECT_EQ(At(319, 480), "0000FF");
    EXPECT_EQ(At(321, 480), "000000") << "out of the outer window";
    EXPECT_EQ(At(300, 520), "FF0000") << "out of the inner window";
    EXPECT_EQ(At(500, 630), "FFFFFF") << "not under the mask at all";
}

TEST_F(RenderTest, DarknessHasHolesWhereMasksAre)
{
    Square({270, 480}, 800, White);
    auto& dark = Square({270, 480}, 800, {0, 0, 0, 0.5f});
    // Masked leaves the darkness out where a SpriteMask stands. With no active mask, as at the end
    // of the test, it is drawn everywhere.
    dark.Masked = true;
    dark.SortingOrder = 1;
    Square({100, 100}, 40, Green).SortingOrder = 2;
    auto& hole = World::Add(Node::Create("Hole"));
    hole.SetWorldPosition(camera->ScreenToWorld({300, 300}));
    // One unit is 100 pixels, so the hole reaches from 250 to 350 and 360 is dark again: half
    // black over white is 127.5, which may be rounded either way.
    hole.Add<SpriteMask>().Size = {1, 1};
    Look();
    EXPECT_EQ(At(300, 300), "FFFFFF");
    EXPECT_NEAR(std::stoi(At(360, 300).substr(0, 2), nullptr, 16), 0x80, 1);
    EXPECT_EQ(At(100, 100), "00FF00");
    hole.SetActive(false);
    Look();
    EXPECT_NEAR(std::stoi(At(300, 300).substr(0, 2), nullptr, 16), 0x80, 1);
}

TEST_F(RenderTest, BordersKeepTheirSizeWhenAPictureIsStretched)
{
    Write("Art/frame.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="60" height="60" viewBox="0 0 60 60">
        <rect width="60" height="60" fill="#ff0000"/><rect x="20" y="20" width="20" height="20" fill="#00ff00"/></svg>)");
    // Makes 20 units on each side a border. Stretched evenly to 400, the frame would be 133 units
    // thick instead, and the place at 183 would still be red.
    Write("Art/slices.json", R"({"frame.svg": {"Size": [60, 60], "Border": [20, 20, 20, 20]}})");
    Assets::SetFolder(folder.path);
    auto& image = Plain(NewCanvas(), {0, 0}, {400, 600}, White);
    image.Sprite = "Art/frame.svg";
    Look();
    // 200 x 300 pixels around the middle, with a frame of 10.
    for (auto [x, y] : {std::pair(173, 480), {367, 480}, {270, 333}, {270, 627}, {173, 333}})
        EXPECT_EQ(At(x, y), "FF0000") << x << ", " << y;
    for (auto [x, y] : {std::pair(183, 480), {357, 480}, {270, 343}, {270, 617}, {183, 343}})
        EXPECT_EQ(At(x, y), "00FF00") << x << ", " << y;
    image.Type = ImageType::Filled;
    // Half of the 200 pixels end at 270. The border of 10 belongs to the filled part, so 260 to
    // 270 is red and nothing is drawn beyond.
    image.FillAmount = 0.5f;
    Look();
    EXPECT_EQ(At(267, 480), "FF0000") << "a half full bar ends with its border";
    EXPECT_EQ(At(275, 480), "000000");
}

TEST_F(RenderTest, PicturesAreSharpAtEverySizeAndHaveNoRim)
{
    // One white and one black half.
    Write("Art/halves.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20" viewBox="0 0 20 20">
        <rect width="10" height="20" fill="#ffffff"/><rect x="10" width="10" height="20" fill="#0000ff"/></svg>)");
    Assets::SetFolder(folder.path);
    camera->Background = White;
    auto& image = Plain(NewCanvas(), {0, 0}, {800, 800}, White);
    image.Sprite = "Art/halves.svg";
    Look();
    EXPECT_EQ(At(268, 480), "FFFFFF");
    EXPECT_EQ(At(271, 480), "0000FF");
    // Between two pixels the rim mixes white with white: no dark line may appear.
    image.GetNode().Rect().Position = {0.9f, 0.9f};
    Look();
    for (int x = 60; x < 80; ++x)
        EXPECT_EQ(At(x, 480), "FFFFFF") << x;
}

TEST_F(RenderTest, APictureIsMadeAnewWhenItsSizeStandsStill)
{
    Sprite coin("Art/UI/coin.svg");
    EXPECT_EQ(coin.At({100, 100}).Size, (Vector2{100, 100}));
    // While it grows, what there is will do.
    for (float size = 101; size < 120; ++size) {
        // A new drawing for each of the 19 sizes passed on the way would be wasted, so the one of
        // 100 is handed out while the size changes from frame to frame.
        EXPECT_EQ(coin.At({size, size}).Size.x, 100);
        Application::Frame();
    }
    // The size has to be asked for unchanged over some frames before its picture is made; four are
    // enough.
    for (int i = 0; i < 4; ++i, Application::Frame())
        coin.At({120, 120});
    EXPECT_EQ(coin.At({120, 120}).Size.x, 120);
    EXPECT_EQ(coin.At({100, 100}).Size.x, 100) << "both are kept";
}

// What a campaign brings draws with less room than the game's own, and after a long play there is little left.
TEST_F(RenderTest, AGuestHasItsLettersHoweverManyWereSeenBefore)
{
    struct Guest final : DrawModifier {
        void Apply(DrawScope&, SceneDrawer& drawer) override { drawer.TreatAsGuest(); }
    };
    auto& canvas = NewCanvas();
    auto write = [&](Node& parent) -> Label& {
        auto& node = parent.AddChild("Text");
        node.Rect().Size = {1080, 1920};
        return node.Add<Label>();
    };
    auto& own = write(canvas);
    own.Text = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    // 60 sizes of 26 letters are 1560 different shapes, to use up the room for letters. The text
    // is emptied afterwards, so none of them is still on the screen.
    for (own.FontSize = 200; own.FontSize < 320; own.FontSize += 2)
        Look(3);
    own.Text = "";
    auto& guest = canvas.AddChild("Guest");
    guest.Add<Guest>();
    auto& text = write(guest);
    text.Text = "I";
    text.FontSize = 501;
    Look(3);
    EXPECT_EQ(At(270, 480), "FFFFFF");
}

TEST_F(RenderTest, ABlurredCaptureMixesNeighboursAndKeepsTheRest)
{
    // Covers everything from 430 upwards, so 430 is where white and black mix to about half, while
    // 700 and 200 are too far off to change.
    Square({270, 700}, 540, White);
    Look();
    auto blurred = Screen::Capture(60);
    camera->Background = Red;
    Plain(NewCanvas(), {0, 0}, {1080, 1920}, White).Sprite = blurred;
    Look();
    EXPECT_EQ(At(270, 700), "FFFFFF");
    EXPECT_EQ(At(270, 200), "000000");
    EXPECT_NEAR(std::stoi(At(270, 430).substr(0, 2), nullptr, 16), 0x80, 20);
}

TEST_F(RenderTest, AKeptScreenCoversWhatComesAfterIt)
{
    auto& square = Square({100, 200}, 40, Red);
    Look();
    auto kept = Renderer::Snapshot();
    square.GetNode().Destroy();
    camera->Background = Green;
    Plain(NewCanvas(), {0, 0}, {1080, 1920}, White).Sprite = kept;
    Look();
    EXPECT_EQ(At(100, 200), "FF0000");
    // The places mirrored up and down, 960 - 200, and left and right, 540 - 100. They would be red
    // if the kept picture came back turned over.
    EXPECT_EQ(At(100, 760), "000000");
    EXPECT_EQ(At(440, 200), "000000");
    EXPECT_EQ(Corvanne::At(*Renderer::PixelsOf(kept), 100, 200), "FF0000");
}

TEST_F(RenderTest, PicturesOfOneSizeShareTheirTextureAndCallsToTheDriver)
{
    auto& canvas = NewCanvas();
    // The two pictures take turns, so with a texture for each of them every image would need a
    // call of its own, 100 instead of at most 2.
    for (int i = 0; i < 100; ++i)
        Plain(canvas, {0, static_cast<float>(i)}, {100, 100}, White).Sprite =
            i % 2 ? "Art/UI/coin.svg" : "Art/UI/heart.svg";
    Look();
    EXPECT_LE(Renderer::LastFrame().batches, 2);
}

// A window's frames draw only what has changed. Nothing of what was there before may be left.
TEST_F(RenderTest, AWindowShowsTheWholePictureAlthoughLittleOfItIsDrawn)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    for (int width : {270, 700}) { // the second one has room beside the picture
        Application::Stop();
        Application::Start({.Width = width, .Height = 480, .SteppedTime = true, .DataFolder = folder.path});
        camera = &World::Add(Node::Create("Camera")).Add<Camera>();
        camera->Background = Blue;
        camera->OrthographicSize = 4.8f;
        std::vector<SpriteRenderer*> squares;
        for (int i = 0; i < 6; ++i) {
            // Half transparent, so that a spot drawn twice or not cleared first shows in the
            // colour.
            squares.push_back(&Square({}, 60, {1, 0.2f * static_cast<float>(i), 0, 0.5f}));
            squares.back()->Masked = i == 2;
        }
        auto& hole = World::Add(Node::Create("Hole"));
        hole.Add<SpriteMask>().Size = {0.5f, 0.5f};
        auto read = [=] {
            std::vector<std::uint32_t> pixels(static_cast<std::size_t>(width) * 480);
            // Without a viewport the whole window is read, also the room beside the picture, where
            // something old could be left.
            SDL_RenderSetViewport(Renderer::Driver(), nullptr);
            SDL_RenderReadPixels(Renderer::Driver(), nullptr, SDL_PIXELFORMAT_RGBA32, pixels.data(), width * 4);
            return pixels;
        };
        Utilities::Random random(1);
        auto screen = Screen::Size();
        for (int round = 0; round < 40; ++round) {
            for (int frame = 0; frame < 5; ++frame, Application::Frame()) {
                auto& square = *squares[static_cast<std::size_t>(random.Next(6))];
                square.GetNode().SetWorldPosition(
                    camera->ScreenToWorld({static_cast<float>(random.Next(static_cast<int>(screen.x))),
                                           static_cast<float>(random.Next(480))}));
                square.SortingOrder = random.Next(3);
                square.GetNode().SetActive(random.Next(4) > 0);
                hole.SetActive(round % 3 > 0);
            }
            auto shown = read();
            // Draws the whole picture afresh. What the window held before, put together from the
            // changes of many frames, must be equal to it in each pixel.
            Renderer::Picture();
            ASSERT_TRUE(shown == read()) << round << ", " << width;
        }
    }
}

TEST_F(RenderTest, OverlaysAreDrawnAfterTheirCameraAndShowTheirLayers)
{
    auto &world = Square({270, 480}, 200, Red), &top = Square({270, 480}, 100, Green);
    world.SortingOrder = 1;
    top.GetNode().Layer = Layers::Index("UI");
    // Takes the one bit of the UI layer out of the mask, so this camera draws the other layers and
    // leaves the top square to the overlay.
    camera->CullingMask = ~(1 << top.GetNode().Layer);
    Look();
    EXPECT_EQ(At(270, 480), "FF0000");
    auto& overlay = World::Add(Node::Create("Overlay")).Add<Camera>();
    overlay.Kind = CameraKind::Overlay;
    overlay.CullingMask = 1 << top.GetNode().Layer;
    overlay.OrthographicSize = camera->OrthographicSize;
    Look();
    EXPECT_EQ(At(270, 480), "FF0000") << "it is on no camera's list";
    camera->Overlays.push_back(overlay);
    Look();
    EXPECT_EQ(At(270, 480), "00FF00");
    EXPECT_EQ(Camera::For(top.GetNode()), &overlay);
    EXPECT_EQ(Camera::For(world.GetNode()), camera);
}

TEST_F(RenderTest, ACanvasFillsTheScreenOfAnyShape)
{
    auto& canvas = NewCanvas();
    // A pixel is worth the larger of 1080 / width and 1920 / height, so that 1080 x 1920 units
    // find room in each shape: 600 x 800 gives 1.8 and 2.4, and 2.4 makes 1440 x 1920.
    struct {
        Vector2 window, screen, canvas;
    } cases[] = {
        {{540, 960}, {540, 960}, {1080, 1920}},
        {{540, 1170}, {540, 1170}, {1080, 2340}},  // a long phone sees more above and below
        {{600, 800}, {600, 800}, {1440, 1920}},    // a tablet more at the sides
        {{1920, 1000}, {750, 1000}, {1440, 1920}}, // a broad window shows a tablet in its middle
        {{300, 900}, {300, 700}, {1080, 2520}},
    };
    for (auto& shape : cases) {
        Screen::SetWindow(shape.window, shape.window);
        EXPECT_EQ(Screen::Size(), shape.screen);
        EXPECT_NEAR(canvas.LocalRect().width, shape.canvas.x, 0.1f);
        EXPECT_NEAR(canvas.LocalRect().height, shape.canvas.y, 0.1f);
        auto corner = camera->WorldToScreen(canvas.WorldCorners()[2]);
        EXPECT_NEAR(corner.x, shape.screen.x, 0.1f);
        EXPECT_NEAR(corner.y, shape.screen.y, 0.1f);
        // The window may be larger than the screen in it: in 1920 x 1000 the picture starts 585
        // pixels from the left, and the middles must still agree.
        auto middle = Screen::FromWindow(shape.window / 2);
        EXPECT_NEAR(middle.x, shape.screen.x / 2, 1);
        EXPECT_NEAR(middle.y, shape.screen.y / 2, 1);
    }
}

TEST_F(RenderTest, InABroadWindowThePictureStandsInTheMiddle)
{
    Application::Stop();
    Application::Start(
        {.Width = 1000, .Height = 600, .Offscreen = true, .SteppedTime = true, .DataFolder = folder.path});
    camera = &World::Add(Node::Create("Camera")).Add<Camera>();
    camera->Background = Black;
    // The picture is at most as broad as 3 to 4, so 600 high gives 450 wide and leaves (1000 -
    // 450) / 2 = 275 pixels on either side.
    ASSERT_EQ(Screen::Size(), (Vector2{450, 600}));
    Square({20, 40}, 100, Red).Masked = true; // 60 pixels, some of them beyond the left edge
    World::Add(Node::Create("Hole")).Add<SpriteMask>().Size = {0.1f, 0.1f};
    Application::Frame();
    Renderer::Picture(); // draws it once more; what was shown can't be read
    Surface window(SDL_CreateRGBSurfaceWithFormat(0, 1000, 600, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_Rect all{0, 0, 1000, 600};
    SDL_RenderSetViewport(Renderer::Driver(), nullptr);
    SDL_RenderReadPixels(Renderer::Driver(), &all, SDL_PIXELFORMAT_RGBA32, window->pixels, window->pitch);
    EXPECT_EQ(Corvanne::At(*window, 276, 40), "FF0000");
    EXPECT_EQ(Corvanne::At(*window, 700, 300), "000000");
    // The edges go on to the window's rim.
    EXPECT_EQ(Corvanne::At(*window, 10, 40), "FF0000");
    EXPECT_EQ(Corvanne::At(*window, 10, 300), "000000");
    EXPECT_EQ(Corvanne::At(*window, 990, 40), "000000");
}

TEST_F(RenderTest, AShotShowsTheWindow)
{
    Square({100, 200}, 40, Red);
    Plain(NewCanvas(), {0, 0}, {300, 300}, White).Sprite = "Art/UI/chest_1.svg";
    Look();
    Screen::Shot(folder.path / "Shots/one.png");
    Surface shot(IMG_Load((folder.path / "Shots/one.png").c_str()));
    ASSERT_TRUE(shot);
    // A PNG may be loaded in another format, with three bytes a pixel for instance, and At needs
    // four.
    shot.reset(SDL_ConvertSurfaceFormat(shot.get(), SDL_PIXELFORMAT_RGBA32, 0));
    ASSERT_EQ(shot->w, 540);
    ASSERT_EQ(shot->h, 960);
    for (int y = 0; y < 960; y += 7)
        for (int x = 0; x < 540; x += 7)
            ASSERT_EQ(Corvanne::At(*shot, x, y), At(x, y)) << x << ", " << y;
}

TEST_F(RenderTest, ParticlesLiveTheirTimeAndStopWhenTold)
{
    auto& node = World::Add(Node::Create("Confetti"));
    auto& confetti = node.Add<ParticleSystem>();
    confetti.Stop(true);
    // Three bursts of 5, at 0, 0.1 and 0.2 seconds. After 0.3 seconds all 15 live, since the first
    // ones last to 0.5; after 1.3 the last are long gone, at 0.7.
    confetti.Bursts = {{.Time = 0, .Count = 5, .Cycles = 3, .Interval = 0.1f}};
    confetti.Lifetime = {0.5f, 0.5f};
    Application::Frame(0.05);
    EXPECT_FALSE(confetti.IsPlaying());
    confetti.Play();
    Application::Frame(0.05);
    EXPECT_EQ(confetti.Count(), 5);
    for (int i = 0; i < 5; ++i)
        Application::Frame(0.05);
    EXPECT_EQ(confetti.Count(), 15);
    for (int i = 0; i < 20; ++i)
        Application::Frame(0.05);
    EXPECT_EQ(confetti.Count(), 0);
    EXPECT_FALSE(confetti.IsPlaying());
    confetti.Loop = true;
    confetti.Rate = 100;
    confetti.Play();
    for (int i = 0; i < 40; ++i)
        Application::Frame(0.05);
    // 100 a second living half a second make about 50 at a time, however long it plays; 40 leaves
    // room for the steps of the frames.
    EXPECT_GT(confetti.Count(), 40);
    confetti.Stop(true);
    EXPECT_FALSE(confetti.IsPlaying());
}

TEST_F(RenderTest, APictureThatFailsLeavesTheOthersAlone)
{
    struct Broken : Drawable {
        int tries = 0;
        // Throws at the first call. Three frames later tries is still 1, so a drawable that failed
        // isn't asked again.
        void Draw(DrawList&, const DrawState&) override
        {
            ++tries;
            throw std::runtime_error("no paint");
        }
    };
    auto& broken = World::Add(Node::Create("Broken")).Add<Broken>();
    Square({100, 100}, 40, Red);
    Look(3);
    EXPECT_EQ(broken.tries, 1);
    EXPECT_EQ(At(100, 100), "FF0000");
}

TEST_F(RenderTest, AFailingDebugPageLeavesTheOthersAlone)
{
    struct Page : IGuiRenderable {
        int passes = 0;
        bool fails = false;
        void GuiRender() override
        {
            ++passes;
            if (fails)
                throw std::runtime_error("broken page");
        }
    } broken, sound;
    broken.fails = true;
    auto first = GuiPages::Add(broken), second = GuiPages::Add(sound);
    Look(3);
    // Unlike a drawable, a failing page is asked again in each frame, and the page after it still
    // gets its turn.
    EXPECT_EQ(broken.passes, 3);
    EXPECT_EQ(sound.passes, 3);
    second.Dispose();
    Look();
    EXPECT_EQ(sound.passes, 3);
}

TEST_F(RenderTest, ClosingTheWindowQuitsAndLosingFocusIsHeard)
{
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    SDL_PushEvent(&event);
    Application::Frame();
    EXPECT_FALSE(Application::Focus());
    int told = 0;
    auto quitting = Application::Quitting().Subscribe([&] { ++told; });
    event = {.type = SDL_QUIT};
    SDL_PushEvent(&event);
    Application::Run();
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(RenderTest, APictureFromOutsideIsShownOrDoesNoHarm)
{
    using namespace std::string_literals;
    // Some desktops start their programs deaf to the end of other processes.
    std::signal(SIGCHLD, SIG_IGN);
    Application::Stop();
    Application::Start({.Offscreen = true, .SteppedTime = true, .DataFolder = folder.path});
    auto drawing = [](const std::string& content, const std::string& size = "viewBox='0 0 9 9'") {
        return "<svg xmlns='http://www.w3.org/2000/svg' " + size + ">" + content + "</svg>";
    };
    constexpr Vector2 screen{54, 96};
    for (auto& [name, bytes, problem] : std::vector<std::array<std::string, 3>>{
             {"16000 x 16000 pixels", "GIF89a\1\0\1\0\0\0\0,\0\0\0\0\x80\x3E\x80\x3E\0\x08\1\0\0;"s, "memory"},
             {"dashes without end", drawing("<path stroke='red' stroke-dasharray='1e-4' d='M0 0H1e8'/>"), "time"},
             {"no size", drawing("<rect width='9' height='9'/>", ""), "neither a size nor a viewBox"},
             {"a line", drawing("", "width='1e9' height='1'"), "a mere line"},
             {"a high line", "P5 1 20000 255\n" + std::string(20'000, 'a'), "a mere line"},
             {"nothing", "GIF89a\0\0\0\0\0\0\0,\0\0\0\0\0\0\0\0\0\2\2\x44\1\0;"s, "damaged"},
             {"text", "Hello", "is not a picture"}})
        try {
            PictureSource source(name, bytes, screen);
            // Reached only if the constructor accepted the bytes. Each case carries words that the
            // error must contain, so a failure for another reason doesn't pass.
            ADD_FAILURE() << name;
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr(problem)) << name;
        }
    rusage others{};
    getrusage(RUSAGE_CHILDREN, &others);
    EXPECT_LT(others.ru_maxrss, 1'000'000) << "kB at most";

    auto square = drawing("<rect width='9' height='9' fill='#f00'/>");
    auto source = std::make_shared<PictureSource>("a red square", square, screen);
    EXPECT_EQ(source->Size(), Vector2(9, 9));
    EXPECT_EQ(source->MaximumWidth(), 54) << "no larger than the screen";
    EXPECT_EQ(Corvanne::At(*source->Make(20), 10, 10), "FF0000");
    // The svg tag in the comment says 9 x 9. Only the real one has a viewBox of 30 x 10, and the
    // ratio of 3 shows which was read.
    PictureSource broad("behind a comment", "<!-- <svg width='9' height='9'> -->" + drawing("", "viewBox='0 0 30 10'"),
                        screen);
    EXPECT_EQ(broad.Size().x, 3 * broad.Size().y);
    EXPECT_EQ(PictureSource("all", drawing("", "width='100%' height='100%' viewBox='0 0 30 10'")).Size(),
              Vector2(30, 10));
    Picture picture(source);
    // The first asking returns an empty size and the second has the picture. Whoever draws must be
    // ready for that empty answer.
    EXPECT_EQ(picture.At({20, 20}).Size, Vector2()) << "no frame waits for it";
    EXPECT_EQ(picture.At({20, 20}).Size, Vector2(20, 20));
}

TEST_F(RenderTest, APictureFromOutsideThatHangsIsGivenUp)
{
    // Stops the child process in the midst of its work. A stopped process uses no processor time,
    // so a limit on that alone would never end it; the clock has to be watched too.
    std::jthread stopping([] {
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        // This file lists the children that the main thread started, and the first is taken.
        // PictureSource has to be made on that thread for its process to be found.
        if (int decoder; std::ifstream(fmt::format("/proc/{0}/task/{0}/children", getpid())) >> decoder)
            kill(decoder, SIGSTOP);
    });
    auto endless = "<svg viewBox='0 0 9 9'><path stroke='red' stroke-dasharray='1e-4' d='M0 0H1e8'/></svg>";
    EXPECT_THROW(PictureSource("stopped", endless, Vector2(54, 96)), std::runtime_error);
}

// Without a graphics card's driver SDL draws upright pictures itself, and knows no part of a pixel.
TEST_F(RenderTest, AStretchedPictureHasNoGapsWithoutOpenGl)
{
    Application::Stop();
    // Read when the renderer is created, so it has to be set before the start. It is taken back
    // right after, or the tests that follow would get the software renderer too.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
    Application::Start(
        {.Width = 540, .Height = 960, .Offscreen = true, .SteppedTime = true, .DataFolder = folder.path});
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, nullptr);
    camera = &World::Add(Node::Create("Camera")).Add<Camera>();
    camera->Background = Black;
    Write("Art/red.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="41" height="41">
        <rect width="41" height="41" fill="#ff0000"/></svg>)");
    Write("Art/slices.json", R"({"red.svg": {"Size": [41, 41], "Border": [20, 20, 20, 20]}})");
    Assets::SetFolder(folder.path);
    auto& image = Plain(NewCanvas(), {0, 0}, {0, 0}, White);
    image.Sprite = "Art/red.svg";
    for (float size = 300; size < 304; size += 0.7f) {
        // Sizes such as 300.7 are 150.35 pixels, so the slices can't all have whole sizes, and
        // rounding each alone could leave lines between them.
        image.GetNode().Rect().Size = {size, size};
        Look(2);
        // The row and the column cross the joins of the border, which lie 10 pixels inside the
        // image's edges, near 205 and 335 across and 415 and 545 upwards.
        for (int at = 200; at < 340; ++at)
            EXPECT_EQ(At(at, 420) + At(210, at + 210), "FF0000FF0000") << at << ", size " << size;
    }
}

} // namespace Corvanne
