/*
 * Fills in the hooks of BoosterButton for undo: which currency a press costs, when the button is
 * there and what it does. The base class keeps the rest, including the history that UseBooster
 * reads.
 */
#pragma once

#include "Scripts/Session/Boosters/BoosterButton.hpp"

namespace Corvanne::Pimbrel {

class CellInputOperationController;
class InputManager;
class PimbrelGameplayConfig;
class PimbrelProgressService;
class SessionProfile;

// Takes back the latest move.
class UndoBoosterButton final : public BoosterButton {
public:
    using Inherits = BoosterButton;
    void Construct(CellInputOperationController& operations, InputManager& input, PimbrelProgressService& progress,
                   PimbrelGameplayConfig& config, SessionProfile& profile, Gameplay::MergesGame& game);
    void Initialize() override;

protected:
    BaseCurrencyType BoosterType() const override { return BaseCurrencyType::CancelMove; }
    // Depends on the player's progress and the config, while CanBeActive depends on the moment: no
    // cells being picked, and undo enabled in the profile.
    bool IsAvailable() const override;
    bool CanBeActive() const override;
    void UseBooster() override;

private:
    CellInputOperationController* _operations = nullptr;
    InputManager* _input = nullptr;
    PimbrelProgressService* _progress = nullptr;
    PimbrelGameplayConfig* _config = nullptr;
    SessionProfile* _profile = nullptr;
    Gameplay::MergesGame* _game = nullptr;
};

} // namespace Corvanne::Pimbrel
