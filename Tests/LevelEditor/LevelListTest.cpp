/*
 * Drives the list of boards as a maker would, then compares the pack on the disk, the work kept in
 * the data folder and the rows on the screen. Opening a pack puts unsaved work aside under
 * LevelEditor, and opening it once more switches between that work and the saved boards. Saving
 * refuses when the pack has changed on the disk since it was opened; opening then brings both
 * sides together, and the next save goes through. Most tests follow that order: change, save or
 * open, then compare.
 */
#include "Game/Levels/Manifest.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "LevelEditor/Rewards/RewardsDropPanel.hpp"
#include "Tests/LevelEditor/EditorTest.hpp"

namespace Corvanne::LevelEditor {

namespace fs = std::filesystem;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct LevelList : EditorTest {
    fs::path pack = assets.path / "Levels/common";

    // Looks the row up anew at each call, so the same position may mean another button after
    // boards were moved or deleted. Positions count from 1.
    LevelButton& Row(int position) const { return *panel->LevelButtons()[static_cast<std::size_t>(position - 1)]; }
    int GroupOf(int position) const
    {
        int group = 0;
        Row(position).TryGetLevelGroup(group);
        return group;
    }
    static void Type(const char* field, const char* text)
    {
        World::FindActive(field)->Require<InputField>().Text = text;
    }
    // Maps each path under Levels to its text, so comparing two results finds added and missing
    // files as well as changed ones, in all packs.
    std::map<std::string, std::string> Files() const
    {
        std::map<std::string, std::string> files;
        for (auto& entry : fs::recursive_directory_iterator(assets.path / "Levels"))
            if (entry.is_regular_file())
                files[entry.path()] = SaveLoadUtils::ReadText(entry.path());
        return files;
    }
    // Only chooses the pack. The rows still show the previous one until OpenLevels is called.
    void ChoosePack(ModesType mode) const { panel->OnChangeLevelsCategoryDropDown(static_cast<int>(mode)); }
};

TEST_F(LevelList, SavesAPackThatWasOnlyLookedAtAsItWas)
{
    auto before = Files();
    for (auto mode : {ModesType::Common, ModesType::Repeat}) {
        ChoosePack(mode);
        panel->OpenLevels();
        // Selecting a board must not count as a change to it.
        Row(2).OnClickLevel();
        panel->SaveLevels();
    }
    EXPECT_EQ(Files(), before);
    EXPECT_FALSE(fs::exists(data.path / "LevelEditor"));
    EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(LevelList, AddsABoardToTheOrderOfTheLastOne)
{
    int last = static_cast<int>(panel->LevelButtons().size());
    panel->OnLevelCopy(Row(1));
    // With 60 boards in orders of three, the copy is board 61 and joins order 20.
    EXPECT_EQ(GroupOf(last + 1), GroupOf(last));
    panel->SaveLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack).back(), Row(1).LevelData);
    auto manifest =
        Pimbrel::DataHelper::DeserializeFromJson<Pimbrel::Manifest>(SaveLoadUtils::ReadText(pack / "Manifest.json"));
    EXPECT_EQ(static_cast<int>(manifest.Levels.size()), last + 1);
}

TEST_F(LevelList, NeverReplacesAPackThatWasNotOpened)
{
    auto before = Files();
    // The repeat pack is chosen while the boards of the common one are still in the rows. Saving
    // now would write them into the wrong pack.
    ChoosePack(ModesType::Repeat);
    panel->SaveLevels();
    EXPECT_EQ(Files(), before);
    // Takes the error out while checking it, because the fixture expects an empty log at the end.
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("open it before you save")));
}

TEST_F(LevelList, KeepsUnsavedBoardsWhenAnotherPackIsOpenedOrTheWindowCloses)
{
    Row(3).LevelData.Moves = 77;
    // Choosing alone keeps nothing; it is the opening of the other pack that puts the unsaved
    // board aside.
    ChoosePack(ModesType::Repeat);
    panel->OpenLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(data.path / "LevelEditor/common")[2].Moves, 77);
    ChoosePack(ModesType::Common);
    panel->OpenLevels();
    EXPECT_EQ(Row(3).LevelData.Moves, 77) << "they are there again";
    panel->OpenLevels();
    EXPECT_EQ(Row(3).LevelData.Moves, -1) << "whoever opens them again wants the saved ones";
    // The third opening brings the kept 77 back. Saving then writes it to the pack and removes the
    // kept copy, which is no longer needed.
    panel->OpenLevels();
    panel->SaveLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack)[2].Moves, 77);
    EXPECT_FALSE(fs::exists(data.path / "LevelEditor/common"));

    ChoosePack(ModesType::Repeat);
    panel->OpenLevels();
    Row(3).SetLevelGroupNumber(99); // orders are work, too
    Application::Quit();
    EXPECT_THAT(SaveLoadUtils::ReadText(data.path / "LevelEditor/repeat/repeat_levels_groups.json"), HasSubstr("99"));
}

TEST_F(LevelList, LosesNoBoardWhenSavingFails)
{
    auto before = SaveLoadUtils::GetLevels(pack);
    fs::remove(pack / "Manifest.json");
    // A folder with something in it can't be replaced by a file, so writing the manifest fails.
    fs::create_directories(pack / "Manifest.json/in the way");
    panel->OnLevelDelete(Row(5));
    panel->SaveLevels();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("The pack is not saved")));
    // The save failed at the manifest, before the files beyond the new length were deleted, so the
    // last board is still on the disk.
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack).back(), before.back()) << "surplus files go last";
    EXPECT_EQ(SaveLoadUtils::GetLevels(data.path / "LevelEditor/common").size(), before.size() - 1);
    fs::remove_all(pack / "Manifest.json");
    panel->SaveLevels();
    // Index 4 is the fifth row, which was deleted above. The second try needs no new change: the
    // rows still held it.
    before.erase(before.begin() + 4);
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), before);

    // Blocks the unfinished file of board 40, so the save fails in the middle of the pack.
    // Deleting the second board moves those behind it, and a save that replaced files one by one
    // would leave a mixture of old and new places.
    fs::create_directories(pack / "Level_40.json.new/in the way"); // as a disk that is full by then
    panel->OnLevelDelete(Row(2));
    panel->SaveLevels();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("The pack is not saved")));
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), before) << "all boards take their new places, or none";
    fs::remove_all(pack / "Level_40.json.new");
    fs::remove_all(data.path / "LevelEditor");
    // A plain file now stands where the folder for kept work would be. Saving to the pack must
    // succeed without it.
    data.Write("LevelEditor", "no room for what is kept meanwhile");
    panel->SaveLevels();
    before.erase(before.begin() + 1);
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), before);
}

TEST_F(LevelList, LosesNothingWhenTheSavedBoardsChangeMeanwhile)
{
    auto checkOut = [&](int moves) { // as git does it
        auto level = SaveLoadUtils::GetLevels(pack)[4];
        level.Moves = moves;
        SaveLoadUtils::WriteIfChanged(SaveLoadUtils::LevelPath(pack, 5), level);
    };
    auto count = panel->LevelButtons().size();
    // Both sides change the fifth board, here to 77 and on the disk to 50. Neither may be lost,
    // and the save must leave the 50 alone.
    Row(5).LevelData.Moves = 77;
    checkOut(50);
    panel->SaveLevels();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("has changed on the disk")));
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack)[4].Moves, 50);
    panel->OpenLevels();
    EXPECT_EQ(Row(5).LevelData.Moves, 50);
    // The version on the disk keeps the fifth place, and the one made here is added at the end as
    // one board more.
    ASSERT_EQ(panel->LevelButtons().size(), count + 1);
    EXPECT_EQ(panel->LevelButtons().back()->LevelData.Moves, 77);
    panel->SaveLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack).size(), count + 1);

    Row(6).LevelData.Moves = 78;
    // Now only the orders change on the disk. The new file names boards 1 and 2 alone, and yet
    // board 9 gets an order, 1.
    assets.Write("Levels/common/common_levels_groups.json", R"({"level_groups": {"1": {"group_data": [1, 2]}}})");
    panel->SaveLevels();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("has changed on the disk")));
    panel->OpenLevels();
    EXPECT_EQ(GroupOf(9), 1);
    EXPECT_EQ(Row(6).LevelData.Moves, 78);
    // The sixth board was changed on one side only, so the change stays in its place and no second
    // version is added.
    EXPECT_EQ(panel->LevelButtons().size(), count + 1) << "nobody else has changed it";
}

TEST_F(LevelList, KeepsPlacesAndOrdersWhenTheSavedBoardsChangeMeanwhile)
{
    auto saved = SaveLoadUtils::GetLevels(pack);
    // Up raises the position: the first board goes to row 2 and then to row 3, while the second
    // and third move to rows 1 and 2.
    panel->OnLevelUp(Row(1));
    panel->OnLevelUp(Row(2)); // the first board is the third one now
    Row(9).SetLevelGroupNumber(40);
    saved[0].Moves = 50; // somebody else changes it, and all orders
    SaveLoadUtils::WriteIfChanged(SaveLoadUtils::LevelPath(pack, 1), saved[0]);
    auto added = saved[0];
    added.Moves = 51;
    // Adds a board behind the last one, as file 61 in a pack of 60.
    SaveLoadUtils::WriteIfChanged(SaveLoadUtils::LevelPath(pack, static_cast<int>(saved.size()) + 1), added);
    assets.Write("Levels/common/common_levels_groups.json", R"({"level_groups": {"1": {"group_data": [1]}}})");
    panel->SaveLevels();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("has changed on the disk")));
    panel->OpenLevels();
    ASSERT_EQ(panel->LevelButtons().size(), saved.size() + 1);
    // Places come from here and contents from the disk: the first board stands in row 3 with its
    // new 50 moves, and the added one comes last.
    EXPECT_EQ(Row(1).LevelData, saved[1]);
    EXPECT_EQ(Row(2).LevelData, saved[2]);
    EXPECT_EQ(Row(3).LevelData, saved[0]);
    EXPECT_EQ(panel->LevelButtons().back()->LevelData, added);
    // The order set here wins over the one on the disk. Row 12 wasn't given one here and takes 1
    // from the new file.
    EXPECT_EQ(GroupOf(9), 40);
    EXPECT_EQ(GroupOf(12), 1);
}

TEST_F(LevelList, BringsNoDeletedBoardBackWhenTheSavedBoardsChangeMeanwhile)
{
    auto saved = SaveLoadUtils::GetLevels(pack);
    // Deletes from the back, so the numbers of the rows before it still hold: row 7 is the seventh
    // board even after the ninth has gone.
    panel->OnLevelDelete(Row(9));
    panel->OnLevelDelete(Row(7));
    Row(7).LevelData.Moves = saved[7].Moves = 77; // it was the eighth
    panel->OnLevelDelete(Row(5));
    // The second board was left alone here and takes the 50. The ninth was deleted here but
    // changed on the disk, so it must come back.
    for (int place : {2, 9}) { // somebody else still needs the ninth
        saved[static_cast<std::size_t>(place - 1)].Moves = 50;
        SaveLoadUtils::WriteIfChanged(SaveLoadUtils::LevelPath(pack, place),
                                      saved[static_cast<std::size_t>(place - 1)]);
    }
    panel->SaveLevels();
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("has changed on the disk")));
    panel->OpenLevels();
    // Only the seventh and the fifth board stay deleted. The higher index goes first, or the lower
    // one would shift it.
    saved.erase(saved.begin() + 6);
    saved.erase(saved.begin() + 4);
    panel->SaveLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), saved);
}

TEST_F(LevelList, KeepsACopyWhenTheSavedBoardsChangeMeanwhile)
{
    auto saved = SaveLoadUtils::GetLevels(pack);
    // The copy equals its source, and the fifth board will equal the eighth. Bringing the sides
    // together must not treat equal boards as one and drop any of them.
    panel->OnLevelCopy(Row(3));
    Row(5).LevelData = saved[7]; // by hand it became the same as another one
    saved[0].Moves = 50;
    SaveLoadUtils::WriteIfChanged(SaveLoadUtils::LevelPath(pack, 1), saved[0]);
    // Opening without a save before it also brings both sides together.
    panel->OpenLevels();
    saved[4] = saved[7];
    saved.push_back(saved[2]);
    panel->SaveLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), saved);
}

// Both insert, change and delete boards among the same ones.
TEST_F(LevelList, BringsTwoMakersWorkTogether)
{
    auto saved = SaveLoadUtils::GetLevels(pack);
    auto groups = Pimbrel::DataHelper::DeserializeFromJson<LevelsGroupsData>(
        SaveLoadUtils::ReadText(pack / "common_levels_groups.json"));
    // A saved board with another number of moves, so that each change can be told apart in the
    // result.
    auto marked = [&](int place, int moves) {
        auto level = saved[static_cast<std::size_t>(place - 1)];
        level.Moves = moves;
        return level;
    };
    int count = static_cast<int>(saved.size());
    // The copy starts as row 61 and is then moved to row 5. The boards from the fifth on move back
    // by one, which is why the twelfth is in row 13 below.
    panel->OnLevelCopy(Row(3));
    Row(count + 1).LevelData.Moves = 71;
    panel->ShowLevel(count + 1);
    Type("Position", "5"); // in the second order
    panel->ChangeLevelPosition();
    Row(13).LevelData.Moves = 72; // it was the twelfth
    // Row 14 holds the thirteenth board, behind the one inserted at row 5.
    Row(14).SetLevelGroupNumber(40);
    panel->OnLevelDelete(Row(8)); // it was the seventh, the first of the third order
    panel->OnLevelCopy(Row(1));

    // Somebody else has a new board at the tenth place and at the end, has changed the fourteenth, and given it and all
    // behind it other orders.
    auto others = saved;
    others[13] = marked(14, 51);
    // Inserting at index 9 makes this the tenth board and pushes the fourteenth to place 15, where
    // order 20 begins below.
    others.insert(others.begin() + 9, marked(1, 52));
    others.push_back(marked(2, 53));
    SaveLoadUtils::SaveLevels(others, pack.parent_path(), pack.filename());
    groups.LevelsGroups.clear();
    for (int i = 1; i <= count + 2; ++i) {
        // Places 1 to 9 keep orders of three, as (4 + 2) / 3 = 2 for place 4 and (9 + 2) / 3 = 3
        // for place 9. Places 10 to 14 get order 4, and those from 15 on get 20.
        int order = i < 10 ? (i + 2) / 3 : i < 15 ? 4 : 20;
        if (!groups.Find(order))
            groups.LevelsGroups.push_back({order, {}});
        // The orders rise with the places, so the last group is the one that place i belongs to.
        groups.LevelsGroups.back().second.GroupData.push_back(i);
    }
    SaveLoadUtils::WriteIfChanged(pack / "common_levels_groups.json", groups);
    panel->OpenLevels();

    auto expected = others;
    // The indexes are those of the other maker's list, where the twelfth board stands at index 12
    // behind the new tenth. So it is replaced first, and only then are the seventh removed and the
    // copy put at place 5.
    expected[12] = marked(12, 72);
    expected.erase(expected.begin() + 6);
    expected.insert(expected.begin() + 4, marked(3, 71));
    // Both sides have added a board at the end; the one from the disk comes first.
    expected.push_back(saved[0]);
    // Order 2 has four boards with the inserted copy, and order 3 only two without the seventh.
    // Then come the new tenth board and the tenth to twelfth in order 4, the thirteenth with the
    // 40 set here, and the fourteenth with 20 from the disk.
    std::vector<int> orders{1, 1, 1, 2, 2, 2, 2, 3, 3, 4, 4, 4, 4, 40, 20}, shown;
    for (int i = 1; i <= std::ssize(orders); ++i)
        shown.push_back(GroupOf(i));
    EXPECT_EQ(shown, orders);
    panel->SaveLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(pack), expected);
}

TEST_F(LevelList, ForgetsKeptWorkThatWasTakenBack)
{
    auto saved = SaveLoadUtils::GetLevels(pack);
    Row(3).LevelData.Moves = 77;
    // The first opening puts the 77 aside and shows the saved boards, the second shows the 77
    // again.
    panel->OpenLevels();
    panel->OpenLevels();
    EXPECT_EQ(Row(3).LevelData.Moves, 77);
    Row(3).LevelData = saved[2];
    // The rows equal the saved pack once more, so there is nothing to keep, and the older kept
    // copy must go as well.
    panel->OpenLevels();
    EXPECT_EQ(Row(3).LevelData, saved[2]);
    EXPECT_FALSE(fs::exists(data.path / "LevelEditor/common"));
}

TEST_F(LevelList, KeepsTheWorkOnTwoCopiesOfThePackApart)
{
    Row(3).LevelData.Moves = 77;
    panel->OpenLevels(); // keeps it
    Core::TemporaryFolder copy;
    auto& other = copy.path;
    fs::copy(assets.path, other, fs::copy_options::recursive | fs::copy_options::copy_symlinks);
    // The same pack name in another folder, with the same data folder for kept work. The 77
    // belongs to the first folder and must not show up here.
    Assets::SetFolder(other);
    panel->OpenLevels();
    EXPECT_EQ(Row(3).LevelData.Moves, -1);
    Row(3).LevelData.Moves = 78;
    // Puts the 78 aside and shows the saved boards, so the save that follows writes those.
    panel->OpenLevels();
    panel->SaveLevels();
    EXPECT_EQ(SaveLoadUtils::GetLevels(other / "Levels/common")[2].Moves, -1);
    panel->OpenLevels();
    EXPECT_EQ(Row(3).LevelData.Moves, 78) << "saving the saved ones costs no others";
    // Puts the 78 aside again before the folder changes back.
    panel->OpenLevels();
    Assets::SetFolder(assets.path);
    panel->OpenLevels();
    EXPECT_EQ(Row(3).LevelData.Moves, 77);
}

TEST_F(LevelList, TakesBackWhateverChangesManyBoards)
{
    // Takes copies of the boards with their orders, so a later change in the rows can't alter the
    // state to compare with.
    auto state = [&] {
        std::vector<std::pair<LevelData, int>> boards;
        for (int i = 1; i <= static_cast<int>(panel->LevelButtons().size()); ++i)
            boards.emplace_back(Row(i).LevelData, GroupOf(i));
        return boards;
    };
    auto click = [](const char* button) { World::FindActive(button)->Require<Button>().Click(); };
    Application::Frame();
    auto before = state();
    // Each entry looks up its row or button only when it runs, since an earlier change and its
    // undoing may have replaced them.
    std::vector<std::function<void()>> changes{[&] { panel->OnLevelDelete(Row(9)); },
                                               [&] { Type("GroupSize", "7"), click("FillGroups"); },
                                               [&] { click("FillStars"); },
                                               [&] { click("Load"); },
                                               [&] { panel->OnLevelDown(Row(1)); },
                                               [&] { World::FindActive("New")->FindDeep("Apply")->Require<Button>().Click(); }};
    for (auto& change : changes) {
        change();
        Application::Frame();
        EXPECT_NE(state(), before);
        // A single Undo must take back the whole change, however many boards it touched.
        click("Undo");
        Application::Frame();
        EXPECT_EQ(state(), before);
    }
    warnings.clear(); // of lessons
    // Fills the orders again with a size of 7: boards 1 to 7 get order 1, and the eighth begins
    // order 2.
    changes[1]();
    EXPECT_EQ(GroupOf(7), 1);
    EXPECT_EQ(GroupOf(8), 2);
}

TEST_F(LevelList, SwapsItsEndsAndNumbersTheRowsAnew)
{
    // A reference to the button itself, not to the position, so the checks can tell that the same
    // one has moved.
    auto& first = Row(1);
    int count = static_cast<int>(panel->LevelButtons().size());
    // Down from the first row goes round to the last one, and up from there comes back.
    panel->OnLevelDown(first);
    EXPECT_EQ(&Row(count), &first);
    EXPECT_EQ(first.GetNode().SiblingIndex(), count - 1);
    EXPECT_EQ(first.InfoText(), fmt::format("Level_{}", count));
    EXPECT_EQ(GroupOf(1), 1) << "the game plays by orders, which keep their places";
    // In a pack of 60 the last place has order 60 / 3 = 20, whichever board stands there.
    EXPECT_EQ(GroupOf(count), count / 3);
    panel->OnLevelUp(first);
    EXPECT_EQ(&Row(1), &first);
    panel->OnLevelDelete(first); // it is selected
    panel->OnLevelDelete(Row(2));
    // Only one row fewer after two calls: the selected board isn't deleted.
    EXPECT_EQ(static_cast<int>(panel->LevelButtons().size()), count - 1);
    EXPECT_EQ(Row(2).InfoText(), "Level_2");
}

TEST_F(LevelList, GivesEveryBoardItsStars)
{
    // Two star entries with other rewards between them: filling must leave one with the new value,
    // behind the coins.
    Row(1).LevelData.Rewards = {{{"star", 1}, {"coins", 5}, {"star", 2}}};
    Type("StarsValue", "3");
    panel->FillStars();
    EXPECT_THAT(*Row(1).LevelData.Rewards, ElementsAre(RewardData{"coins", 5}, RewardData{"star", 3}));
    auto& rewards = Get<RewardsDropPanel>();
    rewards.AddCellDrop();
    // The first element is the coins. The typed 15 is above the limit and ends up as 10.
    rewards.DropPanelElements()[0]->ChangeDropValue("15");
    Row(1).OnClickLevel(); // shows the level anew, as after a picture was replaced
    // The added cell is stored as well, with an empty name and the value 1. Showing the level anew
    // must neither drop nor double an entry.
    EXPECT_THAT(*Row(1).LevelData.Rewards,
                ElementsAre(RewardData{"coins", 10}, RewardData{"star", 3}, RewardData{"", 1}));
    rewards.OnRemove(*rewards.DropPanelElements()[0]);
    EXPECT_EQ(Row(1).LevelData.Rewards->size(), 2);
}

} // namespace Corvanne::LevelEditor
