// The whole editor on an invisible screen, with packs of its own that it may change.
#pragma once

#include "Engine/Scene/World.hpp"
#include "Game/Levels/Manifest.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "Tests/CoreTest.hpp"
#include "Tests/OwnAssets.hpp"

namespace Corvanne::LevelEditor {

// Runs the editor for each test on assets of the test's own, with the common pack cut down to 20
// orders. The constructor shortens the pack before the application starts, loads the scene and
// lets one frame pass before it looks for the panel. The helpers reach the other parts through the
// container of that panel. The destructor stops the application first and then expects no errors,
// so those logged while stopping count too.
struct EditorTest : Core::CoreTest {
    Core::OwnAssets assets;
    LevelsPanel* panel = nullptr;

    EditorTest()
    {
        assets.BeAsShipped();
        Shorten("common", 20);
        Application::Start({.Width = 1600,
                            .Height = 900,
                            .Narrowest = 1,
                            .Broadest = 3,
                            .Offscreen = true,
                            .SteppedTime = true,
                            .DataFolder = data.path});
        Scenes::Load("LevelEditor");
        Application::Frame();
        panel = World::FindComponent<LevelsPanel>();
    }
    ~EditorTest() override
    {
        Application::Stop();
        EXPECT_THAT(errors, testing::IsEmpty());
    }

    // Leaves a pack its first boards, in orders of three: the editor makes a button for every board, in every test.
    void Shorten(const std::string& pack, int orders) const
    {
        auto folder = assets.path / "Levels" / pack;
        auto groupsFile = folder / (pack + "_levels_groups.json"), manifestFile = folder / "Manifest.json";
        auto groups = Pimbrel::DataHelper::DeserializeFromJson<LevelsGroupsData>(SaveLoadUtils::ReadText(groupsFile));
        auto manifest =
            Pimbrel::DataHelper::DeserializeFromJson<Pimbrel::Manifest>(SaveLoadUtils::ReadText(manifestFile));
        groups.LevelsGroups.resize(static_cast<std::size_t>(orders));
        for (int last = 0; auto& [order, group] : groups.LevelsGroups) {
            // Numbers the boards without gaps: the first order gets 1, 2, 3, the second 4, 5, 6,
            // and the twentieth ends with 60.
            group.GroupData = {last + 1, last + 2, last + 3};
            last += 3;
        }
        // The manifest must have one entry for each board in the orders, here 3 * 20 = 60. The
        // level files beyond that number are deleted last.
        manifest.Levels.resize(3 * groups.LevelsGroups.size());
        SaveLoadUtils::WriteIfChanged(groupsFile, groups);
        SaveLoadUtils::WriteIfChanged(manifestFile, manifest);
        SaveLoadUtils::DeleteSurplusLevels(folder, manifest.Levels.size());
    }

    // A reference to the selected board, so it means another one after a different row is clicked.
    LevelData& Level() const { return panel->CurrentLevelButton()->LevelData; }
    template <class T>
    T& Get() const
    {
        return Container::Of(*panel)->Resolve<T>();
    }
    void Show(LevelData level) const
    {
        // The board has to be in the button before the click, which shows what the button holds.
        // It replaces the selected board of the pack.
        panel->CurrentLevelButton()->LevelData = std::move(level);
        panel->CurrentLevelButton()->OnClickLevel();
    }
    void Click(Coord at, PointerButton button = PointerButton::Left) const
    {
        PointerEvent event;
        event.Button = button;
        Get<GridCellObjectsContainer>()[at].OnPointerClick(event);
    }
};

} // namespace Corvanne::LevelEditor
