/*
 * Checks how SingleRun objects share one folder: the first to begin holds it, and a later one
 * hands over its link and ends, is refused, or takes the folder once the first is gone. A later
 * start that has to wait runs on another thread, because the first one answers it in frames that
 * the test's own thread must run.
 */
#include "Engine/SingleRun.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <future>
#include <gtest/gtest.h>

namespace Corvanne {

using namespace std::chrono_literals;

namespace {

struct SingleRunTest : testing::Test {
    Core::TemporaryFolder folder;
    std::unique_ptr<SingleRun> first = std::make_unique<SingleRun>(folder.path);
    std::string link = "none";

    SingleRunTest()
    {
        EXPECT_TRUE(first->Begin(""));
        first->Listen([this](const std::string& given) { link = given; });
    }
    ~SingleRunTest() override { FrameLoop::Reset(); }
    std::future<bool> StartAnother(std::string given) const
    {
        return std::async(std::launch::async, [=, this] { return SingleRun(folder.path).Begin(given); });
    }
};

} // namespace

TEST_F(SingleRunTest, ALaterStartHandsOverItsLinkAndEnds)
{
    // The second pass brings no link, so the one kept from the first pass must still be there.
    for (std::string given : {"pimbrel://gift", ""}) {
        auto later = StartAnother(given);
        while (later.wait_for(5ms) != std::future_status::ready)
            FrameLoop::RunFrame(0.01);
        EXPECT_FALSE(later.get());
        EXPECT_EQ(link, "pimbrel://gift") << "a start without a link has nothing to open";
    }
}

TEST_F(SingleRunTest, WhoeverHasNothingToHandOverIsRefused)
{
    EXPECT_THROW(SingleRun(folder.path).Begin(std::nullopt, 100ms), std::runtime_error);
    EXPECT_TRUE(SingleRun(folder.path / "other").Begin(std::nullopt, 100ms));
}

TEST_F(SingleRunTest, AStartWhileTheOtherOneEndsGetsTheFolder)
{
    auto later = StartAnother("pimbrel://gift");
    EXPECT_EQ(later.wait_for(200ms), std::future_status::timeout);
    // Begin is still waiting, as no frame has answered it. Ending the first one frees the folder,
    // so Begin returns true and the listener never gets the link.
    first.reset(); // without another frame
    EXPECT_TRUE(later.get());
    EXPECT_EQ(link, "none");
}

} // namespace Corvanne
