/*
 * Damages what the game keeps on disk and checks that it still starts, plays and sells, and that
 * the log names the damaged files. The fixture lets one run write its files, quits, and spoils
 * them all in the way the parameter says; the test then launches again and compares the log with
 * the list of files. Two further tests need no parameter: one mixes wrong and right entries in the
 * store's files, the other makes saving impossible. The game must have quit before files are
 * touched and is launched only afterwards.
 */
#include "Core/Money/Purchases/IStore.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

namespace {

// A player's data folder in which every file is damaged in the same way, including those that players may write
// themselves.
struct DamagedFilesTest : GameTest, testing::WithParamInterface<const char*> {
    static constexpr auto Slip = R"({"campaigns": 5})", List = "[]", Half = "half of it", Folder = "a folder";
    std::vector<std::filesystem::path> files;

    DamagedFilesTest()
    {
        OpenMenu();
        Application::SetFocus(false); // what is planned for a player who is away is written now
        Play(0.5);
        Quit();
        Application::SetFocus(true);
        // These get a content whether or not the run has written them, so that each kind of damage
        // has something to work on.
        for (auto file : {"Campaigns.json", "OutsideServices.json", "RemoteConfig.json", "Store.json",
                          "StoreAccount.json", "currency_rates.json", "profiles/Unfinished.json"})
            data.Write(file, R"({"campaigns": {"first": [1, 2, 3]}})");
        // The list is complete before the first file is damaged, because Damage removes files and
        // makes folders, which would disturb a walk that is still going on.
        for (auto& entry : std::filesystem::recursive_directory_iterator(data.path))
            if (entry.is_regular_file())
                files.push_back(entry.path());
        for (auto& file : files)
            Damage(file);
        // The first run must have been without errors. Both logs are empty from here on, so later
        // complaints come from the damaged files.
        EXPECT_THAT(std::exchange(errors, {}), testing::IsEmpty());
        warnings.clear();
    }
    static void Damage(const std::filesystem::path& file)
    {
        std::string damage = GetParam();
        // Keeps the beginning of the file: a text of 35 bytes is cut to its first 17, in the
        // middle of an object.
        if (damage == Half)
            return std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
        // The file has to go first, since a folder of the same name can't be made beside it.
        std::filesystem::remove(file);
        if (damage == Folder)
            std::filesystem::create_directory(file);
        else
            Utilities::SafeFile::Write(file, damage);
    }
    // Some files are right even so: an object may have members that this build doesn't know, and logs are never read.
    static bool IsRight(const std::filesystem::path& file)
    {
        std::string damage = GetParam(), name = file.filename();
        if (file.parent_path().filename() == "Logs")
            return true;
        // For the files named here the slip is a real mistake. To the others "campaigns" is just a
        // member they don't know.
        if (damage == Slip)
            return !std::set<std::string>{"Campaigns.json", "OutsideServices.json", "Store.json", "StoreAccount.json",
                                          "notifications.bin"}
                        .contains(name);
        // The store account is a list by nature, so an empty one is right. Half a file or a folder
        // is right for nothing but the logs.
        return damage == List && name == "StoreAccount.json";
    }
    std::vector<std::string> Complaints(const std::filesystem::path& file) const
    {
        std::vector<std::string> complaints;
        // Lines are matched by file name without the folder, so files with the same name in two
        // folders share their complaints.
        for (auto log : {&errors, &warnings})
            std::ranges::copy_if(*log, std::back_inserter(complaints),
                                 [&](auto& line) { return line.contains(file.filename().string()); });
        return complaints;
    }
};

} // namespace

TEST_P(DamagedFilesTest, TheGamePlaysAndTheLogNamesEachOnce)
{
    Launch();
    WaitFor("GdprPanel"); // the answer is lost too
    Tap("Play");
    OpenMenu();
    int hops = Owned(BaseCurrencyType::Transfer);
    Tap("Coins");
    WaitFor("booster_pack").FindDeep("Get")->Require<Button>().Click();
    Tap("Buy");
    Play(2);
    // The pack brings five, which shows that the store sells although its own files are damaged
    // too.
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5) << "nothing could be bought";
    EventSystem::PressKey(Key::Back);
    Play(1);
    Time::Advance(600);
    WaitFor("DailyGiftPanel");
    // Leaving and coming back makes the game write and read once more what it plans for an absent
    // player.
    for (bool inFront : {false, true}) {
        Application::SetFocus(inFront);
        Play(1);
    }
    for (auto& file : files) {
        auto complaints = Complaints(file);
        std::set<std::string> different(complaints.begin(), complaints.end());
        // A line that comes twice makes the list longer than the set, 2 against 1. Two different
        // complaints about one file are allowed.
        EXPECT_EQ(complaints.size(), different.size()) << file << testing::PrintToString(complaints);
        EXPECT_TRUE(IsRight(file) || !complaints.empty()) << file;
    }
    errors.clear();
}

TEST_F(GameTest, ASlipInTheStoresFilesCostsItsOwnEntry)
{
    WaitForBoard();
    Quit();
    // Three entries are wrong, each in its own way, and "undos" is right. The wrong ones fall back
    // to 0.99 while "undos" keeps its 1.23.
    data.Write("Store.json", R"({"hops": {"price": "cheap"}, "plates": {"prize": 2}, "revives": 5,
                                 "undos": {"kind": "Consumable", "price": 1.23, "currency": "EUR"}})");
    data.Write("StoreAccount.json",
               R"([{"ProductId": 5}, {"Id": "one", "ProductId": "no_ads", "Type": "NonConsumable"}])");
    Launch();
    WaitForBoard();
    auto& store = Get<Core::IStore>();
    std::vector<std::string> prices;
    for (auto& product : store.DescribeProducts({"hops", "plates", "revives", "undos"}).Get())
        prices.push_back(product.Price.ToText());
    EXPECT_THAT(prices, testing::ElementsAre("0.99", "0.99", "0.99", "1.23"));
    // This one stops the test, because the next line reads the first element.
    ASSERT_EQ(store.Owned().Get().size(), 1u);
    EXPECT_EQ(store.Owned().Get()[0].Id, "one");
    // The account had an entry that couldn't be read, so the file as it was is kept under another
    // name.
    EXPECT_TRUE(std::filesystem::exists(data.path / "StoreAccount.json.broken"));
    using testing::HasSubstr;
    EXPECT_THAT(std::exchange(errors, {}),
                testing::UnorderedElementsAre(HasSubstr("Store.json: hops.price: expected a number"),
                                              HasSubstr("Store.json: plates.prize: there is no member"),
                                              HasSubstr("Store.json: revives: expected an object"),
                                              HasSubstr("StoreAccount.json: ProductId: expected a text")));
}

// A folder that nobody can write into, the administrator included.
TEST_F(GameTest, WhoeverPlaysWithoutBeingSavedIsToldOnce)
{
    WaitForBoard();
    Quit();
    std::filesystem::remove_all(data.path / "profiles");
    data.Write("profiles", "a file in the place of the folder");
    Launch();
    WaitFor("GdprPanel");
    Tap("Play");
    auto& notice = WaitFor("ErrorPanel");
    EXPECT_EQ(notice.FindDeep("Title")->Require<Label>().Text, Text("popup.not.saved.title"));
    notice.FindDeep("Action")->Require<Button>().Click();
    OpenMenu();
    Tap("Play");
    WaitForBoard();
    // The notice was closed in the first game, and a second one starts without it.
    EXPECT_FALSE(World::FindActive("ErrorPanel"));
    errors.clear();
}

INSTANTIATE_TEST_SUITE_P(All, DamagedFilesTest,
                         testing::Values(DamagedFilesTest::Slip, DamagedFilesTest::List, DamagedFilesTest::Half,
                                         DamagedFilesTest::Folder));

} // namespace Corvanne::Pimbrel
