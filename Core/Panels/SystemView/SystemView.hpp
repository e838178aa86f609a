#pragma once

#include "Core/Base/Modules/ILoadingView.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {

// The full-screen views that belong to no module: the splashes of the start, the view between two modules, and the
// background of consent dialogs.
class SystemView final : public Service, public ILoadingView {
public:
    using View = IPanel<Panel>;

    View& StaticSplash() const { return *_staticSplash; }
    View& AppSplash() const { return *_appSplash; }
    View& ConsentBackground() const { return *_consentBackground; }
    View& Loading() const { return *_loading; }
    View& Spinner() const { return *_spinner; }

    // Puts the application's splash in the place of the picture from the first frame.
    Task<> ReleaseStaticLogo();
    Task<> ShowLoading(float averageLoadTime) override;
    Task<> HideLoading() override;
    Task<> ShowBackground();
    Task<> HideBackground();

private:
    Need<View, PanelIds::StaticSplash> _staticSplash{this};
    Need<View, PanelIds::AppSplash> _appSplash{this};
    Need<View, PanelIds::ConsentBackground> _consentBackground{this};
    Need<View, PanelIds::Loading> _loading{this};
    Need<View, PanelIds::Spinner> _spinner{this};
};

} // namespace Corvanne::Core
