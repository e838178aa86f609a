#pragma once

#include "SceneUtilities/CanvasSafeArea.hpp"

namespace Corvanne::Core {

struct IAdsMediator;
class Wallet;

// Keeps its node above the advertisement banner, for players who see one.
class BannerSafeArea final : public Component, public Utilities::ISafeAreaOffset {
public:
    int BottomOffset() const override;

private:
    Need<Wallet*> _wallet{this};
    Need<IAdsMediator*> _mediator{this};
};

} // namespace Corvanne::Core
