#pragma once

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Device/PlatformNavigationStack.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Core/Panels/PanelAnimationController.hpp"
#include "Engine/Widgets/Button.hpp"

#include <functional>
#include <vector>

namespace Corvanne::Core {

// The base of every screen and popup. Shows and hides may overlap in any way. Initialize and DeInitialize stand around
// every show: what Initialize subscribes goes into _disposers and ends with the hide.
class Panel : public Component {
public:
    const Property<PanelState>& State() const { return _animationController.State; }

    Task<> ShowAsync(); // fails unless the panel is hidden
    void Show() { Detach(ShowAsync()); }
    Task<> HideAsync();
    void Hide(); // once, however often it is pressed
    Task<> WaitForState(PanelState requiredState);
    Task<> ShowAndWaitForHideAsync();

    // A step that the next show runs after Initialize and waits for.
    void AddInitializer(std::function<Task<>()> step);
    // Lives until the panel has next finished hiding.
    void AddToHideDisposers(Subscription disposable) { _hideDisposers.Add(std::move(disposable)); }
    // Keeps the close buttons away for a while, and the Back key with them, then fades them in. A hidden panel has to
    // be shown within the same frame.
    Task<> ShowCloseButtonsAfter(float showAfter, float appearTime = 0.35f);

    bool InstantShow = false, InstantHide = false;
    const std::vector<Handle<Button>>& CloseButtons() const { return _closeButtons; }

    // For the panel's loader when it goes away while the panel still exists.
    void TerminateInternal();

    // An override calls it too.
    void Destroyed() override;
    static void Describe(MemberTable& table);

protected:
    virtual void Initialize();
    virtual void DeInitialize();
    // What a close button and the Back key do.
    virtual void HideByCloseButton() { Hide(); }
    // A panel that was still appearing waits a frame before it hides. Another press in that moment doesn't count.
    bool IsAboutToHide() const { return _isHideAsked && State() == PanelState::Show; }
    virtual void Terminate() {}
    // Tells the loader of a hidden panel that it won't be shown.
    void Withdraw();
    // Lets a panel that stands be unseen for as long as somebody holds this: behind another one of nearly its size its
    // edges would show.
    Subscription StandAside();

    std::vector<Handle<Button>> _closeButtons;
    std::vector<PanelAnimator> _animators;
    Disposables _disposers;

private:
    Task<> RunInitializers();
    void OnBackKey();

    BackButtonHandle _handleBackButtonClick = BackButtonHandle::Hide;
    bool _supportBanner = false;
    PanelAnimationController _animationController;
    Disposables _hideDisposers;
    std::vector<std::function<Task<>()>> _initializers;
    int _initializersRun = 0;
    int _closeButtonsWait = 0;
    bool _isHideAsked = false; // since the last show
    Need<IAdsMediator*> _mediator{this};
    Need<IPlatformNavigationStack> _navigationStack{this};
    Need<AudioService> _audioService{this};
};

} // namespace Corvanne::Core
