#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"

#include <vector>

namespace Corvanne::Core {

// Counts down in an offer's screen. The screen brings the forms of the text itself, as further labels: "{0}m {1}s".
class TimerPanel final : public Component {
public:
    // Custom is the one that is seen; Label stands there when nothing is counted.
    enum class TimerTextType { Custom, Label, MinSec, HourMin, DayHour };
    struct TimerText {
        TimerPanel::TimerTextType TimerTextType = TimerTextType::Custom;
        Handle<Label> TextField;
        Handle<Node> TextSceneObject;
        static void Describe(MemberTable& table);
    };

    void SetText(Utilities::TimeSpan time, TimeFormatType type = TimeFormatType::Short);
    void SetLabel();

    void Created() override;
    static void Describe(MemberTable& table);

private:
    const TimerText& GetText(TimerTextType type) const;
    void Show(std::string text);

    std::vector<TimerText> _texts;
    Need<ILocalizer> _localizer{this};
};

constexpr auto EnumTable(TimerPanel::TimerTextType) { return Utilities::OwnNames<TimerPanel::TimerTextType>(); }

} // namespace Corvanne::Core
