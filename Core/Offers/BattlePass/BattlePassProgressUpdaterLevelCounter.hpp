/*
 * Shows the stage's number and its currency as labels with a bar. Progress arrives through the two
 * protected steps, one for filling a stage and one for completing it, both overridden from the
 * stage counter.
 */
#pragma once

#include "Core/Offers/BattlePass/BattlePassStageCounter.hpp"
#include "Core/Panels/Components/ProgressBar.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

struct ILocalizer;

// The number of the present stage, and how much of its currency is there.
class BattlePassProgressUpdaterLevelCounter final : public BattlePassStageCounter {
public:
    void Initialize(const BattlePassUserInfo& userInfo, const std::vector<int>& stageCosts) override;
    // Buying premium changes neither the number nor the amount, so the task returned is already
    // finished and a caller that awaits it goes straight on.
    Task<> UpdateToPurchasedState(bool state, std::stop_token token) override { return FinishedTask(); }
    static void Describe(MemberTable& table);

protected:
    Task<> FillStage(int stage, int newCurrency, std::stop_token token) override;
    Task<> CompleteStage(int stage, std::stop_token token) override;

private:
    void ShowLevel();
    void ShowCurrency(int value);

    float _duration = 0.4f; // of one stage
    float _punchDuration = 0.15f;
    std::string _maxLocalizationKey = "battle.pass.max";
    Handle<Label> _progressCounterLabel, _levelCounterLabel;
    Handle<Node> _levelCounter;
    Handle<ProgressBar> _progressSlider;
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
