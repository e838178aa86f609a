/*
 * Draws the chest's points as a counter and a bar, and moves them from the value shown last to the
 * present one. SetActive draws the stored last value. Begin subscribes to the points, and a change
 * of them runs ShowPoints, which tweens through SetValue and ends in FinishShowing. That step
 * writes ProgressChestLastPoints, which the processor's claim waits for.
 */
#include "Core/Offers/Bonuses/ProgressChestController.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Offers/Bonuses/ProgressChestProcessor.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Core {

SCENE_COMPONENT(ProgressChestController);

void ProgressChestController::Describe(MemberTable& table)
{
    table.Member("Counter", &ProgressChestController::_counter).Required();
    table.Member("Button", &ProgressChestController::_button).Required();
    table.Member("FillAnimationDuration", &ProgressChestController::_fillAnimationDuration);
    table.Member("Progress", &ProgressChestController::_progress);
    table.Member("ChestAnimator", &ProgressChestController::_chestAnimator);
}

void ProgressChestController::Construct()
{
    UntilDestroyed() += _button->Clicked().Subscribe([this] {
        // A chest that isn't full only makes the counter bounce; ClaimIfPossible then returns at
        // once by the same check.
        if (!_processor->IsAvailable())
            _bounce.Play(*this, *_counter);
        Detach(_processor->ClaimIfPossible());
    });
}

void ProgressChestController::SetActive(bool isWanted)
{
    auto model = _processor->GetCurrentModel();
    GetNode().SetActive(isWanted && model);
    // Points kept from a bigger chest are cut: 12 kept with a capacity of 10 draws 10 of 10.
    if (model)
        SetValue(
            std::min(static_cast<float>(_commonProfile->ProgressChestLastPoints), static_cast<float>(model->Capacity)),
            model->Capacity);
}

void ProgressChestController::Begin()
{
    UntilDestroyed() += _commonProfile->ProgressChestPoints.Subscribe([this](int) { ShowPoints(); });
}

void ProgressChestController::ShowPoints()
{
    auto model = _processor->GetCurrentModel();
    if (!model)
        return;
    // Two runs at once would both write the counter and the bar.
    _tweener.Kill();
    int points = _processor->Points(), last = _commonProfile->ProgressChestLastPoints, capacity = model->Capacity;
    // An emptied chest drops to zero at once instead of running backwards.
    if (last == points || points == 0) {
        SetValue(static_cast<float>(points), capacity);
        return FinishShowing(points);
    }
    _tweener =
        Tweens::Value(last, points, _fillAnimationDuration, [=, this](float value) { SetValue(value, capacity); })
            .Ease(Ease::ExpoInOut)
            .Owner(*this)
            .OnComplete([=, this] { FinishShowing(points); });
}

void ProgressChestController::FinishShowing(int points)
{
    if (_chestAnimator)
        _chestAnimator->SetTrigger(_processor->IsAvailable() ? "Activate" : "Deactivate");
    _commonProfile->ProgressChestLastPoints = points;
}

void ProgressChestController::SetValue(float value, int capacity)
{
    // Rounded up while the bar runs: at 3.2 of 10 the counter says 4, and the bar stands at 0.32.
    _counter->Text = fmt::format("{}/{}", std::ceil(value), capacity);
    if (_progress)
        _progress->Show(value / static_cast<float>(capacity));
}

} // namespace Corvanne::Core
