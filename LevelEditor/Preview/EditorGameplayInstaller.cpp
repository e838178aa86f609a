#include "LevelEditor/Preview/EditorGameplayInstaller.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Game/Board/BackgroundController.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/Packages/PackagesController.hpp"
#include "Game/Board/PoolManager.hpp"
#include "Game/Board/ViewAssetsContainer.hpp"
#include "LevelEditor/Preview/EditorGameplayManager.hpp"
#include "LevelEditor/Preview/StillSession.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(EditorGameplayInstaller);

void EditorGameplayInstaller::Describe(MemberTable& table)
{
    table.Member("GameField", &EditorGameplayInstaller::_gameField).Required();
    table.Member("BoardFrame", &EditorGameplayInstaller::_boardFrame).Required();
}

void EditorGameplayInstaller::InstallBindings(Container& container)
{
    // The lambda has no argument from which T could be deduced, so the calls below name it through
    // operator(). A component that is absent ends the installation with an exception naming the
    // node and the type.
    auto bind = [&]<class T>() {
        auto component = _gameField->GetInChildren<T>(true);
        if (!component)
            throw std::runtime_error(_gameField->Path() + " lacks a " + TypeName(typeid(T)));
        container.BindReady(*component);
    };
    // EditorGameplayManager asks for its node by this same key, so the two must change together.
    container.BindReady(*_gameField, "game_field");
    container.BindReady(*_boardFrame, "SafeAreaRoot");
    bind.operator()<Pimbrel::CameraController>();
    bind.operator()<Pimbrel::BackgroundController>();
    bind.operator()<Pimbrel::BoardSettings>();
    bind.operator()<Pimbrel::BoxController>();
    bind.operator()<Pimbrel::PackagesController>();

    // Sounds and settings of nobody's profile: nothing here is saved.
    container.Bind<Core::CommonProfile>();
    // The new config is filled in place, ahead of the binding of the audio service.
    Core::ConfigHelper::PopulateFromCatalogTo(container.Bind<Core::AudioConfig>());
    container.Bind<Core::SilentHapticDevice>();
    container.Bind<Core::VibrationService>();
    container.Bind<Core::AudioService>();

    // StillSession keeps a reference to this node and returns it as the board's rectangle, so the
    // node must outlive the session.
    container.Bind<StillSession>(*_boardFrame);
    container.Bind<NoPlates>();
    container.Bind<Pimbrel::ViewAssetsContainer>();
    container.Bind<Pimbrel::PoolManager>();
    container.Bind<Pimbrel::CellsContainer>();
    container.Bind<Pimbrel::FeatsContainer>();
    container.Bind<EditorGameplayManager>();
}

} // namespace Corvanne::LevelEditor
