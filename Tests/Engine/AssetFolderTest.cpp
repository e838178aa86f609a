/*
 * Checks that after KeepAll the text, existence and listing of files answer from the folder as it
 * stood then, although files are changed, added and removed on disk afterwards.
 */
#include "Engine/Assets/Assets.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gmock/gmock.h>

namespace Corvanne {

TEST(AssetFolderTest, AnUpdateDoesNotReachTheGameThatRuns)
{
    auto before = Assets::Folder();
    Core::TemporaryFolder folder;
    folder.Write("Menu/Changed.json", "old");
    folder.Write("Menu/Gone.json", "old");
    // The name begins with Menu but the file lies beside that folder, so List must leave it out.
    folder.Write("MenuOther.json", "old");
    Assets::SetFolder(folder.path);
    Assets::KeepAll();
    folder.Write("Menu/Changed.json", "new");
    folder.Write("Menu/New.json", "new");
    std::filesystem::remove(folder.path / "Menu/Gone.json");

    EXPECT_EQ(Assets::Text("Menu/Changed.json"), "old");
    EXPECT_TRUE(Assets::Exists("Menu/Gone.json"));
    EXPECT_THAT(Assets::List("Menu", ".json"), testing::ElementsAre("Menu/Changed.json", "Menu/Gone.json"));
    Assets::SetFolder(before);
}

} // namespace Corvanne
