/*
 * Sets up a recycled row for one stage and passes taps on its two rewards to the callbacks.
 * Initialize gives the row plain starting states; the caller then sets the progress and the real
 * states.
 */
#include "Core/Offers/BattlePass/BattlePassScrollItem.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassScrollItem);

void BattlePassScrollItem::Describe(MemberTable& table)
{
    using I = BattlePassScrollItem;
    RecycledListItem::Describe(table);
    table.Member("FreeItem", &I::_freeItem).Required();
    table.Member("PaidItem", &I::_paidItem).Required();
    table.Member("ProgressSlider", &I::_progressSlider).Required();
    table.Member("LevelLabel", &I::_levelLabel).Required();
    table.Member("NotOpenedObjects", &I::_notOpenedObjects);
    table.Member("OpenedObjects", &I::_openedObjects);
}

void BattlePassScrollItem::Initialize(int stageIndex, const BattlePassStage& stage, Callback itemClicked,
                                      Callback infoClicked)
{
    _index = stageIndex;
    _levelLabel->Text = std::to_string(stageIndex + 1);
    // The row may have served another stage before. Old subscriptions would tell of a tap a second
    // time, with the earlier index.
    _clicks.Clear();
    for (bool isPaid : {false, true}) {
        auto& product = Product(isPaid);
        product.Initialize(stage.Product(isPaid), BattlePassProductItemState::Unavailable);
        // Captures by value, so the handlers stay valid after Initialize and keep the stage they
        // were made for.
        _clicks += product.OnItemClicked().Subscribe([=] { itemClicked(isPaid, stageIndex); });
        _clicks += product.OnInfoClicked().Subscribe([=] { infoClicked(isPaid, stageIndex); });
    }
    SetItemState(BattlePassItemState::NotOpened);
}

void BattlePassScrollItem::SetItemState(BattlePassItemState state)
{
    for (auto& object : _notOpenedObjects)
        object->SetActive(state == BattlePassItemState::NotOpened);
    for (auto& object : _openedObjects)
        object->SetActive(state == BattlePassItemState::Opened);
}

} // namespace Corvanne::Core
