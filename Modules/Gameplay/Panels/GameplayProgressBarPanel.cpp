/*
 * Draws progress as a bar uncovered by a mask, with separators between segments and a text
 * counter. Init sets the segments and modes and has to come before DoProgress. Each step of the
 * tween goes through ShowProgress, which stores the value and widens the mask. The counter is
 * written either once with the target or at each step, depending on the update mode.
 */
#include "Modules/Gameplay/Panels/GameplayProgressBarPanel.hpp"

#include "Engine/Scene/Templates.hpp"

#include <cmath>

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayProgressBarPanel);

void GameplayProgressBarPanel::Describe(MemberTable& table)
{
    using P = GameplayProgressBarPanel;
    Panel::Describe(table);
    table.Member("Background", &P::_background).Required();
    table.Member("Mask", &P::_mask).Required();
    table.Member("Bar", &P::_bar).Required();
    table.Member("Separator", &P::_separator);
    table.Member("Counter", &P::_counter).Required();
}

void GameplayProgressBarPanel::Init(int segments, ProgressBarCounterViewMode viewMode,
                                    ProgressBarCounterUpdateMode updateMode)
{
    _segments = segments;
    _counterViewMode = viewMode;
    _counterUpdateMode = updateMode;
    ShowCounter(_progress);
    // The bar keeps the full width of the background; the mask alone decides how much of it is
    // seen.
    _bar->Rect().Size.x = Width();
    _mask->Rect().Size.x = 0;
    PlaceSeparators();
}

void GameplayProgressBarPanel::PlaceSeparators()
{
    // The list is emptied before the old nodes are destroyed, so a repeated Init does not pile up
    // separators. Nodes that have gone already are skipped.
    for (auto& separator : std::exchange(_separators, {}))
        if (separator)
            separator->Destroy();
    // Only inner borders get a separator: 4 segments on a width of 200 give 50, 100 and 150, and a
    // single segment gives none.
    for (int i = 1; i < _segments; ++i) {
        auto& separator = Templates::Spawn(_separator, _background);
        separator.Rect().Position.x = Width() * static_cast<float>(i) / static_cast<float>(_segments);
        _separators.emplace_back(separator);
    }
}

Tween GameplayProgressBarPanel::DoProgress(float value, float duration)
{
    if (_counterUpdateMode == ProgressBarCounterUpdateMode::Immediately)
        ShowCounter(value);
    // Starts from the stored progress, so a new call goes on from where the bar stands.
    return Tweens::Value(_progress, value, duration, [this](float progress) { ShowProgress(progress); }).Owner(*this);
}

void GameplayProgressBarPanel::ShowProgress(float progress)
{
    _progress = progress;
    _mask->Rect().Size.x = progress * Width();
    if (_counterUpdateMode == ProgressBarCounterUpdateMode::Animation)
        ShowCounter(progress);
}

void GameplayProgressBarPanel::ShowCounter(float progress)
{
    auto round = [](float value) { return static_cast<int>(std::nearbyint(value)); }; // halves to the even neighbour
    _counter->GetNode().SetActive(_counterViewMode != ProgressBarCounterViewMode::None);
    // For 4 segments, 0.5 reads "50%" or "2/4". A progress of 0.625 is 2.5 segments and still
    // reads "2/4". The mode None also writes the text, but its node is inactive.
    if (_counterViewMode == ProgressBarCounterViewMode::Percents)
        _counter->Text = fmt::format("{}%", round(progress * 100));
    else
        _counter->Text = fmt::format("{}/{}", round(progress * static_cast<float>(_segments)), _segments);
}

} // namespace Corvanne::Pimbrel
