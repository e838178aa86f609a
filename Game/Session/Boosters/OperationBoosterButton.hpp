#pragma once

#include "Game/Board/Input/InputManager.hpp"
#include "Game/Session/Boosters/BoosterButton.hpp"

namespace Corvanne::Pimbrel {

// A booster that first asks the player to pick cells on the board. A second press puts it away.
class OperationBoosterButton : public BoosterButton {
public:
    Property<bool> IsSelected; // it waits for picks
    bool IsTutorial = false;   // it can't be put away

    void Initialize() override;
    Task<> TryBounce(std::stop_token token) override;
    // Another booster took its place.
    void Cancel() { FinishClick(BoosterClickResult::CancelledByAnotherBooster); }

    static void Describe(MemberTable& table);

protected:
    virtual int RequestCount() const = 0;
    void UseBooster() override;

private:
    Task<> UseBoosterAsync();
    void SetSelected(bool isSelected);

    Handle<Node> _glowFx;
    Need<InputManager> _input{this};
};

} // namespace Corvanne::Pimbrel
