/*
 * Checks that a failed write keeps the old file and that reading refuses whatever is endless or
 * too large. It relies on Linux devices and on /proc.
 */
#include "Tests/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <sys/stat.h>
#include <system_error>

namespace Corvanne::Utilities {

TEST(SafeFile, AFailedWriteLeavesTheOldContentAndNamesTheFile)
{
    Core::TemporaryFolder data;
    auto& folder = data.path;
    auto path = folder / "deep" / "a.txt";
    EXPECT_EQ(SafeFile::Read(path), std::nullopt);
    // The folder "deep" doesn't exist yet; Write has to create it.
    SafeFile::Write(path, "old");
    EXPECT_EQ(SafeFile::Read(path), "old");
    // /dev/full answers every write as a full disk does.
    std::filesystem::create_symlink("/dev/full", folder / "full");
    try {
        // The third argument is where the text is written first. That step fails here, so the
        // target is not touched.
        SafeFile::Write(path, "new", folder / "full");
        FAIL() << "a full disk must be told";
    } catch (const std::system_error& error) {
        EXPECT_EQ(error.code(), std::errc::no_space_on_device);
        EXPECT_NE(std::string(error.what()).find("full"), std::string::npos);
    }
    EXPECT_EQ(SafeFile::Read(path), "old");
}

// Each of them would hold up the game for good.
TEST(SafeFile, OnlyWhatHasAnEndIsRead)
{
    Core::TemporaryFolder data;
    auto& folder = data.path;
    SafeFile::Write(folder / "large", "");
    // Resizing makes a file with a hole, so the 20 GB take up next to no disk space.
    std::filesystem::resize_file(folder / "large", 20'000'000'000);
    // Opening a pipe that has no writer would normally block.
    ASSERT_EQ(mkfifo((folder / "pipe").c_str(), 0600), 0);
    for (auto& path : {folder, folder / "large", folder / "pipe", std::filesystem::path("/dev/zero")})
        EXPECT_THROW(SafeFile::Read(path), std::system_error) << path;
    EXPECT_EQ(SafeFile::Read("/proc/self/pagemap"), "") << "it says that it is empty, and has no end";
}

} // namespace Corvanne::Utilities
