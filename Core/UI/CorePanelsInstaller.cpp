/*
 * Connects the ids of the framework's screens with what is shown under them. Describe lets the
 * references be set from outside, and InstallBindings then binds each to a panel class, an id and
 * a parent. One panel already stands in the scene, while the others come from template references.
 */
#include "Core/UI/CorePanelsInstaller.hpp"

#include "Core/App/BaseApp.hpp"
#include "Core/App/ExitPopup/ExitPopup.hpp"
#include "Core/App/Localization/LocalizationPanel.hpp"
#include "Core/UI/Panels/PanelBindings.hpp"
#include "Core/UI/Panels/PanelHelper.hpp"
#include "Core/UI/SystemPanels/ContactUsAlertPanel.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"
#include "Core/UI/SystemPanels/InfoPanel.hpp"
#include "Core/UI/SystemPanels/RatePopup.hpp"
#include "Core/UI/SystemPanels/SuccessPopup.hpp"
#include "Core/UI/SystemPanels/SupportPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(CorePanelsInstaller);

void CorePanelsInstaller::Describe(MemberTable& table)
{
    using C = CorePanelsInstaller;
    // The only one that must be set, as it is the only one without a default template path.
    table.Member("StaticSplash", &C::_staticSplash).Required();
    table.Member("Loading", &C::_loading);
    table.Member("AppSplash", &C::_appSplash);
    table.Member("ExitPopup", &C::_exitPopup);
    table.Member("ConsentBackground", &C::_consentBackground);
    table.Member("ErrorPanel", &C::_errorPanel);
    table.Member("InfoPanel", &C::_infoPanel);
    table.Member("Spin", &C::_spin);
    table.Member("LocalizationPanel", &C::_localizationPanel);
    table.Member("SuccessPopup", &C::_successPopup);
    table.Member("RatePopup", &C::_ratePopup);
    table.Member("SupportPopup", &C::_supportPopup);
    table.Member("ContactUsAlertPanel", &C::_contactUsAlertPanel);
}

// Reads the references as they are at this moment, so they have to be set before.
void CorePanelsInstaller::InstallBindings(Container& container)
{
    constexpr auto options = PanelOptions::None;
    constexpr auto system = PanelParentType::System, overlay = PanelParentType::Overlay;
    // An existing panel is bound here, not a template, and it is the only one shown from the
    // start.
    BindScenePanel(container, _staticSplash.Get(), BaseApp::StaticSplashId, PanelOptions::ShowAtStart);
    // When the loading reference is empty, the application's splash serves as the loading view
    // too. The same template is then bound under two ids, here and in the next line.
    BindPanel<Panel>(container, _loading.IsEmpty() ? _appSplash : _loading, BaseApp::LoadingId, options, system);
    BindPanel<Panel>(container, _appSplash, BaseApp::AppSplashId, options, system);
    BindPanel<ExitPopup>(container, _exitPopup, BaseApp::ExitId, options, system);
    BindPanel<Panel>(container, _consentBackground, BaseApp::ConsentBackgroundId, options, system);
    // Errors, information and the spinner go to the overlay parent, while the splashes and most
    // popups go to the system one.
    BindPanel<ErrorPanel>(container, _errorPanel, BaseApp::ErrorPanelId, options, overlay);
    BindPanel<InfoPanel>(container, _infoPanel, BaseApp::InfoPanelId, options, overlay);
    BindPanel<Panel>(container, _spin, BaseApp::SpinId, options, overlay);
    BindPanel<LocalizationPanel>(container, _localizationPanel, {}, options, overlay);
    // One template serves three offers, each under its own id, so a change to the template or to
    // its class shows in all three.
    for (auto id : {BaseApp::EndlessPromoSuccessId, BaseApp::WheelOfferSuccessId, BaseApp::DiscoPartySuccessId})
        BindPanel<SuccessPopup>(container, _successPopup, id, options, system);
    BindPanel<RatePopup>(container, _ratePopup, BaseApp::RateId, options, system);
    BindPanel<SupportPopup>(container, _supportPopup, BaseApp::SupportId, options, system);
    BindPanel<ContactUsAlertPanel>(container, _contactUsAlertPanel, BaseApp::ContactUsAlertId, options, system);
}

} // namespace Corvanne::Core
