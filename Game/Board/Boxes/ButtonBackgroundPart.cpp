/*
 * Joins the plate button to the box it stands on: board, cancellation, plate counter and entrance
 * animation all come from Initialize. That call has to be first, since without a board the button
 * counts as locked and ignores presses.
 */
#include "Game/Board/Boxes/ButtonBackgroundPart.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Game/Board/Boxes/AdditionalBoxCounter.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ButtonBackgroundPart);

void ButtonBackgroundPart::Describe(MemberTable& table)
{
    // The base registers its scaling members here; without this call they would not be in the
    // table.
    PlateButton::Describe(table);
    table.Member("Animator", &ButtonBackgroundPart::_animator).Required();
    table.Member("BoosterPoint", &ButtonBackgroundPart::_boosterPoint).Required();
    table.Member("Counter", &ButtonBackgroundPart::_counter).Required();
}

void ButtonBackgroundPart::Initialize(IBoxObject& box)
{
    SetBoard(&box.BoardSettings());
    _cancellationToken = box.CancellationToken();
    _counter->Initialize(box.Plates());
    _animator->SetTrigger("Show");
}

Task<> ButtonBackgroundPart::ShowChange()
{
    _animator->SetTrigger("Change");
    // The wait lasts as long as the clip, which is found by name, so a renamed clip must be
    // renamed here too.
    co_await TryDelay(_animator->ClipLength("button_change_anim"), _cancellationToken);
}

void ButtonBackgroundPart::OnPointerDown(PointerEvent& event)
{
    // The base shrinks without asking about the lock, so a locked button is held still here.
    if (!IsLocked())
        PlateButton::OnPointerDown(event);
}

} // namespace Corvanne::Pimbrel
