#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

namespace {

// The scene of a level names the installer of its screens and popups, which stands above this floor.
struct GameplayInstaller final : Component {
    Handle<Node> SafeAreaRoot, BackgroundRoot;

    static void Describe(MemberTable& table)
    {
        table.Member("SafeAreaRoot", &GameplayInstaller::SafeAreaRoot);
        table.Member("BackgroundRoot", &GameplayInstaller::BackgroundRoot);
    }
};
SCENE_COMPONENT(GameplayInstaller);

} // namespace

} // namespace Corvanne::Pimbrel
