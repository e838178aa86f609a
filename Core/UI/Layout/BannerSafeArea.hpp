#pragma once

#include "Utilities/Scene/CanvasSafeArea.hpp"

namespace Corvanne::Core {

struct IAdsMediator;
class Wallet;

// Keeps its node above the advertisement banner, for players who see one.
class BannerSafeArea final : public Engine::Component, public Utilities::ISafeAreaOffset {
public:
    void Construct(Wallet* wallet, IAdsMediator* mediator);
    int BottomOffset() const override;

private:
    Wallet* _wallet = nullptr;
    IAdsMediator* _mediator = nullptr;
};

} // namespace Corvanne::Core
