/*
 * Follows one sample section, CarConfig, through the sources that can fill it: defaults in code, a
 * file among the assets, a copy saved on the device and remote values. The fixture binds the
 * section and the services in a container and points the assets at a temporary folder; a test
 * writes files or remote values, calls Load and compares the members and the log. Later sources
 * overwrite earlier ones, member by member, and a value that doesn't fit leaves the old one in
 * place. The last test reads the shipped common configuration instead.
 */
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Config/DefaultJsonSerializer.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Base/Modules/ILoadingView.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Tests/CoreTest.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

enum class Speed { Slow, Fast };
// These names are what files and remote values must spell exactly; "fast" doesn't match Fast.
constexpr auto EnumTable(Speed)
{
    return std::to_array<Utilities::EnumEntry<Speed>>({{Speed::Slow, "Slow"}, {Speed::Fast, "Fast"}});
}

struct Motor {
    int Cylinders = 4;
    float Litres = 1.6f;
    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("Cylinders", &Motor::Cylinders);
        table.Member("Litres", &Motor::Litres);
    }
};

struct Trailer {
    int Load = 500;
    // Towed may own a Caravan through a pointer to Trailer, so deleting it needs the virtual
    // destructor.
    virtual ~Trailer() = default;
    static void Describe(Utilities::MemberTable& table) { table.Member("Load", &Trailer::Load); }
    static void Kinds(Utilities::KindTable<Trailer>& table);
};
struct Caravan final : Trailer {
    int Beds = 2;
    static void Describe(Utilities::MemberTable& table)
    {
        // Brings in the members of the base, so that Load is read and written for a caravan too.
        Trailer::Describe(table);
        table.Member("Beds", &Caravan::Beds);
    }
};
// Defined down here because Caravan has to be a complete type first. The names are the values that
// "$type" may have in a file.
void Trailer::Kinds(Utilities::KindTable<Trailer>& table)
{
    table.Kind<Trailer>("Trailer");
    table.Kind<Caravan>("Caravan");
}

// Members with a remote key take a remote value during loading; those with true after the key also
// follow later updates. Towed, Picture and Years have no key and come from files only.
struct CarConfig final : ConfigSection {
    int Wheels = 4;
    std::uint8_t Doors = 5;
    float Length = 4.5f;
    bool Radio = true;
    Speed Gear = Speed::Slow;
    std::string Colour = "red";
    std::set<std::string> Extras{"roof", "hook", "horn"};
    Motor Power;
    std::unique_ptr<Trailer> Towed = std::make_unique<Trailer>();
    Utilities::AssetReference Picture;
    std::pair<int, int> Years;
    int loaded = 0, updated = 0;

    // The file name is made from this without the space: OldCars.json.
    std::string Name() const override { return "Old Cars"; }
    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<CarConfig>(); }
    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("Wheels", &CarConfig::Wheels).Remote("wheels");
        table.Member("Doors", &CarConfig::Doors).Remote("doors");
        table.Member("Length", &CarConfig::Length).Remote("length", true);
        table.Member("Radio", &CarConfig::Radio).Remote("radio");
        table.Member("Gear", &CarConfig::Gear).Remote("gear");
        table.Member("Colour", &CarConfig::Colour).Remote("colour", true);
        table.Member("Extras", &CarConfig::Extras).Remote("extras", true);
        table.Member("Power", &CarConfig::Power).Remote("power", true);
        table.Member("Towed", &CarConfig::Towed);
        table.Member("Picture", &CarConfig::Picture);
        table.Member("Years", &CarConfig::Years);
        // The counters belong to the test and must not appear as members of the configuration.
        table.LeaveOut(&CarConfig::loaded);
        table.LeaveOut(&CarConfig::updated);
    }
    void OnConfigLoaded() override { ++loaded; }
    void OnConfigUpdated() override { ++updated; }
};

// Both tasks are finished from the start, so loading never waits for a view.
struct NoLoadingView final : Service, ILoadingView {
    Task<> ShowLoading(float) override { return FinishedTask(); }
    Task<> HideLoading() override { return FinishedTask(); }
};

struct RemoteValues final : Object, IRemoteConfig {
    std::map<std::string, Utilities::Json, std::less<>> values;
    Subject<> updated;

    const Subject<>& OnFeaturesUpdated() const override { return updated; }
    bool TryGetValue(std::string_view key, bool& value) const override { return Get(key, value); }
    bool TryGetValue(std::string_view key, double& value) const override { return Get(key, value); }
    bool TryGetValue(std::string_view key, std::string& value) const override { return Get(key, value); }

private:
    // A missing key answers false and leaves the value of the caller untouched.
    template <class T>
    bool Get(std::string_view key, T& value) const
    {
        auto found = values.find(key);
        if (found == values.end())
            return false;
        value = found->second.get<T>();
        return true;
    }
};

struct ConfigTest : CoreTest {
    TemporaryFolder assets;
    // Initialized before the constructor body switches the folder, so it still holds the shipped
    // one, which the destructor puts back.
    std::filesystem::path shipped = Assets::Folder();
    std::shared_ptr<Container> container = Container::Create();
    CarConfig& car = container->Bind<CarConfig>();
    RemoteValues& remote = container->Bind<RemoteValues>();

    ConfigTest()
    {
        Assets::SetFolder(assets.path);
        // Tests run as a release build unless they load something else, so files saved on the
        // device don't interfere.
        BuildInfo::Load(R"({"BUILD_TYPE": "Release"})");
        container->Bind<NoLoadingView>();
        container->Bind<ConfigService>();
        container->Bind<DefaultJsonSerializer>();
        container->Bind<RemoteConfigService>();
        container->Build();
    }
    ~ConfigTest() override
    {
        container->Resolve<RemoteConfigService>().Dispose();
        Assets::SetFolder(shipped);
        BuildInfo::Forget();
    }
    void Load()
    {
        // Two passes, so that all services have collected their dependencies before the first one
        // starts to load.
        std::vector<Service*> services = container->ResolveAll<Service>();
        for (auto service : services)
            service->CollectDependencies(services);
        for (auto service : services)
            Detach(service->LoadAsync({}));
        EXPECT_EQ(container->Resolve<ConfigService>().State(), ServiceState::Ready);
        // Expects exactly one notification, so a test that loads twice must reset the counter in
        // between.
        EXPECT_EQ(car.loaded, 1);
    }
};

} // namespace

TEST_F(ConfigTest, AFileOverwritesWhatItNamesAndNothingElse)
{
    // Null leaves the colour red, and the list replaces the default extras instead of adding to
    // them. The unknown member, the missing picture and the misspelt Itme2 each give a warning,
    // not an error.
    assets.Write("Configs/OldCars.json", R"({"Wheels": 3, "Colour": null, "Extras": ["flag"], "Sunroof": 1,
        "Picture": "Art/Cra.svg", "Years": {"Item1": 1960, "Itme2": 1970}})");
    Load();
    EXPECT_EQ(car.Wheels, 3);
    EXPECT_EQ(car.Colour, "red");
    EXPECT_THAT(car.Extras, ElementsAre("flag"));
    EXPECT_FLOAT_EQ(car.Length, 4.5f);
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_THAT(warnings, ElementsAre("Configs/OldCars.json: Sunroof: there is no member of this name",
                                      "Configs/OldCars.json: Picture: there is no file Art/Cra.svg",
                                      "Configs/OldCars.json: Years: expected Item1 and Item2, found Itme2"));
}

TEST_F(ConfigTest, AMissingFileOnlyWarns)
{
    Load();
    EXPECT_EQ(car.Wheels, 4);
    EXPECT_THAT(warnings, ElementsAre("Can't load OldCars.json: - failed to load from addressables"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ConfigTest, ABrokenFileIsLoggedWithoutItsContent)
{
    // One wrong member is skipped and the rest still read, so the colour turns blue. The error
    // names the member but not its value.
    assets.Write("Configs/OldCars.json", R"({"Wheels": "secret", "Colour": "blue"})");
    Load();
    EXPECT_EQ(car.Colour, "blue");
    ASSERT_THAT(errors, ElementsAre(HasSubstr("Can't load config OldCars.json: wrong json\nOldCars.json: Wheels")));
    EXPECT_THAT(errors[0], Not(HasSubstr("secret")));

    // Here the colon after Wheels is missing, so the text isn't JSON at all. The message may tell
    // the line but must not quote it.
    assets.Write("Configs/OldCars.json", "{\"Colour\": \"secret\",\n\"Wheels\" 3}");
    ConfigHelper::PopulateFromCatalogTo(car);
    ASSERT_THAT(errors, SizeIs(2));
    EXPECT_THAT(errors[1], HasSubstr("line 2"));
    EXPECT_THAT(errors[1], Not(HasSubstr("secret")));
}

TEST_F(ConfigTest, OnlyDevelopmentBuildsReadWhatWasSavedOnTheDevice)
{
    assets.Write("Configs/OldCars.json", R"({"Wheels": 3})");
    car.Wheels = 18;
    car.Gear = Speed::Fast;
    // Puts 18 wheels and the fast gear on the device while the asset file says 3. The release
    // build loads 3; asking for the saved copy directly works in that build too.
    container->Resolve<ConfigService>().SaveCurrentConfigOnDevice();
    car.Gear = Speed::Slow;
    Load();
    EXPECT_EQ(car.Wheels, 3);
    EXPECT_TRUE(ConfigHelper::TryPopulateFromPersistentDataTo(car));
    EXPECT_EQ(car.Wheels, 18);
    EXPECT_EQ(car.Gear, Speed::Fast);

    // An empty description makes a development build, where the saved copy is read after the asset
    // file and its 18 wins over 3.
    BuildInfo::Load("{}");
    car.Wheels = 0;
    car.loaded = 0;
    Load();
    EXPECT_EQ(car.Wheels, 18);
    container->Resolve<ConfigService>().DeleteConfigsFromPersistentData();
    EXPECT_FALSE(ConfigHelper::TryPopulateFromPersistentDataTo(car));
}

TEST_F(ConfigTest, AMemberOfABaseClassKeepsWhichClassItIs)
{
    auto saved = ConfigService::PathInPersistentData() / "OldCars.json";
    ConfigHelper::SaveSectionToPersistentData(car);
    // An object of exactly the declared class is written without "$type"; only a derived one needs
    // it.
    EXPECT_THAT(*Utilities::SafeFile::Read(saved), Not(HasSubstr("$type")));
    auto caravan = std::make_unique<Caravan>();
    caravan->Load = 900;
    caravan->Beds = 4;
    car.Towed = std::move(caravan);
    ConfigHelper::SaveSectionToPersistentData(car);
    // With nothing there to fill, reading has to create the caravan from the saved "$type".
    car.Towed = nullptr;
    EXPECT_TRUE(ConfigHelper::TryPopulateFromPersistentDataTo(car));
    auto read = dynamic_cast<Caravan*>(car.Towed.get());
    ASSERT_TRUE(read);
    EXPECT_EQ(read->Load, 900);
    EXPECT_EQ(read->Beds, 4);

    assets.Write("Configs/OldCars.json", R"({"Towed": null})");
    ConfigHelper::PopulateFromCatalogTo(car);
    EXPECT_EQ(car.Towed.get(), read) << "null says nothing";
    assets.Write("Configs/OldCars.json", R"({"Towed": {"$type": "Boat", "Load": 1}})");
    ConfigHelper::PopulateFromCatalogTo(car);
    // An unknown class is an error and keeps the existing object, the very same pointer.
    EXPECT_EQ(car.Towed.get(), read);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Towed.$type: expected Trailer or Caravan")));
    // Without "$type" the declared class is meant, so the caravan is replaced by a plain trailer.
    assets.Write("Configs/OldCars.json", R"({"Towed": {"Load": 1}})");
    ConfigHelper::PopulateFromCatalogTo(car);
    EXPECT_FALSE(dynamic_cast<Caravan*>(car.Towed.get()));
    EXPECT_EQ(car.Towed->Load, 1);
}

TEST_F(ConfigTest, RemoteValuesAreConvertedAndLaterOnlySomeFollow)
{
    // Numbers lose their fraction towards zero, -3.9 becoming -3. Sets and records arrive as JSON
    // text inside a string, and keys that no member claims are ignored.
    remote.values = {{"wheels", -3.9},          {"length", 2.25},
                     {"radio", false},          {"gear", "Fast"},
                     {"colour", "green"},       {"extras", R"(["flag", "bell"])"},
                     {"somebody else's", true}, {"power", R"({"Cylinders": 6})"}};
    Load();
    EXPECT_EQ(car.Wheels, -3);
    EXPECT_FLOAT_EQ(car.Length, 2.25f);
    EXPECT_FALSE(car.Radio);
    EXPECT_EQ(car.Gear, Speed::Fast);
    EXPECT_EQ(car.Colour, "green");
    EXPECT_THAT(car.Extras, ElementsAre("bell", "flag"));
    EXPECT_EQ(car.Power.Cylinders, 6);
    // All the values together count as one update.
    EXPECT_EQ(car.updated, 1);

    // Only the colour changes. Wheels don't follow later updates, "5" is no list of extras, and
    // the wrong Litres also discards the 8 cylinders beside it.
    remote.values = {
        {"wheels", 7}, {"colour", "black"}, {"extras", "5"}, {"power", R"({"Cylinders": 8, "Litres": "many"})"}};
    remote.updated.Publish();
    EXPECT_EQ(car.Wheels, -3);
    EXPECT_EQ(car.Colour, "black");
    EXPECT_THAT(car.Extras, SizeIs(2));
    EXPECT_EQ(car.Power.Cylinders, 6) << "half a record is none";

    // An update that changes nothing isn't announced: the count stays at two, one from loading and
    // one from the black colour.
    remote.values.clear();
    remote.updated.Publish();
    EXPECT_EQ(car.updated, 2);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ConfigTest, ARemoteValueThatDoesNotFitLeavesTheOldOne)
{
    // 1e300 is beyond int, 256 is one more than an 8-bit member holds, and the gear is spelt in
    // lower case. Each failure concerns its own member only, so the colour still turns green.
    remote.values = {{"wheels", 1e300}, {"doors", 256}, {"gear", "fast"}, {"colour", "green"}};
    Load();
    EXPECT_EQ(car.Wheels, 4);
    EXPECT_EQ(car.Doors, 5);
    EXPECT_EQ(car.Gear, Speed::Slow);
    EXPECT_EQ(car.Colour, "green");
    EXPECT_THAT(errors,
                ElementsAre(HasSubstr("Failed to convert to int (Wheels)"), HasSubstr("(Doors)"), HasSubstr("(Gear)")));
    EXPECT_THAT(errors, testing::Each(testing::Not(HasSubstr("found")))); // what was sent stays on the device
}

TEST(CommonConfigTest, TheShippedFileIsWholeAndItsNamesAreFound)
{
    CommonConfig config;
    // Asked before anything is read, so this entry has to come from the defaults in code.
    EXPECT_NE(config.GetNonConsumableSettings(NonConsumableType::NoAds), nullptr);
    std::string errors;
    // Gathers warnings as well as errors, so the shipped file has to load without either.
    auto listening = Log::Listen([&](LogKind kind, auto& message) {
        if (kind != LogKind::Info)
            errors += message;
    });
    ConfigHelper::PopulateFromCatalogTo(config);
    EXPECT_EQ(errors, "");
    ASSERT_FALSE(config.Currencies.empty());
    auto name = config.Currencies.back().Name;
    EXPECT_EQ(config.GetCurrencySettings(name), &config.Currencies.back());
    // Names must match exactly; one trailing space already finds nothing.
    EXPECT_EQ(config.GetCurrencySettings(name + " "), nullptr);
    EXPECT_EQ(config.GetCollectionItemSettings("no such collection", name), nullptr);
}

} // namespace Corvanne::Core
