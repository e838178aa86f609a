#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Scripts/Tutorials/ITutorialManager.hpp"
#include "Utilities/EnumTable.hpp"

#include <memory>
#include <stop_token>

namespace Corvanne::Core {
class PanelHelper;
}

namespace Corvanne::Pimbrel {

class InputManager;
class PimbrelSessionConfig;
class SessionController;

enum class TutorialType { FailTip = 201, NonActiveTip = 202 };
constexpr auto EnumTable(TutorialType)
{
    using enum TutorialType;
    return std::to_array<Utilities::EnumEntry<TutorialType>>({{FailTip, "FailTip"}, {NonActiveTip, "NonActiveTip"}});
}

// A tip on the screen.
struct TutorialScenario {
    virtual ~TutorialScenario() = default;
};

// Points at a booster while the player does nothing.
struct NonActiveTip : TutorialScenario {
    virtual void CancelBouncing() = 0;
};

// Helps in the middle of a board. When no move is left, the player has a while to use a booster; then the board is lost.
class TipsTutorialManager final : public Engine::Object, public ITutorialManager {
public:
    void Construct(SessionController& session, InputManager& input, PimbrelSessionConfig& config,
                   Core::PanelHelper& panels);

    // Null when a tip of that kind is on the screen already, or none fits.
    std::shared_ptr<TutorialScenario> ShowTip(TutorialType type);

    void Initialize() override {}
    void Dispose() override;

private:
    struct FailTip;
    Engine::Task<> LoseUnlessHelped(std::shared_ptr<FailTip> tip);
    bool IsPlayerBusy() const;

    std::shared_ptr<FailTip> _failTip;
    SessionController* _session = nullptr;
    InputManager* _input = nullptr;
    PimbrelSessionConfig* _config = nullptr;
    Core::PanelHelper* _panels = nullptr;
};

} // namespace Corvanne::Pimbrel
