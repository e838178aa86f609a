#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Engine/Observables/Subscription.hpp"

namespace Corvanne::Core {
struct IAdsMediator;
}

namespace Corvanne::Pimbrel {

class PimbrelGameplayConfig;
class PimbrelProgressService;

// Knows on which levels a banner may be shown: not where the player learns something. Level indexes count from 0.
class AdsService final : public Object {
public:
    bool HasBannerForLevel(int levelIndex) const;
    void CheckNeedBlockBannerOnLevel(int levelIndex);
    void SetBannerVisible(bool isVisible);
    // Ends what SetBannerVisible has hidden.
    void Clear() { _hidden.Dispose(); }

private:
    Need<Core::IAdsMediator> _mediator{this};
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelGameplayConfig> _config{this};
    Subscription _hidden;
};

} // namespace Corvanne::Pimbrel
