/*
 * Shrinks a set of nodes while the button is pressed and passes pointer events on to subscribers
 * unless the board is locked. Created records the resting scales, and all later scaling is
 * relative to them. SetBoard has to be called before enter, exit or click gets through.
 */
#include "Game/Board/Boxes/PlateButton.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Widgets/TapGuard.hpp"
#include "Game/Board/BoardSettings.hpp"

namespace Corvanne::Pimbrel {

void PlateButton::Describe(MemberTable& table)
{
    table.Member("TransformsToScale", &PlateButton::_transformsToScale);
    table.Member("ScalePercent", &PlateButton::_scalePercent);
    table.Member("ScaleTime", &PlateButton::_scaleTime);
}

void PlateButton::Created()
{
    // Kept in the same order as the nodes, because ScaleTo pairs the two lists by index.
    for (auto& node : _transformsToScale)
        _startScales.push_back(node->LocalScale());
}

bool PlateButton::IsLocked() const { return !_board || _board->IsAdditionalBoxLocked(); }

void PlateButton::ScaleTo(float factor)
{
    for (std::size_t i = 0; i < _transformsToScale.size(); ++i)
        if (auto node = _transformsToScale[i].Get()) {
            // Ends an earlier press or release, which would otherwise pull at the same scale.
            Tweens::Kill(*node);
            // A resting scale of 2 goes to 1.9 at a factor of 0.95 and back to 2 at a factor of 1,
            // however often it is pressed. Unscaled time keeps this going while the game's time
            // stands still.
            Tweens::ScaleTo(*node, _startScales[i] * factor, _scaleTime).Target(*node).Unscaled();
        }
}

void PlateButton::OnPointerDown(PointerEvent& event)
{
    if (TapGuard::AllowsPress(GetNode(), event))
        ScaleTo(_scalePercent);
}

// Asks neither lock nor guard, so a lock that comes during a press can't leave the button small.
void PlateButton::OnPointerUp(PointerEvent&) { ScaleTo(1); }

void PlateButton::OnPointerEnter(PointerEvent& event)
{
    if (!IsLocked())
        _entered(event);
}

void PlateButton::OnPointerExit(PointerEvent& event)
{
    if (!IsLocked())
        _exited(event);
}

void PlateButton::OnPointerClick(PointerEvent& event)
{
    if (!IsLocked() && TapGuard::AllowsClick(GetNode(), event))
        _clicked(event);
}

} // namespace Corvanne::Pimbrel
