/*
 * Feeds a recycling list with a pass: row 0 holds the premium button, and row n stands for stage n
 * - 1. When the list asks for a row, it is set up from the values the player last viewed, and the
 * state of both rewards is worked out. Taps return through the row's callbacks and go out on two
 * subjects. The pass is not owned, so it must outlive the view.
 */
#include "Core/Offers/BattlePass/BattlePassScrollView.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Offers/BattlePass/BattlePassScrollInfoItem.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassScrollView);

void BattlePassScrollView::Describe(MemberTable& table)
{
    table.Member("Scroller", &BattlePassScrollView::_scroller).Required();
    table.Member("ScrollInfoItemTemplate", &BattlePassScrollView::_scrollInfoItemTemplate);
    table.Member("ScrollItemTemplate", &BattlePassScrollView::_scrollItemTemplate);
    table.Member("FakePurchaseButton", &BattlePassScrollView::_fakePurchaseButton).Required();
}

void BattlePassScrollView::Initialize(bool isCurrentlyPremiumActive, const BattlePassInfo& pass)
{
    _isCurrentlyPremiumActive = isCurrentlyPremiumActive;
    _pass = &pass;
    UntilDestroyed() +=
        _scroller->Scrolled().Subscribe([this](Vector2) { _scrollChanged.Publish(_scroller->Velocity()); });
    // Comes last, as the list may ask for rows from here on, and they need _pass and the premium
    // flag.
    _scroller->SetSource(this);
}

void BattlePassScrollView::Destroyed()
{
    // The list must let go of this source before it is gone; the test covers a list that is gone
    // already.
    if (_scroller)
        _scroller->SetSource(nullptr);
}

// ---- Rows. The first one isn't a stage.

int BattlePassScrollView::GetNumberOfCells() const { return static_cast<int>(_pass->Stages.size()) + 1; }

float BattlePassScrollView::GetCellViewSize(int index) const
{
    return index == 0 ? _scrollInfoItemTemplate.Height() : _scrollItemTemplate.Height();
}

IRecycledCellView* BattlePassScrollView::GetCellView(RecyclingList& list, int index)
{
    if (index == 0) {
        auto& row = list.GetRow<BattlePassScrollInfoItem>(_scrollInfoItemTemplate);
        row.Setup(*_fakePurchaseButton);
        return &row;
    }
    int stageIndex = index - 1, reached = _pass->UserInfo.LastViewedInternalPassLevel;
    auto& stage = _pass->Stages[stageIndex];
    auto& row = list.GetRow<BattlePassScrollItem>(_scrollItemTemplate);
    row.Initialize(
        stageIndex, stage, [this](bool isPaid, int level) { Tell(_itemClicked, isPaid, level); },
        [this](bool isPaid, int level) { Tell(_infoClicked, isPaid, level); });
    // With 2 stages reached and 30 of 120 gathered, stages 0 and 1 show 1, stage 2 shows 0.25 and
    // later ones 0. A cost of 0 also shows 0, which avoids the division.
    if (stageIndex < reached)
        row.SetProgress(1);
    else if (stageIndex == reached && stage.AmountToUnlock != 0)
        row.SetProgress(static_cast<float>(_pass->UserInfo.LastViewedInternalProgressCount) /
                        static_cast<float>(stage.AmountToUnlock));
    else
        row.SetProgress(0);
    row.SetItemState(stageIndex < reached ? BattlePassItemState::Opened : BattlePassItemState::NotOpened);
    row.Product(false).SetState(FreeState(stageIndex), false);
    row.Product(true).SetState(PaidState(stageIndex), false);
    return &row;
}

BattlePassProductItemState BattlePassScrollView::FreeState(int stageIndex) const
{
    using enum BattlePassProductItemState;
    auto& user = _pass->UserInfo;
    if (stageIndex >= user.LastViewedInternalPassLevel)
        return Unavailable;
    return user.IsCollected(false, stageIndex) ? Claimed : Available;
}

BattlePassProductItemState BattlePassScrollView::PaidState(int stageIndex) const
{
    using enum BattlePassProductItemState;
    auto& user = _pass->UserInfo;
    bool isReached = stageIndex < user.LastViewedInternalPassLevel;
    // What premium has opened stays open without it.
    bool isUnlocked = stageIndex < user.LastViewedInternalStageWithActivePremium ||
                      (_isCurrentlyPremiumActive ? user.LastViewedInternalPremiumState
                                                 : stageIndex < user.LastOpenedStageWithActivePremium);
    // With 5 stages viewed, 3 of them opened with premium and no premium now, stages 0 to 2 are
    // open, 3 and 4 are LockedAvailable, and those from 5 on are Locked. While premium runs, the
    // locks stay until the player has viewed it.
    if (!isUnlocked)
        return isReached ? LockedAvailable : Locked;
    if (!isReached)
        return Unavailable;
    return user.IsCollected(true, stageIndex) ? Claimed : Available;
}

void BattlePassScrollView::Tell(Subject<const Click&>& click, bool isPaid, int stageIndex)
{
    _audioService->TryPlay(SoundId(CommonSounds::DefaultClick).ToString());
    click.Publish({isPaid, stageIndex});
}

// ---- Movement

BattlePassScrollItem* BattlePassScrollView::GetItem(int stageIndex) const
{
    return _scroller->RowAt<BattlePassScrollItem>(stageIndex + 1);
}

Task<> BattlePassScrollView::ScrollTo(int stageIndex, float seconds, std::stop_token token)
{
    // The stage's index serves as a row index here, one less than the stage's own row, so the row
    // before it comes to the top.
    _scroller->JumpTo(stageIndex, seconds);
    // The token ends this wait alone, as JumpTo doesn't get it.
    co_await Delay(seconds, token);
}

} // namespace Corvanne::Core
