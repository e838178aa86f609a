#pragma once

#include "Engine/Observables/Subscription.hpp"

namespace Corvanne::Core {

class CommonProfile;

// Silences music and sounds around something that must not be disturbed. Nested users share one mute, which ends with
// the last of them.
class AudioTemporaryMuter {
public:
    static Subscription DisableAudio(CommonProfile& profile);
};

} // namespace Corvanne::Core
