/*
 * Checks how campaign pictures and templates are fetched, kept on disk, replaced by shipped copies
 * and cleared away. A small web server answers by words in the path and counts requests, so a test
 * can tell a download from a cached file, and a picture's width tells where it came from. The
 * tests step the frame loop themselves to let the flows move on, and restart the SDK on the same
 * files to see what a later run finds.
 */
#include "CampaignSdk/Storage.hpp"

#include "CampaignSdk/Creatives/BundledTemplate.hpp"
#include "Engine/Web.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"
#include "Tests/Engine/WebServer.hpp"

#include <atomic>
#include <chrono>
#include <thread>

namespace Corvanne::Orbisk {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Storage = OrbiskManager::Storage;
using enum StorageResultCode;
namespace fs = std::filesystem;

namespace {

// A picture is known by its width.
std::string PictureOf(int width) { return fmt::format(R"(<svg width="{}" height="10"></svg>)", width); }
// The server's pictures are 7 wide, so a width of 1 means the packaged file, and WidthOf gives 0
// for no picture.
constexpr int Shipped = 1;

} // namespace

struct StorageTest : SdkTest {
    std::atomic<int> requests = 0;
    WebServer server{[this](const std::string& path) {
        ++requests;
        // The first word that fits decides: promo_gone.png gets a 404, sale.json a small template,
        // and news.png falls through to a picture.
        return path.contains("gone")     ? "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\n\r\n"
               : path.contains("broken") ? WebServer::Ok("no picture")
               : path.contains("sale")   ? WebServer::Ok(R"({ "Components": { "BundledTemplate": {} } })")
                                         : WebServer::Ok(PictureOf(7));
    }};
    fs::path textures = data.path / PackageInfo::FolderName / "textures";

    StorageTest()
    {
        // Lies in a subfolder and ends in .svg, yet stands in for addresses such as promo.png:
        // folder and extension play no part in the match.
        data.Write("Assets/StreamingAssets/Orbisk/deep/promo.svg", PictureOf(Shipped));
        Start();
    }
    ~StorageTest() override { Web::IsDeviceOnline = Web::HasConnection; }

    static void Play(int seconds)
    {
        for (int i = 0; i < seconds * 10; ++i)
            FrameLoop::RunFrame(0.1);
    }
    // Plays until the flow has ended, nearly without moving the clock.
    template <class T>
    static T Await(const Task<T>& task)
    {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!task.IsFinished() && std::chrono::steady_clock::now() < end) {
            FrameLoop::RunFrame(0.001);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return task.Get();
    }
    static int WidthOf(const Task<ContentHandle<Sprite>>& loading)
    {
        auto picture = Await(loading);
        return picture.Value ? static_cast<int>(picture.Value->NaturalSize().x) : 0;
    }
    static int WidthAt(const std::string& address) { return WidthOf(Storage::LoadImage(address)); }
    void StartAgain()
    {
        OrbiskManager::ShutDown();
        Start();
    }
};

TEST_F(StorageTest, OneDownloadServesAllWhoWaitAndLaterRuns)
{
    auto address = server.address + "/a/news.png";
    // Weak, so that it shows when the last holder lets go without being one itself.
    std::weak_ptr<const Sprite> content;
    // The first lets go as soon as it has the picture, before the second hears of it.
    auto first = [&](this auto) -> Task<> { content = (co_await Storage::LoadImage(address)).Value; }();
    auto second = Storage::LoadImage(address);
    EXPECT_EQ(Await(second).Code, Success);
    EXPECT_EQ(second.Get().Value, content.lock());
    EXPECT_EQ(requests, 1);
    first = {};
    second = {};
    EXPECT_TRUE(content.expired()) << "nobody shows it any more";
    EXPECT_TRUE(Storage::ImageIsCached(address));
    EXPECT_TRUE(Storage::ImageIsCached("https://example.com/b/news.png")) << "files are known by their name";

    StartAgain();
    // Offline, so a width of 7 must come from the file saved as news.png.
    Web::IsDeviceOnline = [] { return false; };
    EXPECT_EQ(WidthAt("https://example.com/b/news.png"), 7);
    EXPECT_EQ(requests, 1);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StorageTest, WhatCannotBeHadIsReplacedByTheShippedCopy)
{
    auto far = [](std::string name) { return "https://example.com/" + name; };
    // The 404 leads to the shipped copy because promo_gone is cut at the underscore to promo. A
    // hyphen cuts nothing, so promo-broken finds no copy and gives 0.
    EXPECT_EQ(WidthAt(server.address + "/promo_gone.png"), Shipped);
    EXPECT_EQ(WidthAt(server.address + "/promo-broken.png"), 0) << "another name";
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Can't download content. Error The server answered with status 404"),
                                    HasSubstr("Can't use content. ")));
    EXPECT_FALSE(Storage::ImageIsCached(server.address + "/promo-broken.png"));
    Web::IsDeviceOnline = [] { return false; };
    // The query is dropped and one ending after an underscore is ignored, so promo_7.png?a=b finds
    // promo; promo_a_b has two endings and finds nothing. The shorter name prom still leads to
    // promo.
    for (auto& [name, width] : std::map<std::string, int>{{"promo.png", Shipped},
                                                          {"promo_7.png?a=b", Shipped},
                                                          {"promo_a_b.png", 0},
                                                          {"prom.png", Shipped},
                                                          {"x.png", 0}})
        EXPECT_EQ(WidthAt(far(name)), width) << name;
    EXPECT_TRUE(Storage::HasDefaultCreative(far("promo_7.png")));
    EXPECT_FALSE(Storage::HasDefaultBundle(far("sale.json")));
    EXPECT_EQ(errors.size(), 2u) << "being offline is not an error";
}

TEST_F(StorageTest, WhoeverStopsWaitingDoesNotStopTheDownload)
{
    // Two downloads are held back for 4 seconds, and news.png is refused before it reaches the
    // server.
    WriteOwn(R"({ "server": { "downloads": { "promo.png": 4, "sale.json": 4, "news.png": "refused" } } })");
    OrbiskManager::Sync();
    auto address = server.address + "/promo.png";
    std::stop_source stop;
    auto picture = Storage::LoadImage(address, 0, stop.get_token());
    auto bundle = Storage::LoadBundle(server.address + "/sale.json", 0, stop.get_token());
    stop.request_stop();
    EXPECT_THROW(Await(picture), OperationCancelled);
    EXPECT_EQ(Await(bundle).Code, Canceled);
    // The second argument limits the wait to 1 second. After 2 seconds of play the impatient one
    // has the shipped copy of width 1; after 4 the download that the cancelled call began is
    // there, and the patient one gets 7.
    auto impatient = Storage::LoadImage(address, 1), patient = Storage::LoadImage(address);
    Play(2);
    EXPECT_EQ(WidthOf(impatient), Shipped);
    Play(2);
    EXPECT_EQ(WidthOf(patient), 7);
    EXPECT_EQ(Await(Storage::LoadBundle(server.address + "/sale.json")).Code, Success);
    // Five loads of two addresses cost two requests, since the later ones share what the first
    // ones began.
    EXPECT_EQ(requests, 2);
    EXPECT_EQ(WidthAt(server.address + "/news.png"), 0);
    EXPECT_EQ(requests, 2);
}

TEST_F(StorageTest, ADamagedDownloadIsMadeAnew)
{
    // This lies where a finished download of news.png would, so it is tried first; the failure is
    // logged and the server's picture takes its place.
    data.Write((textures / "news.png").string(), "half a pict");
    EXPECT_EQ(WidthAt(server.address + "/news.png"), 7);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Failed to load from disk"), HasSubstr("is not a picture")));
    EXPECT_EQ(Utilities::SafeFile::Read(textures / "news.png"), PictureOf(7));
}

TEST_F(StorageTest, NoAddressLeadsOutOfItsFolder)
{
    // An empty name, the folder itself, its parent, 300 characters, and a name with a zero byte,
    // which needs the explicit length 3 to survive the literal. The request count stays 0, so they
    // are turned down before the network.
    for (auto name : std::initializer_list<std::string>{"", ".", "..", std::string(300, 'a'), std::string("a\0b", 3)}) {
        EXPECT_EQ(Await(Storage::LoadImage(server.address + "/" + name)).Code, NoDefaultAsset) << name;
        EXPECT_FALSE(Storage::ImageIsCached(server.address + "/" + name)) << name;
    }
    EXPECT_EQ(requests, 0);
}

TEST_F(StorageTest, DownloadsThatNobodyUsedForAWeekAreDeleted)
{
    // The time of the last write serves as the time of last use, so setting it back makes a file
    // look unused.
    auto age = [&](auto name, int days) {
        fs::last_write_time(textures / name, fs::file_time_type::clock::now() - std::chrono::hours(24 * days));
    };
    for (auto name : {"used.png", "old.png", "young.png"})
        EXPECT_EQ(WidthAt(server.address + "/" + name), 7);
    age("used.png", 6);
    age("old.png", 8);
    age("young.png", 6);
    // Loading it again renews its time, which then lies after that of young.png, 6 days back.
    EXPECT_EQ(WidthAt(server.address + "/used.png"), 7);
    EXPECT_GT(fs::last_write_time(textures / "used.png"), fs::last_write_time(textures / "young.png"));
    // The clearing happens at the start: 8 days is over a week and goes, 6 days stays.
    StartAgain();
    EXPECT_TRUE(fs::exists(textures / "young.png"));
    EXPECT_FALSE(fs::exists(textures / "old.png"));
}

TEST_F(StorageTest, DownloadsOfEarlierVersionsMoveOnce)
{
    // The fixture has already started once, so its folder must go before a run can find just the
    // old one.
    OrbiskManager::ShutDown();
    fs::remove_all(textures.parent_path());
    data.Write("com.corvanne.quellon/textures/news.png", PictureOf(3));
    Start();
    EXPECT_EQ(WidthAt(server.address + "/news.png"), 3);
    // A different width in the old folder shows that it isn't taken a second time: 3 stays, not 4
    // and not the server's 7.
    data.Write("com.corvanne.quellon/textures/news.png", PictureOf(4));
    StartAgain();
    EXPECT_EQ(WidthAt(server.address + "/news.png"), 3);
}

TEST_F(StorageTest, OnlyAWholeTemplateIsABundle)
{
    data.Write("secret.json", R"({ "Components": { "BundledTemplate": {} } })");
    for (auto& [text, problem] : std::map<std::string, std::string>{
             {"{", "sale.json"},
             {"{}", "lacks a BundledTemplate"},
             {R"({ "Components": { "BundledTemplate": {}, "Code": {} } })", "no component class Code"},
             {R"({ "Template": "../secret.json" })", "no template ../secret.json"},
         }) {
        data.Write("sale.json", text);
        EXPECT_EQ(Await(Storage::LoadBundle((data.path / "sale.json").string())).Code, NoDefaultAsset) << text;
        EXPECT_THAT(errors, ElementsAre(HasSubstr(problem))) << text;
        errors.clear();
    }
    data.Write("sale.json", R"({ "Name": "Sale", "Components": { "BundledTemplate": {} } })");
    auto sale = Await(Storage::LoadBundle((data.path / "sale.json").string()));
    ASSERT_EQ(sale.Code, Success) << "an edited file of this computer counts at once";
    EXPECT_EQ(sale.Value->MakeMainObject()->Name, "Sale");
}

TEST_F(StorageTest, TheWayTheDeviceIsHeldChoosesThePicture)
{
    InAppCampaign campaign;
    EXPECT_FALSE(OrbiskManager::HasDefaultCreative(campaign));
    auto image = std::make_shared<ImageCreative>();
    // Only promo.png has a shipped copy, so the result tells which of the two was looked at.
    image->Portrait = "x/promo.png";
    image->Landscape = "x/other.png";
    campaign.Creative = image;
    EXPECT_TRUE(OrbiskManager::IsPortrait());
    EXPECT_TRUE(OrbiskManager::HasDefaultCreative(campaign));
    EXPECT_FALSE(OrbiskManager::IsRemoteCreativeDownloaded(campaign));
    std::swap(image->Portrait, image->Landscape);
    EXPECT_FALSE(OrbiskManager::HasDefaultCreative(campaign));
    // With no portrait picture the landscape one, now promo.png, is taken.
    image->Portrait.clear();
    EXPECT_TRUE(OrbiskManager::HasDefaultCreative(campaign)) << "the only one there is";
    auto bundle = std::make_shared<BundleCreative>();
    bundle->Url = (data.path / "sale.json").string();
    campaign.Creative = bundle;
    // For a path on this computer it is enough that the file is there: an empty one counts as
    // downloaded.
    data.Write("sale.json", "");
    EXPECT_TRUE(OrbiskManager::IsRemoteCreativeDownloaded(campaign));
}

} // namespace Corvanne::Orbisk
