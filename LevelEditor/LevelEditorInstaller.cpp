/*
 * Composes the container of the editor's scene. Plain classes are bound by type, while components
 * that already stand in the scene are looked up below its root and handed over ready. A component
 * that is missing ends the composition with an exception, so the editor doesn't start half
 * composed.
 */
#include "LevelEditor/LevelEditorInstaller.hpp"

#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "LevelEditor/Cells/CellObjectSettings.hpp"
#include "LevelEditor/Grid/BoxController.hpp"
#include "LevelEditor/Grid/GridCellFieldContainer.hpp"
#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/GridCellObjectsInputController.hpp"
#include "LevelEditor/Grid/GridFieldController.hpp"
#include "LevelEditor/Grid/LevelEditorColorConfig.hpp"
#include "LevelEditor/Grid/OvensController.hpp"
#include "LevelEditor/Grid/SkinController.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "LevelEditor/Panels/FeatSelectablePanel.hpp"
#include "LevelEditor/Panels/ObstacleSelectablePanel.hpp"
#include "LevelEditor/Panels/SelectablePanelContainer.hpp"
#include "LevelEditor/Panels/SkinsSelectablePanel.hpp"
#include "LevelEditor/Panels/ToolsSelectablePanel.hpp"
#include "LevelEditor/Pictures/RandomSkinPanel.hpp"
#include "LevelEditor/Pictures/SkinSettingsPanel.hpp"
#include "LevelEditor/Preview/GameplayPanel.hpp"
#include "LevelEditor/Rewards/RewardsDropPanel.hpp"
#include "LevelEditor/Solver/AutoSolverManager.hpp"
#include "LevelEditor/Solver/SolverResultPanel.hpp"
#include "LevelEditor/Validation/ValidationPanel.hpp"
#include "LevelEditor/Validation/Validator.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(LevelEditorInstaller);

namespace {

// The rules know nothing of containers.
struct EditorGame final : Object, MergesGame {
    using MergesGame::MergesGame;
};

} // namespace

void LevelEditorInstaller::Describe(MemberTable& table)
{
    table.Member("Camera", &LevelEditorInstaller::_camera).Required();
}

// Since binding order is starting order, moving a line here changes when that object is
// initialized in relation to the others. The controllers of skins and ovens, for instance, come
// before the grid and the panels.
void LevelEditorInstaller::InstallBindings(Container& container)
{
    auto& scene = Core::SceneRoot(*this);
    // Takes a list of component types and binds what the scene has of them. The fold over the
    // comma runs from left to right, so the types start in the order in which they are written.
    auto bind = [&]<class... T>() {
        auto bindOne = [&]<class One>(One* component) {
            // The message names the scene and the type, which is what one needs to mend the scene.
            if (!component)
                throw std::runtime_error(scene.Name + " lacks a " + TypeName(typeid(One)));
            container.BindReady(*component);
        };
        (bindOne(scene.GetInChildren<T>(true)), ...);
    };
    container.Bind<Pimbrel::MergesConfig>();
    container.Bind<IconsConfig>();
    container.Bind<LevelEditorGridCellObjectsConfig>();
    container.Bind<LevelEditorButtonsConfig>();
    container.Bind<LevelEditorColorConfig>();
    // The number is drawn anew whenever the scene is composed, and goes to the constructor that
    // EditorGame inherits from MergesGame.
    container.Bind<EditorGame>(static_cast<std::uint64_t>(Utilities::Random::Fresh().Next()));

    container.Bind<GridCellObjectsInputController>();
    container.Bind<BoxController>();
    container.Bind<SkinController>();
    container.Bind<OvensController>();
    container.Bind<AutoSolverManager>();
    bind.operator()<SolverResultPanel>();
    // One camera under two names: whoever asks for either gets the same object.
    container.BindReady(*_camera, "EditorCamera");
    container.BindReady(*_camera, "SystemCameraId"); // by which the board finds its place among the panels
    container.Bind<GridFieldController>();
    // The types can't be deduced from an empty argument list, so the call operator is named to
    // pass them.
    bind.operator()<GridSettings, GridFieldView>();
    container.Bind<GridCellFieldContainer>();
    container.Bind<GridCellObjectsContainer>();
    container.Bind<SelectablePanelContainer>();
    bind.operator()<LevelsPanel, CellObjectSettings, ToolsSelectablePanel, FeatSelectablePanel, SkinsSelectablePanel,
                    ObstacleSelectablePanel, RewardsDropPanel, SkinSettingsPanel, RandomSkinPanel, ValidationPanel,
                    Validator, GameplayPanel>();
}

} // namespace Corvanne::LevelEditor
