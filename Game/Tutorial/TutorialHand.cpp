/*
 * Moves a hand between two places, or lets it click at one, until it is hidden. A stop source
 * stands for the current showing: its token ends the loop of a drag, and Update reads it to decide
 * whether the picture is seen.
 */
#include "Game/Tutorial/TutorialHand.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Game/Services/ScreenWatch.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TutorialHand);

void TutorialHand::Describe(MemberTable& table)
{
    table.Member("Picture", &TutorialHand::_picture).Required();
    table.Member("Animator", &TutorialHand::_animator).Required();
    table.Member("HandSpeed", &TutorialHand::_handSpeed);
}

void TutorialHand::Update()
{
    // Before the first showing the source has no state, so the hand starts out hidden.
    bool isShown = _showing.stop_possible() && !_showing.stop_requested();
    _picture->SetActive(isShown && _screen &&
                        _screen->IsFree(OnScreen::Popups | OnScreen::Refills | OnScreen::Campaigns));
}

void TutorialHand::Drag(Vector3 from, Vector3 to)
{
    Hide();
    // A stop can't be taken back, so each showing needs a new source. The old loop keeps its own
    // stopped token.
    _showing = {};
    GetNode().SetWorldPosition(from);
    Detach(RepeatDrag(from, to, _showing.get_token()));
}

void TutorialHand::Click(Vector3 place)
{
    Hide();
    _showing = {};
    GetNode().SetWorldPosition(place);
    _animator->Play("Click2");
}

Task<> TutorialHand::RepeatDrag(Vector3 from, Vector3 to, std::stop_token token)
{
    for (;;) {
        // The way back takes half the time: 3 units at speed 1 last 3 seconds there and 1.5 back.
        co_await MoveTo(from, _handSpeed * 2, token);
        co_await Play("Press", token);
        co_await MoveTo(to, _handSpeed, token);
        co_await Play("Unpress", token);
    }
}

Task<> TutorialHand::MoveTo(Vector3 place, float speed, std::stop_token token)
{
    auto way = place.Flat() - GetNode().WorldPosition().Flat();
    co_await Tweens::MoveTo(GetNode(), place, std::hypot(way.x, way.y) / speed).Wait(token, OnCancel::KillAndThrow);
    // The node may have gone during the tween, and the loop would go on to use it.
    if (!IsAlive())
        throw OperationCancelled();
}

Task<> TutorialHand::Play(const char* clip, std::stop_token token)
{
    _animator->Play(clip);
    co_await Delay(_animator->ClipLength(clip), token);
}

} // namespace Corvanne::Pimbrel
