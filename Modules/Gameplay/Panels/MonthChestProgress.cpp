/*
 * Play reads the selected day's month, picks a chest picture, and moves the bar from the day
 * before to the current count of passed days. The tween is kept in _tweener so that Stop can end
 * it. The returned number is known at once and doesn't wait for the animation.
 */
#include "Modules/Gameplay/Panels/MonthChestProgress.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(MonthChestProgress);

constexpr float FillDelay = 0.5f;

void MonthChestProgress::Describe(MemberTable& table)
{
    using P = MonthChestProgress;
    table.Member("FillAnimationDuration", &P::_fillAnimationDuration);
    table.Member("Slider", &P::_slider).Required();
    table.Member("ChestImage", &P::_chestImage).Required();
    table.Member("ChestsSprites", &P::_chestsSprites);
    table.Member("ImageAnimator", &P::_imageAnimator);
}

std::optional<int> MonthChestProgress::Play()
{
    auto model = _processor->GetCurrentModel();
    GetNode().SetActive(model.has_value());
    if (!model)
        return {};
    auto month = _challengeService->MonthOf(_challengeProfile->SelectedDay);
    auto received =
        static_cast<std::size_t>(_challengeProfile->ReceivedMonthChest[Core::DailyChallengeService::Index(month)]);
    // The index stops at the last sprite: with three sprites and five received chests it is 2. An
    // empty list leaves the picture as it is.
    if (!_chestsSprites.empty())
        _chestImage->Sprite = _chestsSprites[std::min(received, _chestsSprites.size() - 1)];

    int capacity = model->Capacity, passed = static_cast<int>(_challengeService->PassedDays(month).Size());
    int value = std::min(passed, capacity);
    // Only a count beyond the capacity skips the animation. A count equal to it still fills the
    // bar and fires "Activate".
    if (passed > capacity) {
        _slider->Show(value, capacity);
        return 0;
    }
    // With 5 of 10 days passed, the bar starts at 4 of 10 and moves to 0.5. With no day passed it
    // starts at zero and the duration is zero too.
    _slider->Show(std::max(value - 1, 0), capacity);
    _tweener = Tweens::Value(_slider->Share(), static_cast<float>(value) / static_cast<float>(std::max(capacity, 1)),
                             value > 0 ? _fillAnimationDuration : 0, [this](float share) { _slider->Show(share); })
                   .Ease(Ease::ExpoInOut)
                   .Delay(FillDelay)
                   .Owner(*this)
                   .OnComplete([this, value, capacity] {
                       _slider->Show(value, capacity);
                       if (_imageAnimator)
                           _imageAnimator->SetTrigger(value == capacity ? "Activate" : "Deactivate");
                   });
    return capacity - value;
}

} // namespace Corvanne::Pimbrel
