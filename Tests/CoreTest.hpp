#pragma once

#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Core {

// A test of the framework: it hears the log, steps the clock, has an empty data folder, and fails when a flow is still
// running at its end.
struct CoreTest : testing::Test {
    TemporaryFolder data;
    std::vector<std::string> errors; // errors, exceptions and failures of flows nobody awaits
    std::vector<std::string> warnings;
    std::vector<std::string> infos;

    CoreTest()
    {
        MainThread::Claim();
        Time::UseSteppedClock();
        Application::SetDataFolder(data.path);
        _listening = Log::Listen([this](LogKind kind, const std::string& message) {
            (kind == LogKind::Info ? infos : kind == LogKind::Warning ? warnings : errors).push_back(message);
        });
    }
    ~CoreTest() override
    {
        EXPECT_THAT(FlowRegistry::Describe(), testing::IsEmpty());
        FrameLoop::Reset();
        Time::Reset();
        Application::Reset();
    }
    static void PlayFrames(int count)
    {
        for (int i = 0; i < count; ++i)
            FrameLoop::RunFrame(0.02);
    }

private:
    Subscription _listening;
};

} // namespace Corvanne::Core
