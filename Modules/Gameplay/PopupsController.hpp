#pragma once

#include "Engine/Object.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// A popup that steps aside for a while, so that the player sees what an offer brought.
struct ITemporaryPopup {
    virtual std::string Id() const = 0;
    virtual void Restore() = 0;
    virtual void TemporaryHide() = 0;
    virtual ~ITemporaryPopup() = default;
};

// The popups with an offer that are open in a gameplay module, the latest on top. Popups register when they are shown.
class PopupsController final : public Object {
public:
    void RegisterPopup(ITemporaryPopup& popup) { _popupStack.push_back(&popup); }
    // By the popup itself, since several may share an id.
    void UnregisterPopup(ITemporaryPopup& popup) { std::erase(_popupStack, &popup); }
    // Without an open popup these do nothing.
    void TemporaryHideLastPopup();
    void RestoreLastPopup();

private:
    std::vector<ITemporaryPopup*> _popupStack;
};

} // namespace Corvanne::Pimbrel
