/*
 * Fills the container of a gameplay scene with the game's rules, the camera, the board's parts,
 * the classes that run a session and the popups that offer boosters. InstallBindings does this in
 * one pass and ends with InstallPopups, which resolves its config from the same container. That
 * config therefore has to be available there before the installer runs.
 */
#include "Scripts/Installers/PimbrelGameplayInstaller.hpp"

#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Monetization/Quellon/Bonuses/ProgressChestProcessor.hpp"
#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/UI/Panels/PanelBindings.hpp"
#include "Scripts/App/PimbrelApp.hpp"
#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Configs/ProgressConfig.hpp"
#include "Scripts/Gameplay/MergesGame.hpp"
#include "Scripts/Profiles/SessionProfile.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Scripts/Session/BoardInstaller.hpp"
#include "Scripts/Session/BoardSession.hpp"
#include "Scripts/Session/LevelTimerController.hpp"
#include "Scripts/Session/MovesController.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Session/SessionController.hpp"
#include "Scripts/Session/SessionManager.hpp"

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
    // Required, because InstallBindings dereferences the camera without testing it for null.
    table.Member("GameplayCamera", &PimbrelGameplayInstaller::_gameplayCamera).Required();
}

void PimbrelGameplayInstaller::InstallBindings(Container& container)
{
    // A fresh random number goes along with each installation, cast to the unsigned 64-bit type.
    // BoundGame takes over the constructors of MergesGame and adds only Object as a base.
    container.Bind<BoundGame>(static_cast<std::uint64_t>(Utilities::Random::Fresh().Next()));
    // The camera already exists in the scene, so the instance itself is bound. It goes under an
    // id, and whoever asks for it should use the same constant.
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
    auto& config = container.Resolve<PimbrelGameplayConfig>();
    // Each row joins a panel id to a template, so undo_refill and undo_refill_reward share one
    // popup; the multiply popup has only the id with a reward. The pairs hold references into the
    // config, so no template is copied, and the temporary list lives until the loop ends.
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
