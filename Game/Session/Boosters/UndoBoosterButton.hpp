/*
 * Declares the booster that undoes a move. It supplies the base button with a currency, the
 * conditions for being available and active, and the work of a press, which ends in either a
 * payment or a cancel.
 */
#pragma once

#include "Game/Session/Boosters/BoosterButton.hpp"

namespace Corvanne::Pimbrel {

class CellInputOperationController;
class InputManager;
class PimbrelGameplayConfig;
class PimbrelProgressService;
class SessionProfile;
class UndoHistory;

// Takes back the latest move.
class UndoBoosterButton final : public BoosterButton {
public:
    void Initialize() override;

protected:
    BaseCurrencyType BoosterType() const override { return BaseCurrencyType::CancelMove; }
    bool IsAvailable() const override;
    bool CanBeActive() const override;
    void UseBooster() override;

private:
    Need<CellInputOperationController> _operations{this};
    Need<InputManager> _input{this};
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelGameplayConfig> _config{this};
    Need<SessionProfile> _profile{this};
    Need<UndoHistory> _history{this};
    // The base class has a member of the same name, but it is private there.
    Need<Gameplay::MergesGame> _game{this};
};

} // namespace Corvanne::Pimbrel
