/*
 * Keeps the offer badge's title plate in step with its title, and puts a connection check between
 * a tap and the base class's click handling.
 */
#include "Game/Offers/PimbrelLtoBadge.hpp"

#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelLtoBadge);

void PimbrelLtoBadge::Describe(MemberTable& table)
{
    LimitedTimeOffer::Describe(table);
    table.Member("TitlePlate", &PimbrelLtoBadge::_titlePlate).Required();
}

void PimbrelLtoBadge::Update()
{
    LimitedTimeOffer::Update();
    _titlePlate->SetActive(!Title().empty());
}

Task<> PimbrelLtoBadge::OpenOffer()
{
    // Starting with Retry lets the first pass show the panel. A different answer ends the loop,
    // and the offer then opens only if the connection has come back by itself.
    auto result = Core::ErrorResult::Retry;
    while (!_network->IsNetworkReachable() && result == Core::ErrorResult::Retry) {
        auto panel = co_await _errorPanel->LoadPanel();
        result = co_await panel->ShowAndWaitForResult(Core::ErrorType::NoInternet);
    }
    // Meanwhile the offer may have ended.
    if (IsAlive() && Offer() && _network->IsNetworkReachable())
        LimitedTimeOffer::OnButtonClick();
}

} // namespace Corvanne::Pimbrel
