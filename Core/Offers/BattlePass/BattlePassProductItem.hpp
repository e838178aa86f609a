#pragma once

#include "Core/Offers/BattlePass/BattlePassInfo.hpp"
#include "Core/Offers/BattlePass/BattlePassItemState.hpp"
#include "Core/Offers/BattlePass/BattlePassRewardItem.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

class CommonConfig;

// The reward on one track of a stage, which is also the button that takes it.
class BattlePassProductItem final : public Component {
public:
    void Initialize(const BattlePassStageReward& product, BattlePassProductItemState state);
    BattlePassProductItemState State() const { return _state; }
    void SetState(BattlePassProductItemState state, bool withAnimation);
    // The lock springs open. The state that follows is set by the caller.
    Task<> RemoveLock(std::stop_token token);

    const Subject<>& OnItemClicked() const { return _collectButton->Clicked(); }
    const Subject<>& OnInfoClicked() const { return _infoButton->Clicked(); }
    // The place at which bubbles and hands point.
    Node& GetRectTransform() const { return *_itemRectTransform; }

    static void Describe(MemberTable& table);

private:
    Handle<Node> _itemRectTransform;
    Handle<Button> _infoButton, _collectButton;
    Handle<BattlePassRewardItem> _item;
    std::string _severalItemsIcon; // stands for several things together
    Handle<Node> _lockObj, _claimedObj, _collectObject;
    BattlePassProductItemState _state = BattlePassProductItemState::Unavailable;
    Need<CommonConfig> _commonConfig{this};
};

} // namespace Corvanne::Core
