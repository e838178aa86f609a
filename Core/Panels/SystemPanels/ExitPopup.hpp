#pragma once

#include "Core/Panels/Popup.hpp"

namespace Corvanne::Core {

// Asks whether the player really wants to leave.
class ExitPopup final : public Popup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Button> _cancelButton, _quitButton;
};

} // namespace Corvanne::Core
