/*
 * Checks that preferences keep values and types when they are opened again, and get over a broken
 * file and an unusable folder. Setting changes only the memory; a later frame or Save writes the
 * file, so one of them must come before the file is opened again.
 */
#include "Engine/Preferences.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Time.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <fstream>
#include <gtest/gtest.h>

namespace Corvanne {

namespace {

struct PreferencesTest : testing::Test {
    Core::TemporaryFolder folder;
    std::filesystem::path file = folder.path / "preferences.json";
    PreferencesTest() { Preferences::Open(file); }
    ~PreferencesTest() override
    {
        Preferences::Open({});
        FrameLoop::Reset();
    }
};

} // namespace

TEST_F(PreferencesTest, ValuesSurviveTheRunWithTheirTypes)
{
    Preferences::SetInt("level", 12);
    Preferences::SetFloat("zoom", 0.1f);
    Preferences::SetBool("seen", true);
    Preferences::SetText("name", "Mö\"x");
    Preferences::SetText("gone", "x");
    Preferences::Delete("gone");
    EXPECT_FALSE(std::filesystem::exists(file));
    FrameLoop::RunFrame(0.01);
    Preferences::Open(file);
    EXPECT_EQ(Preferences::GetInt("level"), 12);
    EXPECT_EQ(Preferences::GetFloat("zoom"), 0.1f);
    EXPECT_EQ(Preferences::GetFloat("level"), 12);
    EXPECT_TRUE(Preferences::GetBool("seen"));
    EXPECT_EQ(Preferences::GetText("name"), "Mö\"x");
    // A text isn't turned into a number: the caller's fallback comes back. An int read as a float,
    // as above, is converted.
    EXPECT_EQ(Preferences::GetInt("name", 7), 7);
    EXPECT_FALSE(Preferences::Has("gone"));
}

TEST_F(PreferencesTest, ABrokenFileIsPutAsideAndNotLost)
{
    // The closing brace is missing, so even the readable level counts as lost and the fallback 1
    // is given.
    std::ofstream(file) << "{\"level\": 12";
    Preferences::Open(file);
    EXPECT_EQ(Preferences::GetInt("level", 1), 1);
    Preferences::SetInt("level", 2);
    Preferences::Save();
    Preferences::Open(file);
    EXPECT_EQ(Preferences::GetInt("level"), 2);
    EXPECT_TRUE(std::filesystem::exists(folder.path / "preferences.json.broken"));
}

TEST_F(PreferencesTest, AnUnusableFolderStopsNobodyAndIsTriedAgain)
{
    // A file takes the folder's name, so the folder can't be made until it is removed.
    folder.Write("place", "a file where the folder should be");
    auto unusable = folder.path / "place/preferences.json";
    Time::UseSteppedClock({});
    Preferences::Open(unusable);
    Preferences::SetInt("level", 3);
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(Preferences::GetInt("level"), 3);
    std::filesystem::remove(folder.path / "place");
    // 200 frames of 0.1 are 20 seconds of stepped time, in which the failed write must be tried
    // again.
    for (int i = 0; i < 200; ++i)
        FrameLoop::RunFrame(0.1);
    EXPECT_TRUE(std::filesystem::exists(unusable));
    Time::Reset();
}

} // namespace Corvanne
