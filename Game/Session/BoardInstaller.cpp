/*
 * Fills the container with the parts of a board, from two sources. Components that stand in the
 * gameplay scene are looked up there and bound as ready objects; the others are bound by their
 * type alone. The scene's come first, so a scene that lacks one ends the installing with an
 * exception before any of the others is bound.
 */
#include "Game/Session/BoardInstaller.hpp"

#include "Game/Board/BackgroundController.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FXController.hpp"
#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/IdleController.hpp"
#include "Game/Board/Input/CellInputController.hpp"
#include "Game/Board/Input/FeatInputController.hpp"
#include "Game/Board/Input/FeatInputOperationController.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/Input/InputMovingController.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Game/Board/Moving/ShiftManager.hpp"
#include "Game/Board/Packages/PackagesController.hpp"
#include "Game/Board/PoolManager.hpp"
#include "Game/Board/ViewAssetsContainer.hpp"

namespace Corvanne::Pimbrel {

namespace {

// The fold goes through the types in the order they are listed and stops at the first that is
// missing. If a scene lacks the CameraController, the sixth in Install's list, the five before it
// are bound by then and the MovingController isn't looked for.
template <class... Components>
void BindComponents(Container& container, Node& scene)
{
    // T comes from the pointer's type, so the exception can name the component though the pointer
    // is null.
    auto bind = [&]<class T>(T* component) {
        if (!component)
            throw std::runtime_error(scene.Name + " lacks a " + TypeName(typeid(T)));
        container.BindReady(*component);
    };
    (bind(scene.GetInChildren<Components>(true)), ...);
}

} // namespace

void BoardInstaller::Install(Container& container, Node& scene)
{
    BindComponents<BoardSettings, BoxController, IdleController, PackagesController, BackgroundController,
                   CameraController, MovingController>(container, scene);
    container.Bind<ViewAssetsContainer>();
    container.Bind<PoolManager>();
    container.Bind<CellsContainer>();
    container.Bind<FeatsContainer>();
    container.Bind<FXController>();
    container.Bind<MergesBoard>();
    container.Bind<MovingManager>();
    container.Bind<ShiftManager>();
    container.Bind<InputMovingController>();
    container.Bind<CellInputOperationController>();
    container.Bind<FeatInputOperationController>();
    container.Bind<InputManager>();
    container.Bind<CellInputController>();
    container.Bind<FeatInputController>();
}

} // namespace Corvanne::Pimbrel
