/*
 * Hides the popup with a result that tells which button was tapped, Ok or Close.
 */
#include "Modules/Common/CommonPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CommonPopup);

void CommonPopup::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("OkButton", &CommonPopup::_okButton).Required();
    table.Member("CloseButton", &CommonPopup::_closeButton).Required();
}

void CommonPopup::Initialize()
{
    Popup::Initialize();
    auto connect = [this](Button& button, Result result) {
        // The result is captured by value because the handler outlives this call. The state check
        // drops taps that come while the popup is already hiding.
        _disposers += button.Clicked().Subscribe([this, result] {
            if (Core::IsShownOrShowing(State()))
                HideWithResult(result);
        });
    };
    connect(*_okButton, Result::Ok);
    connect(*_closeButton, Result::Close);
}

} // namespace Corvanne::Pimbrel
