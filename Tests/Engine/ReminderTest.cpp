/*
 * Checks the desktop reminder with a shell script named notify-send, found first in PATH. The
 * script leaves its arguments and process id in files, and with --action it waits for a file named
 * click. Show starts a reminder in place of the last one, and the tests play frames until the
 * awaited thing has happened.
 */
#include "Engine/Reminder.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <chrono>
#include <csignal>
#include <functional>
#include <gtest/gtest.h>
#include <optional>
#include <thread>

namespace Corvanne {

namespace {

// Notes what it was told and who it is, and waits if it was given an action.
constexpr auto Desktop = R"(#!/bin/sh
cd "${0%/*}"
[ "$1" = --help ] && exec cat help
echo "$@" >words
echo $$ >program.new
mv program.new program
case $1 in
--action*)
    while ! [ -e click ]; do sleep 0.01; done
    echo default
    ;;
esac
)";

struct ReminderTest : testing::Test {
    Core::TemporaryFolder folder;
    std::string path = getenv("PATH");
    int clicks = 0;
    std::optional<Reminder> reminder;

    ReminderTest()
    {
        folder.Write("notify-send", Desktop);
        std::filesystem::permissions(folder.path / "notify-send", std::filesystem::perms::owner_all);
        // The old PATH stays behind the folder, as the script needs cat, mv and sleep from there.
        setenv("PATH", (folder.path.string() + ":" + path).c_str(), 1);
    }
    ~ReminderTest() override
    {
        reminder.reset();
        setenv("PATH", path.c_str(), 1);
        FrameLoop::Reset();
    }

    // Processes take real time, so this waits 5 ms a frame, at least 10 seconds in all, before it
    // gives up.
    static bool Comes(const std::function<bool()>& what)
    {
        for (int i = 0; i < 2000 && !what(); ++i) {
            FrameLoop::RunFrame(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return what();
    }
    // The process that shows it.
    pid_t Show(const char* help)
    {
        folder.Write("help", help);
        // The last program's id must go first, or Comes would be content with it. The script moves
        // the file here when it is whole, so no half number is read.
        std::filesystem::remove(folder.path / "program");
        reminder.emplace("Title", "-text", [this] { ++clicks; });
        EXPECT_TRUE(Comes([this] { return exists(folder.path / "program"); }));
        return std::stoi(Utilities::SafeFile::Read(folder.path / "program").value_or("0"));
    }
    std::string Words() const { return Utilities::SafeFile::Read(folder.path / "words").value_or(""); }
    // Not even as one that waits for somebody to hear of its end.
    static bool IsGone(pid_t program) { return kill(program, 0) != 0; }
};

TEST_F(ReminderTest, AClickIsHeardOnceAndNoProcessIsLeftWaiting)
{
    auto unanswered = Show("-A, --action=[NAME=]Text...");
    // The double dash keeps a text such as -text from being taken for an option.
    EXPECT_EQ(Words(), "--action=default=Pimbrel --app-name=Pimbrel --icon=pimbrel -- Title -text\n");
    auto clicked = Show("-A, --action=[NAME=]Text...");
    EXPECT_TRUE(Comes([&] { return IsGone(unanswered); })) << "another one took its place";
    EXPECT_FALSE(IsGone(clicked));
    EXPECT_EQ(clicks, 0);
    // Ends the script's waiting; it prints default, which is the click.
    folder.Write("click", "");
    EXPECT_TRUE(Comes([&] { return clicks > 0 && IsGone(clicked); }));
    EXPECT_EQ(clicks, 1);
}

TEST_F(ReminderTest, AnOlderDesktopIsAskedForNoClicks)
{
    auto program = Show("-i, --icon=ICON");
    EXPECT_EQ(Words(), "--app-name=Pimbrel --icon=pimbrel -- Title -text\n");
    EXPECT_TRUE(Comes([&] { return IsGone(program); }));
    EXPECT_EQ(clicks, 0);
}

} // namespace

} // namespace Corvanne
