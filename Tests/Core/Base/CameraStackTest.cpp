/*
 * Builds a camera stack for a module and takes it apart again, checking which camera each step
 * returns.
 */
#include "Core/Base/Modules/CameraStack.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

TEST(CameraStackTest, TheSystemCameraLiesOverEveryBaseCameraOfTheModule)
{
    auto boot = Node::Create("Boot");
    auto& system = boot->AddChild("System").Add<Camera>();
    auto module = Node::Create("Module");
    auto& sky = module->AddChild("Sky").Add<Camera>();
    auto& map = module->AddChild("Map").Add<Camera>();
    map.Kind = CameraKind::Overlay;
    auto& board = module->AddChild("Board").Add<Camera>();

    // Sky and board each take the system camera as overlay, and the last base camera, board, is
    // returned. The map is itself an overlay and gets none.
    EXPECT_EQ(&CameraStack::Build(*module, system), &board);
    EXPECT_EQ(system.Kind, CameraKind::Overlay);
    EXPECT_EQ(sky.Overlays.size(), 1u);
    EXPECT_EQ(board.Overlays.size(), 1u);
    EXPECT_TRUE(map.Overlays.empty());

    EXPECT_EQ(&CameraStack::Destroy(*module, *boot, system), &system);
    EXPECT_EQ(system.Kind, CameraKind::Base);
    EXPECT_TRUE(sky.Overlays.empty());

    auto empty = Node::Create("Empty");
    // Without a base camera in the module the system camera itself is returned.
    EXPECT_EQ(&CameraStack::Build(*empty, system), &system);
    EXPECT_EQ(system.Kind, CameraKind::Overlay);
}

} // namespace Corvanne::Core
