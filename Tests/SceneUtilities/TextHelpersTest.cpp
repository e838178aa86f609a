/*
 * Checks that rich text tags nest in an order of their own, whatever the order of the flags, and
 * that a stopwatch logs its inner steps sorted by duration. The log text is complete once the
 * outer stopwatch is destroyed, so the stopwatches live in an inner block and the comparison
 * follows it.
 */
#include "Engine/Log.hpp"
#include "SceneUtilities/DebugStopwatch.hpp"
#include "SceneUtilities/RichTextBuilder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <thread>

namespace Corvanne::Utilities {

TEST(RichTextBuilder, TagsNestInOneFixedOrder)
{
    using enum RichTextProps;
    EXPECT_EQ(RichTextBuilder::Build("Hi"), "Hi");
    EXPECT_EQ(
        RichTextBuilder::Build("Hi", Underline | Bold, RichTextCase::UpperCase, Color{1, 0, 0, 1}, "terms", "Glow"),
        R"(<material="Glow"><link="terms"><color=#FF0000FF><u><b><uppercase>Hi</uppercase></b></u></color></link></material>)");
    EXPECT_EQ(RichTextBuilder::Build("t", Bold | Italic | Underline | Strikethrough, RichTextCase::SmallCaps),
              "<strikethrough><u><i><b><smallcaps>t</smallcaps></b></i></u></strikethrough>");
}

TEST(DebugStopwatch, ListsTheLongestInnerStepFirst)
{
    std::string log;
    auto listening = Log::Listen([&](auto, const std::string& message) { log += message; });
    {
        DebugStopwatch load("Load");
        auto start = std::chrono::steady_clock::now();
        {
            DebugStopwatch quick("quick", load);
        }
        auto taken = std::chrono::steady_clock::now() - start; // much, where the machine is busy
        // Locals are destroyed in reverse order, so slow ends before load does and its time is
        // known when load reports.
        DebugStopwatch slow("slow", load);
        // The sleep covers the whole span in which quick lived plus 3 ms, so slow is the longer
        // step even if quick was held up.
        std::this_thread::sleep_for(taken + std::chrono::milliseconds(3));
    }
    EXPECT_THAT(log,
                testing::MatchesRegex("Elapsed=[0-9]+ms; Frames=0; Child=2 \\([0-9]+ms\\) - Load:\n"
                                      "--Elapsed=[0-9]+ms; Frames=0 - slow\n--Elapsed=[0-9]+ms; Frames=0 - quick"));
}

} // namespace Corvanne::Utilities
