#include "Scripts/Installers/PimbrelGameplayInstaller.hpp"

#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Monetization/Quellon/Bonuses/ProgressChestProcessor.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/Monetization/Wallet/Wallet.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/Panels/PanelHelper.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Configs/ProgressConfig.hpp"
#include "Scripts/Gameplay/MergesGame.hpp"
#include "Scripts/Profiles/SessionInfo.hpp"
#include "Scripts/Profiles/SessionProfile.hpp"
#include "Scripts/Services/Levels/PimbrelLevelsService.hpp"
#include "Scripts/Services/PimbrelEventService.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
#include "Scripts/Services/PurchaseMadeHandler.hpp"
#include "Scripts/Session/BoardInstaller.hpp"
#include "Scripts/Session/BoardSession.hpp"
#include "Scripts/Session/GameplayHudController.hpp"
#include "Scripts/Session/Input/InputManager.hpp"
#include "Scripts/Session/LevelTimerController.hpp"
#include "Scripts/Session/Merges/MergesBoard.hpp"
#include "Scripts/Session/MovesController.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Session/SessionController.hpp"
#include "Scripts/Session/SessionManager.hpp"
#include "Scripts/Tutorials/TipsTutorialManager.hpp"

namespace Corvanne::Pimbrel {

using namespace Engine;

SCENE_COMPONENT(PimbrelGameplayInstaller);

namespace {

// The rules know nothing of containers.
struct BoundGame final : Object, Gameplay::MergesGame {
    using MergesGame::MergesGame;
};

} // namespace

void PimbrelGameplayInstaller::InstallBindings(Container& container)
{
    container.Bind<BoundGame>(static_cast<std::uint64_t>(Utilities::Random::Fresh().Next()));
    BoardInstaller::Install(container, Core::SceneRoot(*this));
    container.Bind<BoardSession>();
    container.Bind<WalletPlates>();
    container.Bind<SessionManager>();
    container.Bind<MovesController>();
    container.Bind<SessionController>();
    container.Bind<LevelTimerController>();
    container.Bind<TipsTutorialManager>();
}

} // namespace Corvanne::Pimbrel
