#include "LevelEditor/Preview/EditorGameplayInstaller.hpp"

#include "Core/App/Audio/AudioService.hpp"
#include "Core/App/Config/ConfigHelper.hpp"
#include "Core/App/Haptics/VibrationService.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "LevelEditor/Preview/EditorGameplayManager.hpp"
#include "LevelEditor/Preview/StillSession.hpp"
#include "Scripts/Session/Utils/CameraController.hpp"
#include "Scripts/Session/View/Board/BackgroundController.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxController.hpp"
#include "Scripts/Session/View/Board/Packages/PackagesController.hpp"
#include "Scripts/Session/View/CellsContainer.hpp"
#include "Scripts/Session/View/FeatsContainer.hpp"
#include "Scripts/Session/View/PoolManager.hpp"
#include "Scripts/Session/View/ViewAssets/ViewAssetsContainer.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(EditorGameplayInstaller);

void EditorGameplayInstaller::Describe(MemberTable& table)
{
    table.Member("GameField", &EditorGameplayInstaller::_gameField).Required();
    table.Member("BoardFrame", &EditorGameplayInstaller::_boardFrame).Required();
}

void EditorGameplayInstaller::InstallBindings(Container& container)
{
    auto bind = [&]<class T>() {
        auto component = _gameField->GetInChildren<T>(true);
        if (!component)
            throw std::runtime_error(_gameField->Path() + " lacks a " + TypeName(typeid(T)));
        container.BindReady(*component);
    };
    container.BindReady(*_gameField, "game_field");
    container.BindReady(*_boardFrame, "SafeAreaRoot");
    bind.operator()<Pimbrel::CameraController>();
    bind.operator()<Pimbrel::BackgroundController>();
    bind.operator()<Pimbrel::BoardSettings>();
    bind.operator()<Pimbrel::BoxController>();
    bind.operator()<Pimbrel::PackagesController>();

    // Sounds and settings of nobody's profile: nothing here is saved.
    container.Bind<Core::CommonProfile>();
    Core::ConfigHelper::PopulateFromCatalogTo(container.Bind<Core::AudioConfig>());
    container.Bind<Core::SilentHapticDevice>();
    container.Bind<Core::VibrationService>();
    container.Bind<Core::AudioService>();

    container.Bind<StillSession>(*_boardFrame);
    container.Bind<NoPlates>();
    container.Bind<Pimbrel::ViewAssetsContainer>();
    container.Bind<Pimbrel::PoolManager>();
    container.Bind<Pimbrel::CellsContainer>();
    container.Bind<Pimbrel::FeatsContainer>();
    container.Bind<EditorGameplayManager>();
}

} // namespace Corvanne::LevelEditor
