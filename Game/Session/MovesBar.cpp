/*
 * Shows the counter of moves left as a number and as a translated subtitle, both rewritten from
 * the same value.
 */
#include "Game/Session/MovesBar.hpp"

#include "Game/Session/MovesController.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(MovesBar);

void MovesBar::Describe(MemberTable& table)
{
    table.Member("LocalizationKey", &MovesBar::_localizationKey);
    table.Member("Counter", &MovesBar::_counter).Required();
    table.Member("MovesSubtitle", &MovesBar::_movesSubtitle).Required();
}

void MovesBar::Initialize()
{
    // Initialize can run again, and the counter differs by mode, so the old one is let go first.
    _subscription.Dispose();
    _subscription = _moves->Moves().Subscribe([bar = Handle<MovesBar>(this)](int value) {
        if (bar)
            bar->SetMovesText(value);
    });
}

void MovesBar::SetMovesText(int value)
{
    _movesSubtitle->Text = _localizer->Translate(_localizationKey, {value});
    _counter->Text = std::to_string(value);
}

} // namespace Corvanne::Pimbrel
