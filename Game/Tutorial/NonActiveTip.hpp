#pragma once

#include "Game/Tutorial/TutorialTip.hpp"

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelGameplayHudPanel;
class PimbrelSessionConfig;

// Reminds an idle player of the boosters: their buttons bounce twice, and again after a while, until it is cancelled.
class NonActiveTip final : public TutorialTip {
public:
    // The pause between two pairs of bounces ends and waits with all tweens of this id.
    static constexpr char TimerId[] = "NonActiveTip";

    TutorialType Type() const override { return TutorialType::NonActiveTip; }

protected:
    Task<> Play() override;

private:
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<PimbrelSessionConfig> _config{this};
};

} // namespace Corvanne::Pimbrel
