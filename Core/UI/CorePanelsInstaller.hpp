/*
 * Holds the references that InstallBindings turns into bindings. Their default template paths
 * apply unless other values are set through the members listed in Describe.
 */
#pragma once

#include "Core/App/Bootstrap/Installer.hpp"
#include "Core/UI/Panels/Panel.hpp"
#include "Utilities/Scene/AssetReference.hpp"

namespace Corvanne::Core {

// Binds the framework's own screens and popups under their ids.
class CorePanelsInstaller final : public Installer {
public:
    void InstallBindings(Container& container) override;
    static void Describe(MemberTable& table);

private:
    using Reference = Utilities::AssetReference;
    // A handle and not a reference, because there is nothing to load.
    Handle<Panel> _staticSplash; // stands in the boot scene
    // May be emptied on purpose: the application's splash is then bound in its place.
    Reference _loading{"Templates/Panels/Loading.json", {}};
    Reference _appSplash{"Templates/Panels/AppSplash.json", {}};
    Reference _exitPopup{"Templates/Panels/Exit.json", {}};
    Reference _consentBackground{"Templates/Panels/ConsentBackground.json", {}};
    Reference _errorPanel{"Templates/Panels/Error.json", {}};
    Reference _infoPanel{"Templates/Panels/Info.json", {}};
    Reference _spin{"Templates/Panels/Spinner.json", {}};
    Reference _localizationPanel{"Templates/Panels/Localization.json", {}};
    // Shared by the success popups of three offers.
    Reference _successPopup{"Templates/Panels/Success.json", {}};
    Reference _ratePopup{"Templates/Panels/Rate.json", {}};
    Reference _supportPopup{"Templates/Panels/Support.json", {}};
    Reference _contactUsAlertPanel{"Templates/Panels/ContactUsAlert.json", {}};
};

} // namespace Corvanne::Core
