#pragma once

#include "Core/Panels/Popup.hpp"

namespace Corvanne::Core {

enum class RateResult { Closed, RateSuccess };

// Asks whether the player wants to rate the game.
class RatePopup : public PopupWith<RateResult> {
public:
    using Result = RateResult;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Button> _rateButton;
};

} // namespace Corvanne::Core
