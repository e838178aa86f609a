/*
 * Sets up the tutorial of the regular game: its panel, the hand and background mask that stand in
 * the scene, the lockers, the tips, the single tutorials and the manager. Describe ties the two
 * scene objects to handles, and InstallBindings then passes those objects on, so the handles must
 * be filled before it runs. The remaining classes are bound by type.
 */
#include "Scripts/Installers/TutorialInstallerRegularGame.hpp"

#include "Core/UI/Panels/PanelBindings.hpp"
#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Configs/TutorialConfig.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Tutorial/AdditionalBoxTutorial.hpp"
#include "Scripts/Tutorial/BackgroundMaskController.hpp"
#include "Scripts/Tutorial/CellLockRaycaster.hpp"
#include "Scripts/Tutorial/CellLocker.hpp"
#include "Scripts/Tutorial/FailShiftTip.hpp"
#include "Scripts/Tutorial/FailTip.hpp"
#include "Scripts/Tutorial/FirstMovingTutorial.hpp"
#include "Scripts/Tutorial/MaskLocker.hpp"
#include "Scripts/Tutorial/NonActiveTip.hpp"
#include "Scripts/Tutorial/SecondMovingTutorial.hpp"
#include "Scripts/Tutorial/ShiftCellsTutorial.hpp"
#include "Scripts/Tutorial/TipsTutorialManager.hpp"
#include "Scripts/Tutorial/TutorialDescriptions.hpp"
#include "Scripts/Tutorial/TutorialHand.hpp"
#include "Scripts/Tutorial/TutorialManagerRegularGame.hpp"
#include "Scripts/Tutorial/TutorialPanel.hpp"
#include "Scripts/Tutorial/TutorialProfile.hpp"
#include "Scripts/Tutorial/UnavailableShiftTip.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TutorialInstallerRegularGame);

void TutorialInstallerRegularGame::Describe(MemberTable& table)
{
    // InstallBindings dereferences this handle and the next without a test, so neither may be
    // empty.
    table.Member("Hand", &TutorialInstallerRegularGame::_hand).Required();
    table.Member("BackgroundMask", &TutorialInstallerRegularGame::_backgroundMask).Required();
}

void TutorialInstallerRegularGame::InstallBindings(Container& container)
{
    // The template's path comes from the config. Resolve runs right here, so TutorialConfig has to
    // be bound before this installer is run.
    Core::BindPanel<TutorialPanel>(container, container.Resolve<TutorialConfig>().TutorialPanel, "TutorialPanel");
    // The hand and the mask already exist in the scene, so these very objects are bound instead of
    // having the container supply others by type.
    container.BindReady(*_hand);
    container.BindReady(*_backgroundMask);
    container.Bind<CellLocker>();
    container.Bind<MaskLocker>();
    container.Bind<CellLockRaycaster>();
    container.Bind<TutorialDescriptions>();
    container.Bind<TipsTutorialManager>();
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
