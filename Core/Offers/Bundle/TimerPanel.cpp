/*
 * Shows a countdown in one visible label, with the panel's other labels serving as patterns.
 * Created hides them all, SetText picks a form by the length of the time, and Show writes the
 * result into the Custom entry and switches it on. The scene must bring an entry for each form
 * that is asked for.
 */
#include "Core/Offers/Bundle/TimerPanel.hpp"

#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(TimerPanel);

void TimerPanel::TimerText::Describe(MemberTable& table)
{
    table.Member("TimerTextType", &TimerText::TimerTextType);
    table.Member("TextField", &TimerText::TextField).Required();
    table.Member("TextSceneObject", &TimerText::TextSceneObject).Required();
}

void TimerPanel::Describe(MemberTable& table) { table.Member("Texts", &TimerPanel::_texts); }

void TimerPanel::Created()
{
    for (auto& text : _texts)
        text.TextSceneObject->SetActive(false);
}

void TimerPanel::SetText(Utilities::TimeSpan time, TimeFormatType type)
{
    // The pattern's own label isn't written to, so it keeps its placeholders: 5 and 7 in "{0}m
    // {1}s" give "5m 7s" in Custom, and the next call can fill the pattern again.
    auto fill = [&](TimerTextType form, int larger, int smaller) {
        Show(_localizer->PluralFormat(GetText(form).TextField->Text, {larger, smaller}));
    };
    if (type == TimeFormatType::Short)
        Show(TimerUtils::ToShortFormat(time));
    else if (type == TimeFormatType::LongWithoutZeros)
        GetText(TimerTextType::Custom).TextSceneObject->SetActive(true);
    else if (time.Days() >= 1)
        fill(TimerTextType::DayHour, time.Days(), time.Hours());
    else if (time.Hours() < 1)
        fill(TimerTextType::MinSec, time.Minutes(), time.Seconds());
    else
        fill(TimerTextType::HourMin, time.Hours(), time.Minutes());
}

void TimerPanel::SetLabel() { Show(GetText(TimerTextType::Label).TextField->Text); }

void TimerPanel::Show(std::string text)
{
    auto& shown = GetText(TimerTextType::Custom);
    shown.TextField->Text = std::move(text);
    shown.TextSceneObject->SetActive(true);
}

const TimerPanel::TimerText& TimerPanel::GetText(TimerTextType type) const
{
    // The first entry of a type wins; a missing one throws, as callers use the reference at once.
    auto found = std::ranges::find(_texts, type, &TimerText::TimerTextType);
    if (found == _texts.end())
        throw std::logic_error("[TimerPanel] There is no " + Utilities::EnumName(type));
    return *found;
}

} // namespace Corvanne::Core
