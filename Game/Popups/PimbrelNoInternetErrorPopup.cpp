/*
 * Locks the error popup when the session config asks for it and the error is a missing connection:
 * the Back key and the close buttons then no longer dismiss it.
 */
#include "Game/Popups/PimbrelNoInternetErrorPopup.hpp"

#include "Game/Configs/PimbrelSessionConfig.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelNoInternetErrorPopup);

void PimbrelNoInternetErrorPopup::Describe(MemberTable& table) { PimbrelErrorPopup::Describe(table); }

void PimbrelNoInternetErrorPopup::Initialize()
{
    PimbrelErrorPopup::Initialize();
    if (!_sessionConfig->NoInternetLock || Model.Type != Core::ErrorType::NoInternet)
        return;
    _disposers += _navigationStack->Subscribe([](int) {}); // the Back key does nothing
    for (auto& button : CloseButtons())
        button->GetNode().SetActive(false);
}

} // namespace Corvanne::Pimbrel
