/*
 * Drives ProfileFiles against a real temporary folder: sections are put there as raw text or
 * written through it, loaded again and compared, with the log as second witness. The early tests
 * cover values and damaged, temporary or newer files. The later ones cover writes that are cut
 * short: first by copying the folder before each step of a write, then by blocking one file, and
 * last by killing a child process while it saves.
 */
#include "Core/Base/Profile/ProfileFiles.hpp"

#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Log.hpp"
#include "Tests/FileSteps.hpp"
#include "Tests/TemporaryFolder.hpp"
#include "Utilities/DateTime.hpp"
#include "Utilities/SafeFile.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <csignal>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

namespace Corvanne::Core {
using namespace Utilities;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The gap before 7 shows that the number of an enumerator is stored, not its position.
enum class Mood { Calm, Wild = 7 };

// A plain struct without a section around it; a table of members is enough to make it a value
// inside a map.
struct Friend {
    std::string Name;
    Property<int> Visits;
    static void Describe(MemberTable& table)
    {
        table.Member("Name", &Friend::Name);
        table.Member("Visits", &Friend::Visits);
    }
};

// Holds every kind of value that a section may hold.
struct Everything : ProfileSection {
    bool Flag = false;
    int Count = 0;
    std::uint64_t Large = 0;
    float Fraction = 0;
    Mood Kind = Mood::Calm;
    std::string Text;
    DateTime Date;
    // Both may be null in a file without being reported, unlike Date.
    std::optional<DateTime> Maybe, Never;
    TimeSpan Span;
    // List and Set don't start empty, so a load that added to them instead of replacing them would
    // fail the round trip.
    std::vector<int> List{1, 2, 3};
    std::set<std::string> Set{"gone"};
    std::map<std::string, double> Map;
    Property<float> Seconds;
    Property<std::optional<DateTime>> When;
    ObservableList<std::string> News;
    ObservableMap<std::string, Property<int>> Wallet;
    std::map<std::string, Friend> Friends;

    const MemberTable& Members() const override { return TableOf<Everything>(); }
    static void Describe(MemberTable& table)
    {
        // The inherited members go first, which is why Version leads the text of a section.
        ProfileSection::Describe(table);
        table.Member("Flag", &Everything::Flag);
        table.Member("Count", &Everything::Count);
        table.Member("Large", &Everything::Large);
        table.Member("Fraction", &Everything::Fraction);
        table.Member("Kind", &Everything::Kind);
        table.Member("Text", &Everything::Text);
        table.Member("Date", &Everything::Date);
        table.Member("Maybe", &Everything::Maybe);
        table.Member("Never", &Everything::Never);
        table.Member("Span", &Everything::Span);
        table.Member("List", &Everything::List);
        table.Member("Set", &Everything::Set);
        table.Member("Map", &Everything::Map);
        table.Member("Seconds", &Everything::Seconds);
        table.Member("When", &Everything::When);
        table.Member("News", &Everything::News);
        table.Member("Wallet", &Everything::Wallet);
        table.Member("Friends", &Everything::Friends);
    }
};

// Gives each test an empty profile folder, a known build version and a log that gathers messages
// of every kind.
class ProfileFilesTest : public testing::Test {
protected:
    ProfileFilesTest()
    {
        // The version that a file's own Version is measured against, so "99.0" is newer and
        // "1.2.3" is not.
        BuildInfo::Load(R"({"VERSION":"1.6.10.a"})");
        listening = Log::Listen([this](LogKind, const std::string& message) { log += message + "\n"; });
    }
    ~ProfileFilesTest() { BuildInfo::Forget(); }
    void Put(std::string_view file, std::string_view text) { SafeFile::Write(files.Folder() / file, text); }
    // Write returns what could not reach its file, by section name, so an empty result means that
    // everything was written.
    void Write(const ProfileSection& section)
    {
        EXPECT_THAT(files.Write({{section.Name(), ProfileFiles::Text(section)}}), IsEmpty());
    }
    // An absent file reads as "missing", which keeps it apart from an empty one.
    std::string Get(std::string_view file) { return SafeFile::Read(files.Folder() / file).value_or("missing"); }

    // The order of these members matters: files takes its path from data, and listening is
    // destroyed before the log that its callback appends to.
    TemporaryFolder data;
    ProfileFiles files{data.path / "profiles"};
    std::string log;
    Subscription listening;
};

} // namespace

// The text must come back byte for byte, so the order of the members counts as well as their
// values. Large is 2^64 - 1, which a double can't hold exactly, and Fraction must be printed as
// 0.1, not as the longer digits of the nearest float.
TEST_F(ProfileFilesTest, EveryKindOfValueSurvivesARoundTrip)
{
    const std::string content =
        R"({"Version":"1.2.3","Flag":true,"Count":-5,"Large":18446744073709551615,"Fraction":0.1,"Kind":7,)"
        R"("Text":"Zoë \"x\"\n","Date":"2026-01-02T03:04:05.678Z","Maybe":"0001-01-01T00:00:00","Never":null,)"
        R"("Span":"-1.02:03:04.5000000","List":[4],"Set":["a","b"],"Map":{"x":1.5,"y":0.0},"Seconds":{"Value":12.5},)"
        R"("When":{"Value":null},"News":["n"],"Wallet":{"coins":{"Value":3}},)"
        R"("Friends":{"Ann":{"Name":"Ann","Visits":{"Value":2}}}})";
    Put("Everything.json", content);
    Everything section;
    EXPECT_EQ(files.Load(section), ProfileFiles::State::Loaded);
    EXPECT_EQ(log, "");
    Write(section);
    EXPECT_EQ(Get("Everything.json"), content);
}

TEST_F(ProfileFilesTest, AFileThatCannotBeParsedIsKeptBesideAndNamed)
{
    Everything section;
    EXPECT_EQ(files.Load(section), ProfileFiles::State::New);
    // Each text fails in its own way: nothing at all, only blanks, a list instead of an object,
    // extra text after the end, and a text cut off inside a key.
    for (int i = 1; auto text : {"", " \n", "[1]", R"({"Count":3} x)", R"({"Count":3,"Te)"}) {
        Put("Everything.json", text);
        log.clear();
        EXPECT_EQ(files.Load(section), ProfileFiles::State::Unreadable) << text;
        // The first copy has no number and the later ones count from 2: damaged, damaged2, up to
        // damaged5.
        auto copy = "Everything.json.damaged" + (i == 1 ? "" : std::to_string(i));
        EXPECT_THAT(log, HasSubstr(copy));
        EXPECT_EQ(files.Load(section), ProfileFiles::State::Unreadable); // and no second copy
        // Puts a whole file in the place of the bad one, so the copy alone can still hold the old
        // text.
        Write(section);
        EXPECT_EQ(Get(copy), text);
        ++i;
    }
    // Five bad texts make five copies; a sixth would mean that loading the same bad file again had
    // copied it again.
    EXPECT_EQ(Get("Everything.json.damaged6"), "missing");
    EXPECT_EQ(files.Load(section), ProfileFiles::State::Loaded);
}

// Damaged differs from Unreadable: the text parses, so each value that fits is taken and the
// others are reported by their path within the file.
TEST_F(ProfileFilesTest, OneBadValueCostsOnlyThatValue)
{
    Put("Everything.json", R"({"Count":"many","Text":"kept","Version":"new","List":[5,"six",7],"Set":["a",{},"b"],
        "Wallet":{"boosters":{"Value":4},"cancel_move":{"Value":"x"},"coins":{"Value":9}},"Map":{"x":[],"y":2},
        "Friends":{"Ann":{"Name":1,"Visits":{"Value":2}},"Bo":"gone"},"Fraction":null,"Date":null,"Never":null})");
    Everything section;
    EXPECT_EQ(files.Load(section), ProfileFiles::State::Damaged);
    EXPECT_EQ(section.Text, "kept");
    // The bad element is left out and the rest move up, while the log still names its place in the
    // file, List[1].
    EXPECT_EQ(section.List, (std::vector{5, 7}));
    EXPECT_EQ(section.Set, (std::set<std::string>{"a", "b"}));
    EXPECT_EQ(section.Map, (std::map<std::string, double>{{"y", 2}}));
    EXPECT_EQ(section.Wallet.Size(), 2u);
    EXPECT_EQ(section.Wallet.Find("coins")->Value(), 9);
    // Ann stays although her name is bad, because her visits can be read. Bo is a text where an
    // object is needed, so nothing of him can be kept.
    EXPECT_EQ(section.Friends.size(), 1u);
    EXPECT_EQ(section.Friends["Ann"].Visits, 2);
    EXPECT_EQ(section.Version, ""); // no migration is left out
    for (auto line :
         {R"(Everything.json: Count: expected a number, found "many")", "Everything.json: List[1]: expected a number",
          "Everything.json: Set[1]: expected a text", "Everything.json: Wallet.cancel_move.Value: expected a number",
          "Everything.json: Fraction: expected a number, found null", "Everything.json: Date: expected a date",
          "Everything.json: Map.x: ", "Everything.json: Friends.Ann.Name: ", "Everything.json: Friends.Bo: "})
        EXPECT_THAT(log, HasSubstr(line));
    EXPECT_THAT(log, Not(HasSubstr("Never"))); // it may be null
    EXPECT_THAT(log, HasSubstr(R"("new" is not a version)"));
    // The copy holds the text as it was, so the values that were dropped can still be looked up.
    EXPECT_THAT(Get("Everything.json.damaged"), HasSubstr("many"));
}

// Goes through the pairs of main and temporary file in turn: only a temporary one, both whole,
// only the temporary one whole, and neither usable. Each stage builds on the files that the last
// one left.
TEST_F(ProfileFilesTest, ATemporaryFileCountsOnlyWhenNothingElseIsWhole)
{
    Put("temp_Everything.json", R"({"Count":1})");
    Everything section;
    EXPECT_EQ(files.Load(section), ProfileFiles::State::Loaded);
    EXPECT_EQ(section.Count, 1);
    EXPECT_EQ(Get("Everything.json"), R"({"Count":1})"); // safe from the next write's temporary file
    // With both files whole the main one wins, so Count stays 1 although the temporary file says
    // 2.
    Put("temp_Everything.json", R"({"Count":2})");
    files.Load(section);
    EXPECT_EQ(section.Count, 1);
    Put("Everything.json", R"({"Cou)");
    EXPECT_EQ(files.Load(section), ProfileFiles::State::Loaded);
    EXPECT_EQ(section.Count, 2);
    // A cut temporary file with no main file beside it counts as no profile at all, hence New and
    // not Unreadable.
    Put("temp_Everything.json", R"({"Cou)");
    std::filesystem::remove(files.Folder() / "Everything.json");
    EXPECT_EQ(files.Load(section), ProfileFiles::State::New);
}

// Invented has no member to go to, so the next write drops it from Everything.json. The copy keeps
// what the newer build stored, while the values known here, such as Count, are still loaded.
TEST_F(ProfileFilesTest, AFileOfANewerBuildIsKeptBeside)
{
    Put("Everything.json", R"({"Version":"99.0","Count":4,"Invented":"later"})");
    Everything section;
    EXPECT_EQ(files.Load(section), ProfileFiles::State::Loaded);
    Write(section);
    EXPECT_EQ(section.Count, 4);
    EXPECT_THAT(Get("Everything.json.newer"), HasSubstr("Invented"));
}

// One number stands in all of three sections. Whatever step of a write the program is killed at, and the next start
// once more while it finishes the first one's work, the three always agree.
TEST_F(ProfileFilesTest, KilledAtAnyStepSectionsThatAreWrittenTogetherAreFoundTogether)
{
    // Lets one type stand for three sections, since the name of the file comes from Name().
    struct Named : Everything {
        std::string name;
        std::string Name() const override { return name; }
    };
    // The name isn't set here because the key in the map decides which file a text goes to.
    auto texts = [](int number) {
        ProfileFiles::Texts texts;
        for (auto name : {"Gift", "Progress", "Wallet"}) {
            Named section;
            section.Count = number;
            texts[name] = ProfileFiles::Text(section);
        }
        return texts;
    };
    // Loads all three as the next start would, with a new ProfileFiles for each. Equal numbers
    // fall together in the set, so one element means that they agree; 1, 2, 2 would leave two.
    auto numberIn = [](const std::filesystem::path& folder) {
        std::set<int> numbers;
        for (auto name : {"Gift", "Progress", "Wallet"}) {
            Named section;
            section.name = name;
            EXPECT_EQ(ProfileFiles(folder).Load(section), ProfileFiles::State::Loaded) << folder;
            numbers.insert(section.Count);
        }
        EXPECT_EQ(numbers.size(), 1u) << "torn: " << folder;
        return *numbers.begin();
    };
    int steps = 0;
    // The folder as it is before each step of the work.
    auto folders = [&](const std::filesystem::path& folder, const std::function<void()>& work) {
        std::vector<std::filesystem::path> copies;
        FileSteps listening([&] {
            // The counter runs on through all calls, so no two copies share a folder, even those
            // made from a copy.
            auto& copy = copies.emplace_back(data.path / std::to_string(++steps));
            std::filesystem::copy(folder, copy, std::filesystem::copy_options::recursive);
        });
        work();
        return copies;
    };

    EXPECT_THAT(files.Write(texts(1)), IsEmpty());
    // The old number is 1 and the new one 2, so whatever a copy holds must read as one or the
    // other in all three sections.
    auto killed = folders(files.Folder(), [&] { EXPECT_THAT(files.Write(texts(2)), IsEmpty()); });
    EXPECT_GE(killed.size(), 9u); // a write and a rename of each file, and the end of the journal
    EXPECT_EQ(numberIn(files.Folder()), 2);
    int last = 1;
    for (auto& folder : killed) {
        auto number = numberIn(folder);
        // Once a copy shows the new number, no later one may fall back to the old.
        EXPECT_GE(number, last);
        last = number;
        // A write of nothing still has to finish what the killed one left. It is cut at each step
        // too, and that must not change the number already found.
        auto killedAgain = folders(folder, [&] { EXPECT_THAT(ProfileFiles(folder).Write({}), IsEmpty()); });
        for (auto& again : killedAgain)
            EXPECT_EQ(numberIn(again), number);
        EXPECT_EQ(numberIn(folder), number);
        EXPECT_FALSE(std::filesystem::exists(folder / "Unfinished.json"));
    }
    // The last copy is taken before the last step, yet it must already count as the new state.
    EXPECT_EQ(last, 2);
}

// A section that can't be written, as when the disk is full, neither holds up the others nor brings back old texts.
TEST_F(ProfileFilesTest, WhatCannotReachItsFileWaitsInTheJournal)
{
    // Writes both sections at once and returns those that failed. A number of 0 leaves its section
    // out, so write(0, 3) touches Other alone.
    auto write = [&](int first, int second) {
        Everything section;
        ProfileFiles::Texts texts;
        for (auto [name, number] : {std::pair("Everything", first), std::pair("Other", second)})
            if ((section.Count = number))
                texts[name] = ProfileFiles::Text(section);
        return files.Write(texts);
    };
    auto load = [&] {
        Everything section;
        files.Load(section);
        return section.Count;
    };
    write(1, 1);
    auto obstacle = files.SectionPath("Everything", true);
    // A folder with something in it now stands where the temporary file would go: it can't be
    // opened for writing, and a plain remove doesn't clear it away.
    std::filesystem::create_directories(obstacle / "full");
    EXPECT_TRUE(write(2, 2).contains("Everything"));
    // The section's own file still holds 1, so the 2 can only come from the journal.
    EXPECT_EQ(load(), 2);
    // This write doesn't mention Everything, so its waiting 2 must be carried on, while the older
    // 2 of Other must not replace the 3.
    write(0, 3);
    EXPECT_EQ(load(), 2);
    EXPECT_THAT(Get("Other.json"), HasSubstr("\"Count\":3"));
    std::filesystem::remove_all(obstacle);
    // With the way free, the new 4 has to win over the 2 that was still waiting.
    EXPECT_THAT(write(4, 0), IsEmpty());
    EXPECT_EQ(load(), 4);
    EXPECT_THAT(Get("Everything.json"), HasSubstr("\"Count\":4"));
    EXPECT_THAT(Get("Other.json"), HasSubstr("\"Count\":3"));
}

// The child saves without a pause until it is killed; whatever moment that hits, a whole profile must be found.
TEST_F(ProfileFilesTest, AKilledProcessNeverLeavesABrokenProfile)
{
    // The fixed seed repeats the same pauses in every run, though the step that a kill hits still
    // depends on the machine.
    std::minstd_rand random(7);
    int last = 0;
    for (int round = 0; round < 100; ++round) {
        int started[2];
        ASSERT_EQ(pipe(started), 0);
        auto child = fork();
        if (child == 0) {
            Everything section;
            files.Load(section);
            for (;;) {
                ++section.Count;
                // Fills the list with the current count, so a file mixed from two saves would
                // show, and makes it long enough that a save takes some time.
                section.List.assign(4000, section.Count);
                Write(section);
                // Sent after the save, so a byte that arrives stands for a profile that is
                // complete on the disk. A pipe is no regular file, so FileSteps doesn't take this
                // for a step.
                if (write(started[1], "", 1) < 0)
                    _exit(1);
            }
        }
        // The parent must give up its own writing end, or the reading loop below would wait
        // forever after the child's death.
        close(started[1]);
        char byte;
        // Waits for the first save, so there is something to find even if the kill follows at
        // once.
        ASSERT_EQ(read(started[0], &byte, 1), 1);
        usleep(random() % 5000);
        kill(child, SIGKILL);
        // The child is gone after this, so no save can come later; the bytes it sent stay in the
        // pipe to be counted.
        waitpid(child, nullptr, 0);
        int announced = 1; // writes that were finished before the end
        while (read(started[0], &byte, 1) == 1)
            ++announced;
        close(started[0]);

        Everything section;
        ASSERT_EQ(files.Load(section), ProfileFiles::State::Loaded) << log;
        ASSERT_EQ(section.List, std::vector<int>(4000, section.Count));
        // With last = 10 and 3 bytes, 13 or 14 is right: the child may die after a save but before
        // its byte is sent.
        ASSERT_GE(section.Count, last + announced);
        ASSERT_LE(section.Count, last + announced + 1);
        last = section.Count;
    }
    // This covers the parent's loads alone, as the child logs into its own copy of the string.
    EXPECT_EQ(log, "");
}

} // namespace Corvanne::Core
