/*
 * Fills the container with what a board needs, from two sources. Components that sit in the
 * board's scene are looked up there and bound as ready objects, while the managers, view
 * containers and input controllers are bound by type alone. The scene components go first, so a
 * scene that lacks one of them throws before the bindings by type are made.
 */
#include "Scripts/Session/BoardInstaller.hpp"

#include "Scripts/Session/Input/CellInputController.hpp"
#include "Scripts/Session/Input/FeatInputController.hpp"
#include "Scripts/Session/Input/FeatInputOperationController.hpp"
#include "Scripts/Session/Input/InputManager.hpp"
#include "Scripts/Session/Input/InputMovingController.hpp"
#include "Scripts/Session/Merges/MergesBoard.hpp"
#include "Scripts/Session/Moving/Managers/MovingManager.hpp"
#include "Scripts/Session/Moving/Managers/ShiftManager.hpp"
#include "Scripts/Session/Moving/MovingController.hpp"
#include "Scripts/Session/Utils/CameraController.hpp"
#include "Scripts/Session/View/Board/BackgroundController.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxController.hpp"
#include "Scripts/Session/View/Board/IdleController.hpp"
#include "Scripts/Session/View/Board/Packages/PackagesController.hpp"
#include "Scripts/Session/View/CellsContainer.hpp"
#include "Scripts/Session/View/Effects/FXController.hpp"
#include "Scripts/Session/View/FeatsContainer.hpp"
#include "Scripts/Session/View/PoolManager.hpp"
#include "Scripts/Session/View/ViewAssets/ViewAssetsContainer.hpp"

namespace Corvanne::Pimbrel {

namespace {

// The fold over the comma goes through the components in the order of the template arguments. The
// first one missing ends the installation with an exception, and those before it stay bound.
template <class... Components>
void BindComponents(Container& container, Node& scene)
{
    // T is deduced from the pointer's static type, so the error can name the missing component
    // although the pointer is null.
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
    // A new entry here must be a component present in the board's scene; anything else belongs in
    // the list below.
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
