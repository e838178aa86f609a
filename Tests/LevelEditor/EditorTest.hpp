// The whole editor on an invisible screen, with packs of its own that it may change.
#pragma once

#include "Engine/Assets/Assets.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Scene/World.hpp"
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
        for (auto& entry : std::filesystem::directory_iterator(shipped.parent_path() / "Tests/Assets"))
            if (entry.path().filename() == "Levels")
                std::filesystem::copy(entry.path(), assets.path / "Levels", std::filesystem::copy_options::recursive);
            else
                std::filesystem::create_symlink(entry.path(), assets.path / entry.path().filename());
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
