/*
 * Feeds the menu offers whose pictures and screens are endless or enormous, and checks that no
 * measured frame takes half a second of work. NeverHoldTheGameUp writes the files; for each of
 * them Offer points a badge and its screen at the same address, and PlayWatched runs the frames
 * and keeps the longest in slowest. That field is shared, so it is reset before a file is offered
 * and read after its screen was asked for.
 */
#include "Engine/ProcessorTime.hpp"
#include "Tests/Modules/GameTest.hpp"

#include <sys/stat.h>

namespace Corvanne::Pimbrel {

using Utilities::Json;

namespace {

// The menu with a badge and its screen that come from a maker of offers who means no good, or knows no better.
struct GuestsTest : GameTest {
    double slowest = 0; // frame, in seconds of work

    GuestsTest() { OpenMenu(); }
    // Runs before the destructor of GameTest, so the errors gathered during the test are gone by
    // then.
    ~GuestsTest() override { errors.clear(); }

    void PlayWatched(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1.0 / 30) {
            auto start = ProcessorTime();
            Application::Frame(1.0 / 30);
            slowest = std::max(slowest, ProcessorTime() - start);
        }
    }
    void Offer(const std::string& type, const std::string& file)
    {
        auto address = (data.path / file).string();
        // Json::array keeps a list in braces from being taken for an object.
        Json product{{"productId", "hops"},
                     {"productType", "Consumable"},
                     {"productContext", {{"items", Json::array({{{"bonus", "hop"}, {"count", 5}}})}}}};
        Json campaign{{"name", "sale"},
                      {"spot", "weekend_badge"},
                      {"type", "mixed"},
                      {"screen", {{"type", type}, {"portraitUrl", address}}},
                      {"products", Json::array({product})}};
        Json offer{{"name", "sale"},
                   {"spot", "weekend_badge"},
                   {"badgeCreative", {{"resource", {{"type", type}, {"url", address}}}}}};
        data.Write("Campaigns.json",
                   Json{{"campaigns", Json::array({campaign})}, {"offers", Json::array({offer})}}.dump());
        SyncCampaigns();
        PlayWatched(1);
    }
    static Json Many(int count, const std::string& node) { return Json(std::vector<Json>(count, Json::parse(node))); }
    static std::string Screen(const Json& children, const std::string& components = "")
    {
        // components is pasted in as text, so it has to begin with a comma if it isn't empty; the
        // closing braces end Components and the screen.
        auto screen =
            Json::parse(R"({"Rect": {"Anchor": "stretch"}, "Components": {"BundledTemplate": {})" + components + "}}");
        screen["Children"] = children;
        return screen.dump();
    }
};

} // namespace

TEST_F(GuestsTest, NeverHoldTheGameUp)
{
    // Opening a pipe to read it can wait for a writer, and here none comes.
    ASSERT_EQ(mkfifo((data.path / "pipe.png").c_str(), 0600), 0);
    std::filesystem::create_symlink("/dev/zero", data.path / "endless.png");
    std::string layers = "<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'>";
    for (int i = 0; i < 300; ++i)
        layers += "<rect width='100' height='100' fill='red'/>";
    data.Write("layers.svg", layers + "</svg>");
    auto text = std::string(1900, 'a');
    // 300 showers of 90000 particles make 27 million, and the 900 labels of 1900 letters below
    // make 1.71 million.
    data.Write("showers.json", Screen(Many(300, R"({"Components": {"ParticleSystem": {"Loop": true, "Rate": 90000,
        "MaxParticles": 90000, "Lifetime": [90, 90], "Bursts": [{"Count": 90000, "Cycles": 90000}]}}})")));
    data.Write("letters.json", Screen(Many(900, R"({"Rect": {"Size": [900, 900]}, "Components":
        {"Label": {}, "LocalizedText": {"Key": "x"}}})"),
                                      R"(, "BundleLocalization": {"Texts": {"en": {"x": ")" + text + R"("}}})"));
    data.Write("pictures.json", Screen(Many(900, R"({"Rect": {"Size": [9000, 9000]}, "Components":
        {"Image": {"Sprite": "Art/UI/splash.svg"}}})")));
    for (std::string file :
         {"pipe.png", "endless.png", "layers.svg", "showers.json", "letters.json", "pictures.json"}) {
        slowest = 0;
        Offer(file.ends_with("json") ? "Bundle" : "Image", file);
        EXPECT_EQ(World::FindActive("LtoBundleView") != nullptr, file.ends_with("json")) << file;
        Application::OpenLink("pimbrel://open_spot_weekend_badge");
        PlayWatched(2);
        // After Back the menu must take input again, whatever became of the screen.
        EventSystem::PressKey(Key::Back);
        Play(1);
        EXPECT_LT(slowest, 0.5) << file; // with the sanitizers of the test build
        EXPECT_FALSE(EventSystem::IsBlocked()) << file;
    }
}

} // namespace Corvanne::Pimbrel
