#pragma once

#include "Core/Offers/BattlePass/BattlePassProductItem.hpp"
#include "Core/Panels/Components/ProgressBar.hpp"
#include "Core/Panels/RecycledContainers/RecyclingList.hpp"

namespace Corvanne::Core {

// One stage in the list of a pass: its number, the way to it, and a reward on either side.
class BattlePassScrollItem final : public RecycledListItem {
public:
    // Told of taps: whether it was the paid reward, and the stage's index.
    using Callback = std::function<void(bool isPaid, int stageIndex)>;

    void Initialize(int stageIndex, const BattlePassStage& stage, Callback itemClicked, Callback infoClicked);
    int Index() const { return _index; }
    BattlePassProductItem& Product(bool isPaid) const { return isPaid ? *_paidItem : *_freeItem; }
    void SetProgress(float share) { _progressSlider->Show(share); } // from 0 to 1
    void SetItemState(BattlePassItemState state);

    void PrepareToReuse() override { _clicks.Clear(); }
    void Destroyed() override { _clicks.Clear(); }
    static void Describe(MemberTable& table);

private:
    Handle<BattlePassProductItem> _freeItem, _paidItem;
    Handle<ProgressBar> _progressSlider;
    Handle<Label> _levelLabel;
    std::vector<Handle<Node>> _notOpenedObjects, _openedObjects;
    int _index = -1;
    Disposables _clicks;
};

} // namespace Corvanne::Core
