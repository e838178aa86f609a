#pragma once

#include "Core/Panels/PanelAnimator.hpp"
#include "Core/Panels/PanelState.hpp"
#include "Engine/Flows/Waits.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace Corvanne::Core {

// Owns a panel's state and carries out its shows and hides, which may overlap: a hide ends a show that still runs, and
// the show sees that another run has taken over.
class PanelAnimationController {
public:
    Property<PanelState> State;

    // A panel that can't be set up goes back at once, and the failure is thrown. Setting it up may still change how its
    // animators show it.
    Task<> ShowAsync(Component& panel, std::vector<PanelAnimator>& animators, std::function<Task<>()> initialize,
                     std::function<void()> deInitialize, bool instantShow);
    Task<> HideAsync(Component& panel, std::vector<PanelAnimator> animators, std::function<void()> deInitialize,
                     bool instantHide);
    // Ends a panel whose loader goes away, without animations.
    void Terminate(const std::function<void()>& deInitialize);
    // Takes back a panel that nobody has seen yet.
    void Withdraw(const std::function<void()>& deInitialize);

private:
    using Run = std::shared_ptr<std::stop_source>;
    Run BeginRun(Component& panel);
    void CancelRun();
    // Starts each animator when its delay has passed, then waits until the condition holds for all.
    static Task<> AnimationTask(std::vector<PanelAnimator> animators, bool show, bool instant, std::stop_token token,
                                std::string place);
    [[noreturn]] static void Fail(const char* action, const Component& panel, PanelState state);

    Run _run;
    Disposables _disposable;
};

} // namespace Corvanne::Core
