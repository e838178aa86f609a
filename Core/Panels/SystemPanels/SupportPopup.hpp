#pragma once

#include "Core/Panels/Popup.hpp"

namespace Corvanne::Core {

enum class SupportResult { Closed, NeedSupport };

// Asks whether the player needs help.
class SupportPopup : public PopupWith<SupportResult> {
public:
    using Result = SupportResult;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Button> _cancelButton, _supportButton;
};

} // namespace Corvanne::Core
