/*
 * Tests the binary storage through real files in a temporary folder: the exact bytes, restarts,
 * when a write happens, and what damage, a full disk or a sudden kill does to the file. The
 * fixture builds storages over one path and compares the file's content before and after. Building
 * a second storage on the same path stands for the program's next start. Several tests rely on
 * values being kept per type, so that one key can hold a number, a text and a list side by side.
 */
#include "CampaignSdk/BinaryStorage/BinaryStorage.hpp"
#include "Tests/TemporaryFolder.hpp"
#include "Utilities/SafeFile.hpp"

#include <csignal>
#include <cstdlib>
#include <fstream>
#include <gmock/gmock.h>
#include <random>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Corvanne::Orbisk {

// Has a gap between its values, and a test also stores 77, which has no name here, to show that
// unnamed values survive.
enum class Fruit : std::uint8_t { Apple = 1, Pear = 3 };
template <>
struct StoredType<Fruit> {
    // The two names differ so that the tests can tell which one a message uses: Garden.Fruit for
    // the missing entry, but List<Fruit> for the collection.
    static constexpr std::string_view Name = "Fruit", FullName = "Garden.Fruit";
};
// Its underlying type is char, which SupportEnum is expected to refuse.
enum class Letter : char {};
template <>
struct StoredType<Letter> {
    static constexpr std::string_view Name = "Letter", FullName = "Letter";
};

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Utilities::DateTime;
using Utilities::DateTimeKind;
using Utilities::Decimal;

// Turns pairs of hex digits into bytes. Each pair is followed by one space, the last one included,
// so that literals can be joined without losing the step of three.
std::string Bytes(std::string_view hex)
{
    std::string bytes;
    // For "05 49 " the pairs start at 0 and 3; at 6 the condition fails, so the trailing space is
    // not read as a digit.
    for (std::size_t i = 0; i + 1 < hex.size(); i += 3)
        bytes += static_cast<char>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

template <class T>
std::vector<T> Items(const ReactiveList<T>& list)
{
    return {list.begin(), list.end()};
}

// GoogleTest creates a new fixture for each test, so each one starts with its own folder and no
// file.
struct BinaryStorageTest : testing::Test {
    Core::TemporaryFolder folder;
    // The folder "a" does not exist at first, so the storage has to create it with its first
    // write.
    std::filesystem::path file = folder.path / "a" / "data.bin";

    // Returns the builder unfinished, so that a test can still add to it. The chained calls yield
    // a reference, hence the move.
    BinaryStorage::Builder Construct() const
    {
        return std::move(BinaryStorage::Construct(file)
                             .AddPrimitiveTypes()
                             .SupportListsOf<std::int32_t>()
                             .SupportListsOf<StoredText>()
                             .SupportListsOf<DateTime>()
                             .SupportSetsOf<Vector2>()
                             .SupportDictionariesOf<StoredText, std::int32_t>());
    }
    // A missing file and an empty one give different results, which matters after ResetAll.
    std::string Content() const { return Utilities::SafeFile::Read(file).value_or("no file"); }
    void Put(std::string_view bytes) const
    {
        std::filesystem::create_directories(file.parent_path());
        std::filesystem::remove(file); // many disks flush what is written over an old file, and that is slow
        std::ofstream(file, std::ios::binary) << bytes;
    }
    // Whether the file is written meanwhile.
    bool Writes(const std::function<void()>& act) const
    {
        // With the file gone beforehand, its presence afterwards proves a write, even one with
        // unchanged content. The storage keeps its values in memory, so the removal costs it
        // nothing.
        std::filesystem::remove(file);
        act();
        return std::filesystem::exists(file);
    }
};

const auto OneNumber = Bytes("05 49 6E 74 33 32 01 00 00 00 01 61 04 00 00 00 05 00 00 00 ");
const auto OneList = Bytes("15 52 65 61 63 74 69 76 65 4C 69 73 74 60 31 3C 49 6E 74 33 32 3E 01 00 00 00 01 6C "
                           "0C 00 00 00 02 00 00 00 07 00 00 00 08 00 00 00 ");

TEST_F(BinaryStorageTest, TheFileIsWhatOtherProgramsExpect)
{
    auto storage = Construct().Build();
    // Building alone creates no file.
    EXPECT_EQ(Content(), "no file");
    storage->Set<std::int32_t>("a", 5);
    EXPECT_EQ(Content(), OneNumber);
    storage->GetList<std::int32_t>("l")->Add(7);
    storage->GetList<std::int32_t>("l")->Add(8);
    // The list's section follows the number's without anything between them, and the number's
    // bytes stay as they were.
    EXPECT_EQ(Content(), OneNumber + OneList);
    EXPECT_THAT(Items(*Construct().Build()->GetList<std::int32_t>("l")), ElementsAre(7, 8));

    auto value = [&](const auto& stored) {
        BinaryWriter writer;
        writer.Write(stored);
        return writer.Bytes();
    };
    EXPECT_EQ(value(StoredText()), Bytes("FF FF FF FF "));
    EXPECT_EQ(value(StoredText("abc")), Bytes("03 00 00 00 61 62 63 "));
    EXPECT_EQ(value(u'é'), "é");
    EXPECT_EQ(value(*Decimal::Parse("1.5")), Bytes("0F 00 00 00 00 00 00 00 00 00 00 00 00 00 01 00 "));
    EXPECT_EQ(value(DateTime(1970, 1, 1, 0, 0, 0, DateTimeKind::Utc)), Bytes("00 80 B5 F7 F5 7F 9F 48 "));
    EXPECT_EQ(value(Vector2(1, 2)), Bytes("00 00 80 3F 00 00 00 40 "));
    // Half of a surrogate pair has no valid form in UTF-8, so the writer has to refuse it.
    EXPECT_THROW(value(char16_t{0xd800}), std::invalid_argument);
}

TEST_F(BinaryStorageTest, EveryKindOfValueSurvivesARestartEvenInAnotherTimeZone)
{
    // The C library reads TZ again only on tzset, so changing the variable alone might have no
    // effect.
    auto inZone = [](const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    };
    // POSIX counts these offsets westwards: UTC-3 is three hours ahead of UTC, and UTC+5 further
    // down is five hours behind.
    inZone("UTC-3");
    auto build = [&] {
        return BinaryStorage::Construct(file)
            .AddPrimitiveTypes()
            .SupportEnum<Fruit>()
            .SupportListsOf<Fruit>()
            .SupportSetsOf<Vector2>()
            .SupportDictionariesOf<StoredText, Decimal>()
            .Build();
    };
    DateTime noon(2026, 5, 1, 12, 0, 0, DateTimeKind::Local);
    DateTime start(1, 1, 1, 1, 0, 0, DateTimeKind::Local); // lies before year 1 in UTC
    constexpr auto nan = std::numeric_limits<float>::quiet_NaN();
    auto storage = build();
    {
        // Gathers all the changes up to Close into one write.
        auto scope = storage->MultipleChangeScope();
        // The same key is used for one type after another; none of these values replaces a value
        // of another type.
        storage->Set("k", true);
        storage->Set("k", u'€');
        storage->Set<std::int8_t>("k", -2);
        storage->Set<std::uint64_t>("k", ~0ull);
        storage->Set("k", nan);
        storage->Set("k", 0.1);
        storage->Set("k", *Decimal::Parse("-9999999999999999999999999.999"));
        storage->Set<StoredText>("k", "ключ");
        storage->Set<StoredText>("none", std::nullopt);
        storage->Set<StoredText>("empty", "");
        storage->Set("noon", noon);
        storage->Set("start", start);
        storage->Set("k", Vector3(1, 2, 3));
        storage->Set("k", static_cast<Fruit>(77));
        storage->GetList<Fruit>("k")->Add(Fruit::Pear);
        storage->GetSet<Vector2>("k")->Add({nan, 1});
        storage->GetDictionary<StoredText, Decimal>("k")->Add("price", *Decimal::Parse("1.50"));
        scope.Close();
    }
    // Checked before the zone changes: 01:00 on the first day of year 1, three hours ahead of UTC,
    // has no UTC date within the supported years.
    EXPECT_EQ(build()->Get<DateTime>("start"), start);
    inZone("UTC+5");
    storage = build();
    EXPECT_TRUE(storage->Get<bool>("k"));
    EXPECT_EQ(storage->Get<char16_t>("k"), u'€');
    EXPECT_EQ(storage->Get<std::int8_t>("k"), -2);
    EXPECT_EQ(storage->Get<std::uint64_t>("k"), ~0ull);
    // NaN is not equal to itself, so an ordinary comparison would fail here even with the right
    // value.
    EXPECT_TRUE(std::isnan(storage->Get<float>("k")));
    EXPECT_EQ(storage->Get<double>("k"), 0.1);
    EXPECT_EQ(storage->Get<Decimal>("k").ToText(), "-9999999999999999999999999.999");
    EXPECT_EQ(storage->Get<StoredText>("k"), "ключ");
    // An absent text that was stored counts as a value, so the default "other" is not used; the
    // same goes for the empty text below.
    EXPECT_EQ(storage->Get<StoredText>("none", "other"), std::nullopt);
    EXPECT_EQ(storage->Get<StoredText>("empty", "other"), "");
    // Noon at three hours ahead is 09:00 UTC, which is 04:00 at five hours behind: eight hours
    // less on the clock.
    EXPECT_EQ(storage->Get<DateTime>("noon"), noon - Utilities::TimeSpan::FromHours(8)) << "the same moment";
    EXPECT_EQ(storage->Get<Vector3>("k"), Vector3(1, 2, 3));
    EXPECT_EQ(storage->Get<Fruit>("k"), static_cast<Fruit>(77));
    EXPECT_THAT(Items(*storage->GetList<Fruit>("k")), ElementsAre(Fruit::Pear));
    EXPECT_TRUE(storage->GetSet<Vector2>("k")->Contains({nan, 1}));
    // The trailing zero survives, so a decimal keeps its number of places and not just its value.
    EXPECT_EQ((*storage->GetDictionary<StoredText, Decimal>("k"))["price"].ToText(), "1.50");
}

TEST_F(BinaryStorageTest, EveryChangeIsWrittenAndNothingElse)
{
    auto storage = Construct().Build();
    storage->Set("kept", true);
    auto numbers = storage->GetList<std::int32_t>("l");
    auto places = storage->GetSet<Vector2>("s");
    auto ages = storage->GetDictionary<StoredText, std::int32_t>("d");
    // Get with a default stores that default when the key is missing, so reading can write. The
    // next call finds 5 and ignores its 7.
    EXPECT_TRUE(Writes([&] { storage->Get<std::int32_t>("new", 5); })) << "the first value is stored";
    EXPECT_FALSE(Writes([&] { storage->Get<std::int32_t>("new", 7); }));
    EXPECT_FALSE(Writes([&] { EXPECT_FALSE(storage->Set<std::int32_t>("new", 5)); }));
    // The key exists for an integer only, so removing a float of that name changes nothing.
    EXPECT_FALSE(Writes([&] { EXPECT_FALSE(storage->Remove<float>("new")); }));
    EXPECT_TRUE(Writes([&] { EXPECT_TRUE(storage->Remove<std::int32_t>("new")); }));
    // The only integer has just been removed, so there is nothing left to reset. The list belongs
    // to another type.
    EXPECT_FALSE(Writes([&] { storage->ResetOnly<std::int32_t>(); }));
    // Closing a scope writes even when nothing was changed within it.
    EXPECT_TRUE(Writes([&] { storage->MultipleChangeScope().Close(); }));

    EXPECT_FALSE(Writes([&] { numbers->Clear(), numbers->Remove(3), places->Clear(); }));
    EXPECT_TRUE(Writes([&] { numbers->Add(3); }));
    // Assigning an element writes even when the new value equals the old one, unlike Set on the
    // storage itself.
    EXPECT_TRUE(Writes([&] { numbers->Set(0, 3); }));
    // The list holds one element, so index 1 is just past its end; the failed call must not write.
    EXPECT_FALSE(Writes([&] { EXPECT_THROW(numbers->RemoveAt(1), std::out_of_range); }));
    EXPECT_TRUE(Writes([&] { EXPECT_TRUE(places->Add({1, 1})); }));
    EXPECT_FALSE(Writes([&] { EXPECT_FALSE(places->Add({1, 1})); }));
    EXPECT_FALSE(Writes([&] { places->UnionWith({{1, 1}}), places->ExceptWith({{2, 2}}); }));
    // The point (1, 1) is in both sets and drops out, (2, 2) is new and comes in: a real change
    // with the size still at one.
    EXPECT_TRUE(Writes([&] { places->SymmetricExceptWith({{1, 1}, {2, 2}}); }));
    EXPECT_TRUE(places->SetEquals({{2, 2}}));
    // Clearing an empty dictionary writes, whereas clearing an empty list or set does not.
    EXPECT_TRUE(Writes([&] { ages->Clear(); }));
    ages->Add("Ann", 30);
    EXPECT_FALSE(Writes([&] { EXPECT_THROW(ages->Add("Ann", 31), std::invalid_argument); }));
    // Removing a pair needs both parts to match; Ann is stored with 30, so 31 removes nothing.
    EXPECT_FALSE(Writes([&] { EXPECT_FALSE(ages->Remove({"Ann", 31})); }));

    {
        auto outer = storage->MultipleChangeScope();
        // An inner scope leaves the write to the outer one. Closing it twice must not count
        // against the outer scope, or the file would appear too early.
        EXPECT_FALSE(Writes([&] {
            auto inner = storage->MultipleChangeScope();
            numbers->Add(4);
            inner.Close();
            inner.Close();
        }));
        // Refused while a scope is open, and the storage remains usable: the outer scope still
        // writes afterwards.
        EXPECT_THROW(storage->Dispose(), CannotDisposeBinaryStorageBeforeMultipleChangeScopeException);
        EXPECT_TRUE(Writes([&] { outer.Close(); }));
    }
    // The predicate sees only keys of booleans, and "kept" is the one that remains.
    EXPECT_EQ(storage->Remove<bool>([](auto& key) { return key.starts_with("k"); }), 1);
    storage->ResetAll();
    // The file is still there, only empty; otherwise Content would give "no file".
    EXPECT_EQ(Content(), "") << "what was removed stays away after the next start";
}

TEST_F(BinaryStorageTest, APropertyFollowsItsValueUntilItIsRemoved)
{
    auto storage = Construct().Build();
    auto volume = storage->GetReactiveProperty("volume", 0.5f);
    // Both calls return the same object, so the second default has no effect and all holders see
    // the same changes.
    EXPECT_EQ(volume, storage->GetReactiveProperty("volume", 0.7f));
    *volume = 0.8f;
    EXPECT_EQ(Construct().Build()->Get<float>("volume"), 0.8f);
    int calls = 0;
    auto listening = volume->SubscribeChanges([&](float) { ++calls; });
    storage->Set("volume", 0.9f);
    EXPECT_EQ(volume->Value(), 0.9f);
    // The assignment of 0.8 came before the subscription and subscribing itself does not call
    // back, so only the change to 0.9 is counted.
    EXPECT_EQ(calls, 1);
    // Removal cuts the property off from the storage: it can still be assigned, but that does not
    // bring the key back.
    storage->Remove<float>("volume");
    *volume = 1;
    EXPECT_FALSE(storage->Has<float>("volume"));

    auto place = storage->GetReactiveProperty<Vector2>("place");
    // Storage and property follow one another. NaN is unequal to itself, so under a plain
    // comparison each echo would look like another change.
    EXPECT_TRUE(storage->Set("place", Vector2(std::nanf(""), 0))) << "and comes to an end";
}

TEST_F(BinaryStorageTest, OnlyADifferentValueCountsAsAChange)
{
    auto storage = Construct().Build();
    constexpr auto nan = std::numeric_limits<double>::quiet_NaN();
    storage->Set("k", *Decimal::Parse("1.0"));
    storage->Set("k", DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind::Utc));
    storage->Set("k", nan);
    storage->Set<StoredText>("k", std::nullopt);
    // 1.0 and 1.00 are equal as numbers, so the stored one stays, along with its single decimal
    // place.
    EXPECT_FALSE(storage->Set("k", *Decimal::Parse("1.00")));
    EXPECT_EQ(storage->Get<Decimal>("k").ToText(), "1.0");
    // The same date and time with another kind is no change, and the stored kind remains Utc.
    EXPECT_FALSE(storage->Set("k", DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind::Local)));
    EXPECT_EQ(storage->Get<DateTime>("k").Kind(), DateTimeKind::Utc);
    EXPECT_FALSE(storage->Set("k", nan));
    EXPECT_FALSE(storage->Set<StoredText>("k", std::nullopt));
    // An empty text differs from an absent one, so this does count.
    EXPECT_TRUE(storage->Set<StoredText>("k", ""));

    ReactiveList<double> numbers;
    numbers.Add(nan);
    // The list finds NaN by the same kind of equality, where == would leave it impossible to
    // remove.
    EXPECT_TRUE(numbers.Remove(nan));
}

TEST_F(BinaryStorageTest, WhatOutlivesTheStorageChangesNothingAnyMore)
{
    auto storage = Construct().Build();
    auto numbers = storage->GetList<std::int32_t>("l");
    auto volume = storage->GetReactiveProperty("volume", 0.5f);
    numbers->Add(1);
    auto content = Content();
    storage->Dispose();
    EXPECT_THROW(storage->Has<bool>("k"), BinaryStorageAlreadyDisposedException);
    EXPECT_THROW(numbers->Add(2), BinaryStorageAlreadyDisposedException);
    storage.reset();
    // The list is still held here after the storage object has gone, so it has to report this
    // without touching freed memory.
    EXPECT_THROW(numbers->Add(3), BinaryStorageAlreadyDisposedException);
    *volume = 1;
    // Assigning to the property neither throws nor writes, in contrast to the list, which throws.
    EXPECT_EQ(Content(), content);
}

// Passes only if the action throws the named type with a message that begins as given; the rest of
// the text is free. An exception of another type leaves this function and fails the test.
template <class Failure>
void ExpectMessage(const std::function<void()>& act, const std::string& message)
{
    try {
        act();
        ADD_FAILURE() << "nobody said: " << message;
    } catch (const Failure& failure) {
        EXPECT_EQ(std::string(failure.what()).substr(0, message.size()), message);
    }
}

TEST_F(BinaryStorageTest, TheBuilderRefusesWhatCouldNotBeRead)
{
    auto builder = BinaryStorage::Construct(file);
    ExpectMessage<BinaryStorageDoesntSupportListOfException>(
        [&] { builder.SupportListsOf<Fruit>(); },
        "[BinaryStorage] Call AddEntry for Garden.Fruit before adding support for List<Fruit>.");
    ExpectMessage<BinaryStorageDoesntSupportDictionaryOfException>(
        [&] { builder.SupportDictionariesOf<Fruit, bool>(); },
        "[BinaryStorage] Call AddEntry for Garden.Fruit and Boolean before adding support for Dictionary<Fruit, "
        "Boolean>.");
    ExpectMessage<UnexpectedUnderlyingEnumTypeException>([&] { builder.SupportEnum<Letter>(); },
                                                         "Unexpected underlying type of enum Letter - ");
    // Asking twice for the same list support is accepted, while a second section for the enum
    // itself is refused below.
    builder.SupportEnum<Fruit>().SupportListsOf<Fruit>().SupportListsOf<Fruit>();
    ExpectMessage<DuplicateBinaryStorageSectionException>(
        [&] { builder.SupportEnum<Fruit>(true); },
        "[BinaryStorage] You're trying to add second section for type Garden.Fruit to storage data.bin.");
    EXPECT_THROW(builder.AddEntry<bool>(nullptr), std::invalid_argument);
    auto storage = builder.Build();
    // Build finishes the builder: later additions could not reach the storage already made.
    EXPECT_THROW(builder.AddPrimitiveTypes(), std::logic_error);
    EXPECT_THROW(builder.SupportListsOf<Fruit>(), std::logic_error);
    ExpectMessage<BinaryStorageDoesntSupportTypeException>(
        [&] { storage->Get<bool>("k"); }, "[BinaryStorage] Storage data.bin doesn't support Boolean. Did you forget");
    // This message gives the whole path, while the one for a plain type gives just the file's
    // name.
    ExpectMessage<BinaryStorageDoesntSupportCollectionException>(
        [&] { storage->GetSet<Fruit>("k"); }, "[BinaryStorage] Storage " + file.string() +
                                                  " doesn't support ReactiveHashSet`1<Garden.Fruit>. Did you forget");
}

TEST_F(BinaryStorageTest, UnknownSectionsArePassedOverUnlessSomebodyMinds)
{
    // The character takes three bytes, and an older program said two.
    auto character = Bytes("04 43 68 61 72 01 00 00 00 01 63 02 00 00 00 E2 82 AC ");
    // Both foreign sections stand before the number, so 5 is found only if the reader gets past
    // them correctly.
    Put(character + OneList + OneNumber);
    auto numbersOnly = [&] {
        return std::move(BinaryStorage::Construct(file).AddEntry<std::int32_t>(
            std::make_shared<BinaryPrimitiveHandler<std::int32_t>>()));
    };
    EXPECT_EQ(numbersOnly().Build()->Get<std::int32_t>("a"), 5);
    auto content = Content();
    // With ThrowOnLoadError the same sections stop the build, and the file must stay untouched.
    ExpectMessage<NoBinaryStorageSectionForTypeException>([&] { numbersOnly().ThrowOnLoadError().Build(); },
                                                          "[BinaryStorage] There is no registered section for type");
    EXPECT_EQ(Content(), content);
    EXPECT_EQ(BinaryStorage::Get(file)->Get<char16_t>("c"), u'€');
}

// Texts in UTF-16, dates as milliseconds, and a section of a type that has gone.
std::string OldFile()
{
    // Puts a zero byte after each letter, which is UTF-16 for plain ASCII: "a" becomes two bytes.
    // The name's length is then written for the widened text.
    auto name = [](std::string_view text) {
        std::string wide;
        for (char letter : text)
            wide += {letter, '\0'};
        BinaryWriter writer;
        writer.WriteName(wide);
        return writer.Bytes();
    };
    // The same size is stated for values of different lengths, so a reader of this old form cannot
    // rely on it.
    auto one = Bytes("01 00 00 00 "), size = Bytes("63 00 00 00 ");
    auto text = Bytes("04 00 00 00 68 00 69 00 ");
    return name("Int32") + one + name("a") + size + Bytes("05 00 00 00 ") + name("String") + one + name("t") + size +
           text + name("DateTime") + one + name("d") + size + Bytes("00 00 00 00 00 00 F8 3F ") +
           name("ReactiveList`1<String>") + one + name("l") + size + one + text + name("Guid") + one + name("g") + one +
           "x";
}

TEST_F(BinaryStorageTest, AnOldFileIsReadAndWrittenInTheNewForm)
{
    const auto old = OldFile();
    // The leftover section of the old file must not stop the load even with ThrowOnLoadError.
    for (bool minds : {false, true}) {
        Put(old);
        auto builder = Construct();
        if (minds)
            builder.ThrowOnLoadError();
        auto storage = builder.Build();
        // Loading leaves the old form on disk; the first change rewrites the whole file.
        EXPECT_EQ(Content(), old);
        EXPECT_EQ(storage->Get<std::int32_t>("a"), 5);
        EXPECT_EQ(storage->Get<StoredText>("t"), "hi");
        EXPECT_EQ(storage->Get<DateTime>("d").ToText(), "1970-01-01T00:00:00.002Z");
        EXPECT_THAT(Items(*storage->GetList<StoredText>("l")), ElementsAre("hi"));
        storage->Set("new", true);
        // In the old form zero bytes separate the letters, so an unbroken "String" proves the new
        // one.
        EXPECT_THAT(Content(), HasSubstr("String"));
        EXPECT_EQ(Construct().Build()->Get<StoredText>("t"), "hi");
    }
}

TEST_F(BinaryStorageTest, ADamagedFileIsReportedAndStaysAsItIs)
{
    // Builds the start of a section with one entry up to its value, so that each case below adds
    // only the faulty value.
    auto head = [](std::string_view type) {
        BinaryWriter writer;
        writer.WriteName(type);
        return writer.Bytes() + Bytes("01 00 00 00 01 6B 04 00 00 00 ");
    };
    // Each case has a label that is printed on failure. The first one keeps 18 of the 20 bytes of
    // OneNumber, so the value lacks its last two.
    const std::pair<const char*, std::string> files[]{
        {"the value is cut off", OneNumber.substr(0, 18)},
        {"the text is longer than the file", head("String") + Bytes("0A 00 00 00 61 62 ")},
        {"no text has such a length", head("String") + Bytes("FE FF FF FF ")},
        {"two billion entries", Bytes("05 49 6E 74 33 32 FF FF FF 7F ")},
        {"an unknown section goes backwards", Bytes("01 58 01 00 00 00 01 6B F0 FF FF FF ")},
        {"29 digits", head("Decimal") + Bytes("FF FF FF FF FF FF FF FF FF FF FF FF 00 00 00 00 ")},
        {"after year 9999", head("DateTime") + Bytes("FF FF FF FF FF FF FF 3F ")},
        {"half of the first name is old", Bytes("04 43 00 68 61 00 00 00 00 ")},
        {"half a pair of characters", head("Char") + Bytes("ED A0 80 ")},
        {"the length of a name never ends", Bytes("FF FF FF FF FF FF 01 ")},
    };
    for (auto& [what, bytes] : files) {
        Put(bytes);
        // Damage is refused even without ThrowOnLoadError, unlike an unknown section, which is
        // passed over.
        EXPECT_THROW(Construct().Build(), std::exception) << what;
        EXPECT_EQ(Content(), bytes) << what;
    }
}

TEST_F(BinaryStorageTest, NoDamageLeadsAstray)
{
    auto storage = Construct().Build();
    {
        // Not closed by hand: leaving the block writes the changes, and Content below depends on
        // that.
        auto scope = storage->MultipleChangeScope();
        storage->Set("c", u'€');
        storage->Set<StoredText>("t", std::string(200, 'x'));
        storage->Set("d", *Decimal::Parse("12.5"));
        storage->Set("now", DateTime(2026, 1, 1));
        for (int i = 0; i < 20; ++i) {
            storage->GetList<std::int32_t>("l")->Add(i);
            storage->GetDictionary<StoredText, std::int32_t>("d")->Set(std::to_string(i), i);
        }
    }
    const std::string whole[]{Content(), OldFile()};
    // A fixed seed gives the same sequence in each run, so a failing round can be repeated.
    std::mt19937 random(7);
    auto below = [&](std::size_t limit) { return random() % limit; };
    int loaded = 0, refused = 0;
    for (int round = 0; round < 10000; ++round) {
        // Rounds 0 and 1 take the new form, 2 and 3 the old one. Odd rounds build with the known
        // types and even ones without, so four rounds cover all the pairings.
        auto bytes = whole[round / 2 % 2];
        // Between one and four bytes are overwritten, about a quarter of them with 255, which
        // makes extreme lengths more likely.
        for (auto damages = 1 + below(4); damages > 0; --damages)
            bytes[below(bytes.size())] = static_cast<char>(below(4) ? below(256) : 255);
        // In about a third of the rounds the file is also cut, to a length from zero to one byte
        // less than before.
        if (below(3) == 0)
            bytes.resize(below(bytes.size()));
        Put(bytes);
        try {
            (round % 2 ? Construct().Build() : BinaryStorage::Construct(file).Build())->Disposed();
            ++loaded;
        } catch (const std::exception&) {
            ++refused;
        }
    }
    // Keeps the test meaningful: if nearly all files were refused, or nearly all loaded, one of
    // the two paths would hardly be tried.
    EXPECT_GT(loaded, 100);
    EXPECT_GT(refused, 100);
}

TEST_F(BinaryStorageTest, AFullDiskIsReportedAndTheOldFileStands)
{
    auto storage = Construct().Build();
    storage->Set<std::int32_t>("a", 5);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    auto signalBefore = std::signal(SIGXFSZ, SIG_IGN); // writing fails instead of ending the process
    // Only the soft limit drops to zero. The hard one stays, because an ordinary process could not
    // raise it again.
    rlimit full{0, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_THROW(storage->Set<std::int32_t>("a", 6), std::system_error);
    {
        // The write fails as the scope is destroyed, where throwing is not an option, so the error
        // is kept for the next call on the storage.
        auto scope = storage->MultipleChangeScope();
        storage->Set<std::int32_t>("a", 7);
    }
    EXPECT_THROW(storage->Has<bool>("k"), std::system_error) << "the scope could not say so";
    {
        auto scope = storage->MultipleChangeScope();
    }
    // The second scope's failure has no other call to surface in, so Dispose reports it, and the
    // storage stays open.
    EXPECT_THROW(storage->Dispose(), std::system_error);
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, signalBefore);
    EXPECT_EQ(Content(), OneNumber);
    storage->Set("new", true);
    // The 7 was held in memory through the failures and reaches the disk with the next successful
    // write.
    EXPECT_EQ(Construct().Build()->Get<std::int32_t>("a"), 7);
}

TEST_F(BinaryStorageTest, TheFileIsWholeWheneverTheProgramIsKilled)
{
    int pipes[2];
    ASSERT_EQ(pipe(pipes), 0);
    for (int round = 0; round < 100; ++round) {
        auto child = fork();
        // The child writes until it is killed and does not leave this block, so it cannot run on
        // into the parent's checks.
        if (child == 0) {
            auto storage = Construct().Build();
            for (std::int32_t i = 0;; ++i) {
                auto scope = storage->MultipleChangeScope();
                storage->Set("a", i);
                // Number and text change in one scope, so a whole file holds a matching pair, such
                // as 41 and "41".
                storage->Set<StoredText>("a", std::to_string(i));
                scope.Close();
                // One byte, the literal's closing zero, tells the parent that the first write is
                // complete; before that there might be no file to check.
                if (i == 0 && write(pipes[1], "", 1) != 1)
                    _exit(1);
            }
        }
        char isWriting = 0;
        ASSERT_EQ(read(pipes[0], &isWriting, 1), 1);
        // Waits from 0 to 990 microseconds, so that the kill strikes at a different point of the
        // writing from round to round.
        usleep(static_cast<useconds_t>(round * 10));
        kill(child, SIGKILL);
        // Collects the child, so that it has certainly ended before the file is opened here.
        waitpid(child, nullptr, 0);
        auto storage = Construct().Build();
        // The default of -1 matters only if the number is missing, and then the pair does not
        // match and the test fails.
        ASSERT_EQ(storage->Get<StoredText>("a"), std::to_string(storage->Get<std::int32_t>("a", -1)));
    }
    close(pipes[0]), close(pipes[1]);
}

} // namespace

} // namespace Corvanne::Orbisk
