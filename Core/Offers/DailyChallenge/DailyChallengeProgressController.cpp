/*
 * Draws the progress of the selected month and its chests, and fills the bar for days not shown
 * yet. Changes of the selected month or the total of passed days start UpdateProgressAsync, which
 * first shows the old state and then runs a tween to the new one. OnFilled records the days as
 * shown, and that record is what the processor waits for before it gives a chest. A received chest
 * changes only pictures and animation.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeProgressController.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DailyChallengeProgressController);
SCENE_COMPONENT(DailyChallengeProgressGiftController);

void DailyChallengeProgressGiftController::Describe(MemberTable& table)
{
    using C = DailyChallengeProgressGiftController;
    table.Member("Text", &C::Text).Required();
    table.Member("Image", &C::Image).Required();
    table.Member("Animator", &C::Animator);
    table.Member("SpriteOpened", &C::SpriteOpened);
    table.Member("SpriteClosed", &C::SpriteClosed);
}

void DailyChallengeProgressGiftController::Created()
{
    // Must happen before UpdateChestSprites first replaces the picture, or the original would be
    // lost.
    if (!SpriteClosed)
        SpriteClosed = Image->Sprite;
}

void DailyChallengeProgressController::Describe(MemberTable& table)
{
    using C = DailyChallengeProgressController;
    table.Member("ChestGradeKey", &C::_chestGradeKey);
    table.Member("FillAnimationDuration", &C::_fillAnimationDuration);
    table.Member("Slider", &C::_slider).Required();
    table.Member("Chests", &C::_chests);
}

void DailyChallengeProgressController::SetAnimationEventFunction(Step waitBeforeAnimate, Step afterCompleteAnimation)
{
    _waitBeforeAnimate = std::move(waitBeforeAnimate);
    _afterCompleteAnimation = std::move(afterCompleteAnimation);
}

void DailyChallengeProgressController::Initialize()
{
    _compositeDisposable.Clear(); // of the show before
    _compositeDisposable += _challengeService->SelectedMonth.SubscribeChanges([this](auto&&...) { UpdateProgress(); });
    _compositeDisposable += _challengeProfile->TotalPassedDays.SubscribeChanges([this](int) { UpdateProgress(); });
    _compositeDisposable += _challengeProfile->ReceivedMonthChest.OnReplaced().Subscribe([this](auto&&...) {
        UpdateChestSprites();
        UpdateChestAnimation();
    });
    UpdateProgress();
}

Task<> DailyChallengeProgressController::UpdateProgressAsync()
{
    auto models = _processor->GetCurrentModels();
    GetNode().SetActive(!models.empty());
    // Leaves before models.back(), which needs at least one chest.
    if (models.empty())
        co_return;
    auto month = DailyChallengeService::Index(_challengeService->SelectedMonth);
    int shown = (*_challengeProfile->LastChestProgress)[month], passed = _challengeService->PassedMonthDays();
    // The models are sorted by capacity, so the last one sets the full length of the bar.
    int top = models.back().Capacity;
    // A tween still running from an earlier update would go on overwriting the value set below.
    _tweener.Kill();
    _isNeedAnimate = shown < passed;
    // Starts from what the player last saw. With 5 days shown, 7 passed and a top of 20, the bar
    // stands at 0.25 and then fills to 0.35.
    SetValue(static_cast<float>(shown), top);
    PlaceChests();
    UpdateChestAnimation();
    UpdateChestSprites();
    UpdateChestText();
    if (_waitBeforeAnimate)
        co_await _waitBeforeAnimate();
    // Both are asked after the wait, during which the component may have gone or another update
    // may have changed the flag.
    if (!_isNeedAnimate || !IsAlive())
        co_return;
    _tweener = Tweens::Value(shown, passed, _fillAnimationDuration, [this, top](float value) { SetValue(value, top); })
                   .Ease(Ease::ExpoInOut)
                   .Owner(*this)
                   .OnComplete([this, month] { OnFilled(month); });
}

void DailyChallengeProgressController::OnFilled(std::size_t month)
{
    // Done again now that the bar is full.
    UpdateChestAnimation();
    (*_challengeProfile->LastChestProgress)[month] = _challengeService->PassedMonthDays();
    _challengeProfile->Save();
    if (_afterCompleteAnimation)
        Detach(_afterCompleteAnimation());
}

void DailyChallengeProgressController::SetValue(float value, int capacity)
{
    // A capacity of 0 would divide by zero; such a bar counts as full.
    _slider->Show(capacity > 0 ? value / static_cast<float>(capacity) : 1);
}

// ---- The chests

void DailyChallengeProgressController::PlaceChests()
{
    auto models = _processor->GetCurrentModels();
    for (std::size_t i = 0; i < _chests.size(); ++i) {
        auto& node = _chests[i]->GetNode();
        // The scene may hold more chests than the month has; the rest are hidden.
        node.SetActive(i < models.size());
        if (i >= models.size())
            continue;
        // Capacities of 7, 14 and 20 stand at 0.35, 0.7 and 1, the same scale that the bar uses.
        float place = static_cast<float>(models[i].Capacity) / static_cast<float>(std::max(1, models.back().Capacity));
        // Equal anchors pin the chest to one point of the width instead of stretching it.
        node.Rect().AnchorMin.x = node.Rect().AnchorMax.x = place;
    }
}

void DailyChallengeProgressController::UpdateChestAnimation()
{
    // The grade is the index of the next chest. After the last one it stays there, and the chest
    // is deactivated because none is available.
    auto grade = static_cast<std::size_t>(_challengeService->SelectedMonthsGarde());
    if (grade < _chests.size() && _chests[grade]->Animator)
        _chests[grade]->Animator->SetTrigger(_processor->IsSelectedAvailable() ? "Activate" : "Deactivate");
}

void DailyChallengeProgressController::UpdateChestSprites()
{
    int received = _challengeService->SelectedMonthReceivedChest();
    for (int i = 0; auto& chest : _chests) {
        // Chests are received in order, so a count of 2 opens the ones at index 0 and 1.
        bool isOpened = i++ < received;
        chest->Image->Sprite = isOpened ? chest->SpriteOpened : chest->SpriteClosed;
        // Called after the picture is set, so an override has the last word.
        OnChestSpritesUpdated(*chest, isOpened);
    }
}

void DailyChallengeProgressController::UpdateChestText()
{
    auto models = _processor->GetCurrentModels();
    // Either list may be the longer one, so the shorter sets the end.
    for (std::size_t i = 0; i < std::min(models.size(), _chests.size()); ++i)
        _chests[i]->Text->Text = _localizer->Translate(_chestGradeKey, {models[i].Capacity});
}

} // namespace Corvanne::Core
