/*
 * Shows the current stage as a number, with a text and a bar for the currency gathered towards the
 * next. FillStage runs the bar up within a stage, and CompleteStage then renews the number and
 * starts the bar again. Both draw through ShowCurrency, which also covers the case where no stage
 * is left.
 */
#include "Core/Offers/BattlePass/BattlePassProgressUpdaterLevelCounter.hpp"

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Motion/Tween.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassProgressUpdaterLevelCounter);

void BattlePassProgressUpdaterLevelCounter::Describe(MemberTable& table)
{
    using U = BattlePassProgressUpdaterLevelCounter;
    table.Member("Duration", &U::_duration);
    table.Member("PunchDuration", &U::_punchDuration);
    table.Member("MaxLocalizationKey", &U::_maxLocalizationKey);
    table.Member("ProgressCounterLabel", &U::_progressCounterLabel).Required();
    table.Member("LevelCounterLabel", &U::_levelCounterLabel).Required();
    table.Member("LevelCounter", &U::_levelCounter).Required();
    table.Member("ProgressSlider", &U::_progressSlider).Required();
}

void BattlePassProgressUpdaterLevelCounter::Initialize(const BattlePassUserInfo& userInfo,
                                                       const std::vector<int>& stageCosts)
{
    // Must come first, as the two calls below read the level, the currency and the stage costs.
    BattlePassStageCounter::Initialize(userInfo, stageCosts);
    ShowLevel();
    ShowCurrency(_currentCurrency);
}

void BattlePassProgressUpdaterLevelCounter::ShowLevel()
{
    // Levels count from 0 but are shown from 1, capped at the last stage: of 10 stages, level 8
    // shows 9, and levels 9 and 10 both show 10.
    _levelCounterLabel->Text = std::to_string(std::min(StageCount(), _currentLevel + 1));
}

void BattlePassProgressUpdaterLevelCounter::ShowCurrency(int value)
{
    // Past the last stage there is no cost to look up, so this check also keeps the index below in
    // range.
    if (_currentLevel >= StageCount()) {
        _progressCounterLabel->Text = _localizer->Translate(_maxLocalizationKey);
        return _progressSlider->Show(1);
    }
    int cost = _valuesToLevelUp[_currentLevel];
    _progressCounterLabel->Text = cost > 0 ? fmt::format("{}/{}", value, cost) : "";
    // 30 of 120 fills a quarter. A cost of 0 is divided as 1 and shows no text.
    _progressSlider->Show(static_cast<float>(value) / static_cast<float>(std::max(1, cost)));
}

Task<> BattlePassProgressUpdaterLevelCounter::FillStage(int stage, int newCurrency, std::stop_token token)
{
    auto cost = static_cast<float>(std::max(1, _valuesToLevelUp[stage]));
    co_await Tweens::Value(_currentCurrency, static_cast<float>(newCurrency), _duration,
                           [=, this](float value) {
                               // The text needs whole numbers, the bar doesn't. At 7.6 of 10 this
                               // writes "7/10" and sets the bar to 0.7, which the next line
                               // corrects to 0.76, so the order matters.
                               ShowCurrency(static_cast<int>(value));
                               _progressSlider->Show(value / cost); // it doesn't jump
                           })
        .Owner(*this)
        .Until(token);
}

Task<> BattlePassProgressUpdaterLevelCounter::CompleteStage(int, std::stop_token token)
{
    // Reads _currentLevel and not the stage passed in, so the level must have moved on before this
    // call for a new number to appear.
    ShowLevel();
    // Empties the bar for the next stage, or fills it and shows the maximum text if that was the
    // last.
    ShowCurrency(0);
    co_await Tweens::PunchScale(*_levelCounter, {1, 1}, _punchDuration, 5, 0.1f).Until(token);
}

} // namespace Corvanne::Core
