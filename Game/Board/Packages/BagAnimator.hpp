#pragma once

#include "Core/Base/Device/VibrationService.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {
class AudioInvoker;
}

namespace Corvanne::Pimbrel {

// Turns the events of the bag's clip into sound, vibration and the news that the bag is closed.
class BagAnimator final : public Component {
public:
    const Subject<>& OnBagAnimationFinished() const { return _onBagAnimationFinished; }

    // Called by the clip: when the bag closes, and at the end.
    void OnCloseAnimationEvent();
    void OnEndCloseAnimationEvent();

    static void Describe(MemberTable& table);

private:
    Subject<> _onBagAnimationFinished;

    Task<> Close();

    Core::HapticType _hapticOnClose = Core::HapticType::LightImpact;
    Handle<Core::AudioInvoker> _onCloseAudioInvoker;
    float _closeDelay = 0.25f; // seconds from the sound to the news
    Need<Core::VibrationService> _service{this};
};

} // namespace Corvanne::Pimbrel
