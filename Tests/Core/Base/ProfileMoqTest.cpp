/*
 * Saves the profile folder under a name and brings it back, with real files in a temporary folder.
 * Two snapshots are taken around a change, so the restore must both put back the old text and
 * remove what came later. Names that could lead out of the snapshot folder are tried in between
 * and must leave the list as it was.
 */
#include "Core/Base/Profile/ProfileMoqRepository.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Core {

using testing::ElementsAre;
using Utilities::SafeFile;

TEST(ProfileMoqRepository, RestoresExactlyWhatWasSavedAndNeverLeavesItsFolder)
{
    TemporaryFolder data;
    auto profile = data.path / "profiles";
    ProfileMoqRepository snapshots(data.path / "moq", profile);
    EXPECT_TRUE(snapshots.GetAllNames().empty());
    SafeFile::Write(profile / "Common.json", "1");
    SafeFile::Write(profile / "Common.json.damaged", "x");
    snapshots.CreateFromProfile("Level 3");
    SafeFile::Write(profile / "Common.json", "2");
    SafeFile::Write(profile / "Other.json", "2");
    snapshots.CreateFromProfile("later");
    // Creating under such a name does nothing and doesn't throw, while loading and deleting do
    // throw.
    for (auto name : {"", ".", "..", "a/b", "../profiles"}) {
        snapshots.CreateFromProfile(name);
        EXPECT_THROW(snapshots.LoadToProfile(name), std::invalid_argument) << name;
        EXPECT_THROW(snapshots.Delete(name), std::invalid_argument) << name;
    }
    EXPECT_THAT(snapshots.GetAllNames(), ElementsAre("Level 3", "later"));
    EXPECT_THAT(snapshots.SearchMoq("LEVEL"), ElementsAre("Level 3"));

    snapshots.LoadToProfile("Level 3");
    EXPECT_EQ(SafeFile::Read(profile / "Common.json"), "1");
    // Only Common.json is left: Other.json came after the snapshot, and the damaged copy isn't
    // brought back either.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(profile), {}), 1);
    snapshots.Delete("Level 3");
    EXPECT_THAT(snapshots.GetAllNames(), ElementsAre("later"));
}

} // namespace Corvanne::Core
