#pragma once

#include "Core/Base/Audio/AudioInvoker.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeMonthModel.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Core {

// The looks of a day, of which one is shown.
struct DayStage {
    using States = DailyChallengeDayModel::States;
    Handle<Node> NotPassed, Selected, Passed, Future;

    void SetDayStage(States state) const;
    static void Describe(MemberTable& table);
};

// One cell of the calendar. Days that can be played are toggles, of which one is on.
class DailyChallengeDayController final : public Component {
    using States = DailyChallengeDayModel::States;

public:
    void Invalidate(const DailyChallengeDayModel& day);
    const Subject<>& OnClick() const { return _onClick; }
    Toggle& Button() const { return *_button; }

    void Created() override;
    static void Describe(MemberTable& table);

private:
    void OnToggled(bool isOn);

    Handle<Toggle> _button;
    std::vector<Handle<Label>> _text; // all of them show the number
    DayStage _stages;
    Handle<AudioInvoker> _audioInvoker;
    Subject<> _onClick;
};

} // namespace Corvanne::Core
