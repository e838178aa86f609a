/*
 * Fills the container with what the tutorials of a regular board are made of: the panel of the
 * texts, the hand and the mask from the scene, the lockers, the tips, the scenarios and their two
 * managers. The managers name no tip or scenario themselves but ask for all of a base type, so a
 * new one has to be bound here to take part.
 */
#include "Game/Tutorial/TutorialInstallerRegularGame.hpp"

#include "Core/Panels/PanelBindings.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Tutorial/AdditionalBoxTutorial.hpp"
#include "Game/Tutorial/BackgroundMaskController.hpp"
#include "Game/Tutorial/CellLockRaycaster.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/FailShiftTip.hpp"
#include "Game/Tutorial/FailTip.hpp"
#include "Game/Tutorial/FirstMovingTutorial.hpp"
#include "Game/Tutorial/MaskLocker.hpp"
#include "Game/Tutorial/NonActiveTip.hpp"
#include "Game/Tutorial/SecondMovingTutorial.hpp"
#include "Game/Tutorial/ShiftCellsTutorial.hpp"
#include "Game/Tutorial/TipsTutorialManager.hpp"
#include "Game/Tutorial/TutorialDescriptions.hpp"
#include "Game/Tutorial/TutorialHand.hpp"
#include "Game/Tutorial/TutorialManagerRegularGame.hpp"
#include "Game/Tutorial/TutorialPanel.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Game/Tutorial/UnavailableShiftTip.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TutorialInstallerRegularGame);

void TutorialInstallerRegularGame::Describe(MemberTable& table)
{
    table.Member("Hand", &TutorialInstallerRegularGame::_hand).Required();
    table.Member("BackgroundMask", &TutorialInstallerRegularGame::_backgroundMask).Required();
}

void TutorialInstallerRegularGame::InstallBindings(Container& container)
{
    // The config is resolved right away, so it must be available in the container before this
    // installer runs.
    Core::BindPanel<TutorialPanel>(container, container.Resolve<TutorialConfig>().TutorialPanel, "TutorialPanel");
    // The hand and the mask are objects of the scene and are bound as they are, while the classes
    // below are bound by type.
    container.BindReady(*_hand);
    container.BindReady(*_backgroundMask);
    container.Bind<CellLocker>();
    container.Bind<MaskLocker>();
    container.Bind<CellLockRaycaster>();
    container.Bind<TutorialDescriptions>();
    container.Bind<TipsTutorialManager>();
    // TipsTutorialManager looks tips up by their type, and asking it for one that isn't bound
    // throws.
    container.Bind<FailTip>();
    container.Bind<NonActiveTip>();
    container.Bind<FailShiftTip>();
    container.Bind<UnavailableShiftTip>();
    container.Bind<FirstMovingTutorial>();
    container.Bind<SecondMovingTutorial>();
    container.Bind<AdditionalBoxTutorial>();
    container.Bind<ShiftCellsTutorial>();
    container.Bind<TutorialManagerRegularGame>();
}

} // namespace Corvanne::Pimbrel
