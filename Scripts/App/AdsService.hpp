#pragma once

#include "Engine/Object.hpp"
#include "Engine/Observables/Subscription.hpp"

namespace Corvanne::Core {
struct IAdsMediator;
}

namespace Corvanne::Pimbrel {

class PimbrelGameplayConfig;
class PimbrelProgressService;

// Knows on which levels a banner may be shown: not where the player learns something. Level indexes count from 0.
class AdsService final : public Engine::Object {
public:
    void Construct(Core::IAdsMediator& mediator, PimbrelProgressService& progress, PimbrelGameplayConfig& config);

    bool HasBannerForLevel(int levelIndex) const;
    void CheckNeedBlockBannerOnLevel(int levelIndex);
    void SetBannerVisible(bool isVisible);
    // Ends what SetBannerVisible has hidden.
    void Clear() { _hidden.Dispose(); }

private:
    Core::IAdsMediator* _mediator = nullptr;
    PimbrelProgressService* _progress = nullptr;
    PimbrelGameplayConfig* _config = nullptr;
    Engine::Subscription _hidden;
};

} // namespace Corvanne::Pimbrel
