/*
 * Mirrors another button into a row of a recycled list. Setup subscribes and takes over that
 * button's state, Update repeats the latter, and PrepareToReuse drops the subscription and the
 * button, so that an unused row passes nothing on.
 */
#include "Core/Offers/BattlePass/BattlePassScrollInfoItem.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassScrollInfoItem);

void BattlePassScrollInfoItem::Describe(MemberTable& table)
{
    RecycledListItem::Describe(table);
    table.Member("PurchaseButton", &BattlePassScrollInfoItem::_purchaseButton).Required();
}

void BattlePassScrollInfoItem::Setup(Button& fakeButton)
{
    _fakePurchaseButton = fakeButton;
    _click = _purchaseButton->Clicked().Subscribe([this] {
        if (_fakePurchaseButton)
            _fakePurchaseButton->Click();
    });
    Update();
}

void BattlePassScrollInfoItem::Update()
{
    bool isUsable =
        _fakePurchaseButton && _fakePurchaseButton->IsActiveAndEnabled() && _fakePurchaseButton->Interactable;
    // A button that can't be used is hidden as well, not just disabled.
    _purchaseButton->Interactable = isUsable;
    _purchaseButton->GetNode().SetActive(isUsable);
}

void BattlePassScrollInfoItem::PrepareToReuse()
{
    _click.Dispose();
    _fakePurchaseButton = nullptr;
}

} // namespace Corvanne::Core
