/*
 * Fills the menu's container in one pass. It binds panels by the paths in PanelsConfig, then the
 * classes that ask for those panels by type and id. The paths are read at once, so the config must
 * be loaded before this runs, unlike in LevelBasedPanelsInstaller, which awaits it.
 */
#include "Modules/Menu/MenuInstaller.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Offers/NewsFeed/NewsFeedStorageHandler.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Core/Panels/RecycledContainers/RecycledContainerManager.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Modules/Common/TaskPopup/TaskPopup.hpp"
#include "Modules/Menu/MenuController.hpp"
#include "Modules/Menu/MetaNavigationProvider.hpp"
#include "Modules/Menu/PlayDailyChallengeTutorial.hpp"
#include "Modules/Menu/TutorialManagerMeta.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(MenuInstaller);

void MenuInstaller::Describe(MemberTable& table)
{
    // Both roots are required because InstallBindings dereferences them without a test.
    table.Member("SafeAreaRoot", &MenuInstaller::_safeAreaRoot).Required();
    table.Member("BackgroundRoot", &MenuInstaller::_backgroundRoot).Required();
}

void MenuInstaller::InstallBindings(Container& container)
{
    using Core::BindPanel;
    auto& panels = container.Resolve<PanelsConfig>();
    Node* safeArea = _safeAreaRoot;
    BindPanel<Core::SettingsPanel>(container, panels.MenuSettingsPanel, PanelIds::Settings);
    // Bound under the base type; HomePanelController casts it, so the template needs a HomePanel
    // for the home screen to work.
    BindPanel<Core::Panel>(container, panels.MenuMainPanel, PanelIds::Home);
    // The id is left empty, as the menu's classes ask for the tab bar by type alone.
    BindPanel<Core::TabBarPanel>(container, panels.MenuTabBarPanel, {}, safeArea);
    // Screens that the game may do without: their buttons are shown only with them.
    Core::TryBindPanel<Core::Panel>(container, panels.ModesPanel, PanelIds::Modes);
    // If this isn't bound, DailyChallengePanelController finds no panel and leaves its callbacks
    // unused.
    Core::TryBindPanel<Core::Panel>(container, panels.DailyChallengePanel, PanelIds::DailyChallenge);
    Core::TryBindPanel<TaskPopup>(container, panels.TaskPopup);

    BindPanel<Core::CreativePanel>(container, "Templates/Panels/NewsFeed.json", Core::PanelIds::NewsFeed);

    container.Bind<Core::RecycledContainerManager>();
    container.Bind<Core::NewsFeedStorageHandler>();
    container.Bind<ScreenWatch>();
    container.Bind<MenuController>();
    container.Bind<MetaNavigationProvider>();
    container.Bind<PlayDailyChallengeTutorial>();
    container.Bind<TutorialManagerMeta>();
    container.BindReady(*_safeAreaRoot, "SafeAreaRoot");
    container.BindReady(*_backgroundRoot, "BackgroundRoot");
    // With this entry in place LockDailyChallenge finds the "default" key and edits its list; for
    // an unknown key it adds an entry only when the challenge is locked.
    container.Bind<Core::TabBarInstruction>().Instructions["default"] = {};
}

} // namespace Corvanne::Pimbrel
