#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Motion/Curve.hpp"

namespace Corvanne::Core {
class Panel;
class RefillService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class AnimationEventHelper;
class SkinsCollectionsService;

// The chest or gift in a popup. It opens, its rewards fly to their places, and a moment later the buttons appear with
// which the player takes them.
class ChestRewards final : public Component {
public:
    using Payouts = Orbisk::ProductDef::Payouts;

    // Until it is open there is nothing to take.
    void Close();
    // Begins when the panel stands. What was not taken goes with the panel.
    Task<> Open(Core::Panel& panel, Payouts rewards);

    static void Describe(MemberTable& table);

private:
    Task<> ShowRewards(Payouts rewards, std::stop_token token);

    Handle<Animator> _animator; // its trigger "Open" opens the chest
    Handle<Node> _claimButtonsContainer;
    std::vector<Handle<Node>> _offersLayoutSetups; // each has places for as many rewards: its children "1", "2" …
    float _showButtonsDelay = 1;
    float _delayBeforeRefiling = 0; // of the first reward, once it was taken
    float _startDelay = 0, _duration = 0.5f;
    Curve _speedCurve, _xPositionCurve, _yPositionCurve;
    Handle<AnimationEventHelper> _onOpenEvent;
    Need<Core::RefillService> _refills{this};
    Need<SkinsCollectionsService> _skins{this};
};

} // namespace Corvanne::Pimbrel
