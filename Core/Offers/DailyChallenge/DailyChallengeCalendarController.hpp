#pragma once

#include "Core/Offers/DailyChallenge/DailyChallengeMonthController.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

class DailyChallengeService;

// The calendar: this month and the one before it, their days, and the button that plays the chosen one.
class DailyChallengeCalendarController final : public Component {
public:
    struct PlayButton {
        Handle<Node> ButtonRoot;
        Handle<Label> ButtonText;
        Handle<Node> AD; // the day costs a video

        static void Describe(MemberTable& table);
    };
    // Their texts are the keys of their names.
    enum class MonthKey {
        January = 1,
        February,
        March,
        April,
        May,
        June,
        July,
        August,
        September,
        October,
        November,
        December
    };
    static std::string Translate(const ILocalizer& localizer, int month);

    void Initialize(); // at every show
    // Shows what the profile says now, and chooses the latest day that is open.
    void Invalidate();
    Button& GetPlayButton() const { return *_button; }

    static void Describe(MemberTable& table);

private:
    void OnMonthSwitched(bool isCurrent);
    void InvalidateMonth(bool isCurrent);
    void OnDayClicked(int day);
    void ApplyLocalization();
    void OnPlayButtonClicked();

    Handle<Toggle> _navigator; // on for this month
    Handle<Label> _monthName;
    Handle<DailyChallengeMonthController> _month;
    Handle<Button> _button;
    PlayButton _buttonActive, _buttonDisabled; // the looks while a day of the month is open, and otherwise
    std::string _buttonKey = "play.button";
    Handle<AudioInvoker> _audioInvoker;
    bool _levelOnClickOpen = false; // a tap on a day starts it at once

    bool _isRewardStartCampaignExist = false;
    DailyChallengeMonthModel _shown;
    Disposables _disposable, _onClickDisposable;
    Need<DailyChallengeService> _challengeService{this};
    Need<DailyChallengeProfile> _challengeProfile{this};
    Need<ILocalizer> _localizer{this};
};

constexpr auto EnumTable(DailyChallengeCalendarController::MonthKey)
{
    using enum DailyChallengeCalendarController::MonthKey;
    return std::to_array<Utilities::EnumEntry<DailyChallengeCalendarController::MonthKey>>(
        {{January, "January", "calendar.january"},
         {February, "February", "calendar.february"},
         {March, "March", "calendar.march"},
         {April, "April", "calendar.april"},
         {May, "May", "calendar.may"},
         {June, "June", "calendar.june"},
         {July, "July", "calendar.july"},
         {August, "August", "calendar.august"},
         {September, "September", "calendar.september"},
         {October, "October", "calendar.october"},
         {November, "November", "calendar.november"},
         {December, "December", "calendar.december"}});
}

} // namespace Corvanne::Core
