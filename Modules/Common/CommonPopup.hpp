#pragma once

#include "Core/Panels/Popup.hpp"

namespace Corvanne::Pimbrel {

// A popup with two buttons: one agrees, the other closes.
class CommonPopup : public Core::Popup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Button> _okButton, _closeButton;
};

} // namespace Corvanne::Pimbrel
