#pragma once

#include "Core/App/Modules/ILoadingView.hpp"
#include "Core/App/Services/Service.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"

namespace Corvanne::Core {

// The full-screen views that belong to no module: the splashes of the start, the view between two modules, and the
// background of consent dialogs.
class SystemView final : public Service, public ILoadingView {
public:
    using View = IPanel<Panel>;
    void Construct(Named<View, "StaticSplashId"> staticSplash, Named<View, "AppSplashId"> appSplash,
                   Named<View, "ConsentBackgroundId"> consentBackground, Named<View, "LoadingId"> loading,
                   Named<View, "SpinId"> spinner);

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
    View *_staticSplash = nullptr, *_appSplash = nullptr, *_consentBackground = nullptr, *_loading = nullptr,
         *_spinner = nullptr;
};

} // namespace Corvanne::Core
