/*
 * Registers the objects that play a level in the container it is given. The rules and the camera
 * go in first, then the board, the session classes and the popups. The popups need
 * PimbrelGameplayConfig, which PimbrelInstaller binds, so that binding must be within reach of
 * this container before the installation begins.
 */
#include "Game/PimbrelGameplayInstaller.hpp"

#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Offers/Bonuses/ProgressChestProcessor.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/PimbrelApp.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/BoardInstaller.hpp"
#include "Game/Session/BoardSession.hpp"
#include "Game/Session/LevelTimerController.hpp"
#include "Game/Session/MovesController.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Session/SessionController.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelGameplayInstaller);

namespace {

// The rules know nothing of containers.
struct BoundGame final : Object, Gameplay::MergesGame {
    using MergesGame::MergesGame;
};

} // namespace

void PimbrelGameplayInstaller::Describe(MemberTable& table)
{
    table.Member("GameplayCamera", &PimbrelGameplayInstaller::_gameplayCamera).Required();
}

void PimbrelGameplayInstaller::InstallBindings(Container& container)
{
    // The seed is drawn on each call, so a new installation does not repeat the last game. The
    // cast hands it as an unsigned 64-bit number to the constructor that BoundGame inherits from
    // the rules.
    container.Bind<BoundGame>(static_cast<std::uint64_t>(Utilities::Random::Fresh().Next()));
    // The camera already exists in the scene, so it is bound as a ready object, under an id that
    // others can ask for. It is dereferenced here and therefore has to be set in the scene data.
    container.BindReady(*_gameplayCamera, PimbrelApp::GameplayCameraId);
    BoardInstaller::Install(container, Core::SceneRoot(*this));
    container.Bind<BoardSession>();
    container.Bind<WalletPlates>();
    container.Bind<SessionManager>();
    container.Bind<MovesController>();
    container.Bind<SessionController>();
    container.Bind<ScreenWatch>();
    container.Bind<LevelTimerController>();
    InstallPopups(container);
}

// Offers of boosters, bound twice: as they are, and with a reward. Those without a template are left out.
void PimbrelGameplayInstaller::InstallPopups(Container& container)
{
    // Resolved in the middle of the installation, because the templates have to be known before
    // the popups can be bound.
    auto& config = container.Resolve<PimbrelGameplayConfig>();
    // The pairs refer to the templates inside the config and copy none of them. Both ids of a
    // refill share one template, as "undo_refill" and "undo_refill_reward" do; the multiply popup
    // has a reward id only and is bound once.
    for (auto& [id, popup] : std::initializer_list<std::pair<const char*, const Utilities::AssetReference&>>{
             {"undo_refill", config.GetUndoPopup},
             {"undo_refill_reward", config.GetUndoPopup},
             {"plate_refill", config.GetPlatePopup},
             {"plate_refill_reward", config.GetPlatePopup},
             {"hop_refill", config.GetTransferPopup},
             {"hop_refill_reward", config.GetTransferPopup},
             {"revive_refill", config.GetRevivePopup},
             {"revive_refill_reward", config.GetRevivePopup},
             {"multiply_refill_reward", config.GetMultiplyPopup}})
        Core::TryBindPanel<Core::CreativePanel>(container, popup, id, Core::PanelParentType::System);
}

} // namespace Corvanne::Pimbrel
