/*
 * Shows one reward and the state it is in. Initialize fills in the icon and amount and sets the
 * first state without animation; later changes go through SetState. To open a lock visibly,
 * RemoveLock is awaited first and SetState called afterwards, since RemoveLock leaves the state as
 * it was.
 */
#include "Core/Offers/BattlePass/BattlePassProductItem.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Engine/Motion/Tween.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassProductItem);

void BattlePassProductItem::Describe(MemberTable& table)
{
    using I = BattlePassProductItem;
    table.Member("ItemRectTransform", &I::_itemRectTransform).Required();
    table.Member("InfoButton", &I::_infoButton).Required();
    table.Member("CollectButton", &I::_collectButton).Required();
    table.Member("Item", &I::_item).Required();
    table.Member("SeveralItemsIcon", &I::_severalItemsIcon);
    table.Member("LockObj", &I::_lockObj).Required();
    table.Member("ClaimedObj", &I::_claimedObj).Required();
    table.Member("CollectObject", &I::_collectObject).Required();
}

void BattlePassProductItem::Initialize(const BattlePassStageReward& product, BattlePassProductItemState state)
{
    // A punch cut off midway would leave the item at an odd size, so the scale is reset right
    // after.
    Tweens::Kill(*this);
    _itemRectTransform->SetLocalScale({1, 1});
    SetState(state, false);
    bool isSingle = product.Payouts.size() == 1;
    _infoButton->GetNode().SetActive(product.Payouts.size() > 1);
    auto settings = isSingle ? _commonConfig->GetCurrencySettings(product.Payouts.front().Type) : nullptr;
    // One payout shows its own icon and quantity. Three payouts show the shared icon, amount 0 and
    // the info button; an empty list gets the same without the button.
    _item->SetIcon(settings ? settings->DefaultIcon.RuntimeKey() : isSingle ? std::string() : _severalItemsIcon);
    _item->SetAmount(isSingle ? product.Payouts.front().Quantity : 0);
}

void BattlePassProductItem::SetState(BattlePassProductItemState state, bool withAnimation)
{
    using enum BattlePassProductItemState;
    // Has to be worked out before _state is overwritten, or the two would always be equal.
    bool isNews = withAnimation && _state != state;
    _state = state;
    _collectObject->SetActive(state == Available || state == LockedAvailable);
    _lockObj->SetActive(state == Locked || state == LockedAvailable);
    // RemoveLock shrinks the lock to nothing, so without this a lock shown again would be
    // invisible.
    _lockObj->SetLocalScale({1, 1});
    _claimedObj->SetActive(state == Claimed);
    if (isNews)
        Tweens::PunchScale(*_itemRectTransform, {0.12f, 0.12f}, 0.3f, 4, 0.5f).Target(*this);
}

Task<> BattlePassProductItem::RemoveLock(std::stop_token token)
{
    if (_lockObj->IsActive())
        co_await Tweens::ScaleTo(*_lockObj, 0, 0.35f).Ease(Ease::BackIn).Until(token);
}

} // namespace Corvanne::Core
