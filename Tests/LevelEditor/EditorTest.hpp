// The whole editor on an invisible screen, with packs of its own that it may change.
#pragma once

#include "Engine/Assets/Assets.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Scene/World.hpp"
#include "Game/Levels/Manifest.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::LevelEditor {

struct EditorTest : Core::CoreTest {
    Core::TemporaryFolder assets;
    std::filesystem::path shipped = Assets::Folder();
    LevelsPanel* panel = nullptr;

    EditorTest()
    {
        for (auto& entry : std::filesystem::directory_iterator(shipped))
            if (entry.path().filename() == "Levels")
                std::filesystem::copy(entry.path(), assets.path / "Levels", std::filesystem::copy_options::recursive);
            else
                std::filesystem::create_symlink(entry.path(), assets.path / entry.path().filename());
        Shorten("common", 20);
        Assets::SetFolder(assets.path);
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
        Assets::SetFolder(shipped);
        Templates::ForgetFiles();
        EXPECT_THAT(errors, testing::IsEmpty());
    }

    // Leaves a pack its first orders of three boards: the editor makes a button for every board, in every test.
    void Shorten(const std::string& pack, std::size_t orders) const
    {
        auto folder = assets.path / "Levels" / pack;
        auto groupsFile = folder / (pack + "_levels_groups.json"), manifestFile = folder / "Manifest.json";
        auto groups = Pimbrel::DataHelper::DeserializeFromJson<LevelsGroupsData>(SaveLoadUtils::ReadText(groupsFile));
        auto manifest =
            Pimbrel::DataHelper::DeserializeFromJson<Pimbrel::Manifest>(SaveLoadUtils::ReadText(manifestFile));
        groups.LevelsGroups.resize(orders);
        manifest.Levels.resize(3 * orders);
        SaveLoadUtils::WriteIfChanged(groupsFile, groups);
        SaveLoadUtils::WriteIfChanged(manifestFile, manifest);
        SaveLoadUtils::DeleteSurplusLevels(folder, 3 * orders);
    }

    LevelData& Level() const { return panel->CurrentLevelButton()->LevelData; }
    template <class T>
    T& Get() const
    {
        return Container::Of(*panel)->Resolve<T>();
    }
    void Show(LevelData level) const
    {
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
