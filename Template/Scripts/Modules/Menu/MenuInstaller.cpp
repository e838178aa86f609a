/*
 * Fills the menu's container with its panels, services and scene nodes. Panels come from the
 * configuration, apart from the news feed, which has a fixed template path. Required ones go
 * through BindPanel and optional ones through TryBindPanel. The two root nodes come from the scene
 * and are bound as ready objects, so that others can ask for them by name.
 */
#include "Template/Scripts/Modules/Menu/MenuInstaller.hpp"

#include "Core/App/Config/CommonConfig.hpp"
#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/Monetization/Quellon/Panels/NewsFeed/NewsFeedStorageHandler.hpp"
#include "Core/Social/SocialConfig.hpp"
#include "Core/UI/Panels/PanelBindings.hpp"
#include "Core/UI/Panels/PanelIds.hpp"
#include "Core/UI/RecycledContainers/RecycledContainerManager.hpp"
#include "Scripts/Configs/DailyChallengeConfig.hpp"
#include "Scripts/Configs/PanelsConfig.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Profiles/PimbrelProfile.hpp"
#include "Scripts/Tutorial/TutorialProfile.hpp"
#include "Template/Scripts/Modules/Common/TaskPopup/TaskPopup.hpp"
#include "Template/Scripts/Modules/Menu/MenuController.hpp"
#include "Template/Scripts/Modules/Menu/PlayDailyChallengeTutorial.hpp"
#include "Template/Scripts/Modules/Menu/TutorialManagerMeta.hpp"
#include "Template/Scripts/Modules/Navigation/MetaNavigationProvider.hpp"
#include "Template/Scripts/Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(MenuInstaller);

void MenuInstaller::Describe(MemberTable& table)
{
    // Both roots are required because InstallBindings dereferences them without a check.
    table.Member("SafeAreaRoot", &MenuInstaller::_safeAreaRoot).Required();
    table.Member("BackgroundRoot", &MenuInstaller::_backgroundRoot).Required();
}

void MenuInstaller::InstallBindings(Container& container)
{
    using Core::BindPanel;
    // Resolved, not bound, so the panel configuration must already be available to this container
    // when the installer runs.
    auto& panels = container.Resolve<PanelsConfig>();
    Node* safeArea = _safeAreaRoot;
    BindPanel<Core::SettingsPanel>(container, panels.MenuSettingsPanel, PanelIds::Settings);
    BindPanel<Core::Panel>(container, panels.MenuMainPanel, PanelIds::Home);
    // The tab bar has no id of its own, hence the empty braces, and it alone is given the safe
    // area's node.
    BindPanel<Core::TabBarPanel>(container, panels.MenuTabBarPanel, {}, safeArea);
    // Screens that the game may do without: their buttons are shown only with them.
    Core::TryBindPanel<Core::Panel>(container, panels.ModesPanel, PanelIds::Modes);
    // Whoever uses an optional panel has to allow for its absence, as a configuration may leave it
    // out.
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
    // The name tells this node from the background root; both are bound as existing objects, not
    // created by the container.
    container.BindReady(*_safeAreaRoot, "SafeAreaRoot");
    container.BindReady(*_backgroundRoot, "BackgroundRoot");
    // The default entry is present but empty, so a lookup of that key finds an instruction without
    // content.
    container.Bind<Core::TabBarInstruction>().Instructions["default"] = {};
}

} // namespace Corvanne::Pimbrel
