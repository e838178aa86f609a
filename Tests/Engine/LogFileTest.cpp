/*
 * Opens a log file of the same name three times and checks that it grows, and that it is emptied
 * once it is longer than LogFile::Longest. The data folder must be set before Run, since LogFile
 * is given only a name.
 */
#include "Engine/LogFile.hpp"

#include "Engine/Application.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

using Utilities::SafeFile;

namespace {

struct LogFileTest : testing::Test {
    Core::TemporaryFolder data;
    LogFileTest() { Application::SetDataFolder(data.path); }
    ~LogFileTest() override { Application::Reset(); }
    static void Run(const std::string& line)
    {
        LogFile file("Seen.log");
        file.WriteLine(line);
        EXPECT_EQ(file.Lines(), line + "\n");
    }
};

} // namespace

// Somebody who follows the file has it open, as this second name has.
TEST_F(LogFileTest, ItGrowsFromRunToRunAndIsEmptiedWhenItIsTooLong)
{
    Run("monday");
    auto path = data.path / "Logs/Seen.log", followed = data.path / "followed";
    std::filesystem::create_hard_link(path, followed);
    Run("tuesday");
    EXPECT_EQ(SafeFile::Read(followed), "monday\ntuesday\n");
    // One byte too many. The hard link shares the file itself, so emptying in place is seen there,
    // while a rename wouldn't be.
    std::filesystem::resize_file(path, LogFile::Longest + 1);
    Run("wednesday");
    EXPECT_EQ(SafeFile::Read(followed), "wednesday\n");
    EXPECT_TRUE(SafeFile::Read(path.string() + ".previous")->starts_with("monday\ntuesday\n"));
}

} // namespace Corvanne
