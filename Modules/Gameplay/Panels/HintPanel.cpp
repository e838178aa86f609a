/*
 * Grows and shrinks two text bubbles with tweens that run on unscaled time. ShowBubble stores the
 * bubble it picks in _currentDescriptionBubble, and Scale and HideBubble work on that one alone.
 * The tweens and waits take their token from _cancellation, so one stop ends whatever is still
 * running.
 */
#include "Modules/Gameplay/Panels/HintPanel.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(HintPanel);

namespace {

constexpr float HiddenSize = 0.8f, Seconds = 0.5f;

} // namespace

void HintPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("TopDescriptionBubble", &HintPanel::_topDescriptionBubble).Required();
    table.Member("TopDescriptionText", &HintPanel::_topDescriptionText).Required();
    table.Member("BottomDescriptionBubble", &HintPanel::_bottomDescriptionBubble).Required();
    table.Member("BottomDescriptionText", &HintPanel::_bottomDescriptionText).Required();
}

void HintPanel::Initialize()
{
    Panel::Initialize();
    Clear();
}

void HintPanel::DeInitialize()
{
    _cancellation.request_stop();
    Panel::DeInitialize();
}

void HintPanel::Clear()
{
    _cancellation.request_stop();
    // A stopped source stays stopped. Without a fresh one, each later tween and wait would get a
    // token that is already cancelled.
    _cancellation = {};
}

Tween HintPanel::Scale(float size, Ease ease) const
{
    return Tweens::ScaleTo(*_currentDescriptionBubble, {size, size}, Seconds)
        .Ease(ease)
        .Unscaled()
        .Until(_cancellation.get_token());
}

Task<> HintPanel::ShowBubble(std::string text, bool bottom)
{
    _currentDescriptionBubble = bottom ? _bottomDescriptionBubble : _topDescriptionBubble;
    (bottom ? _bottomDescriptionText : _topDescriptionText)->Text = std::move(text);
    // Set before the node becomes active, so the bubble appears at 0.8 of its size and grows to 1
    // from there.
    _currentDescriptionBubble->SetLocalScale({HiddenSize, HiddenSize});
    _currentDescriptionBubble->SetActive(true);
    co_await Scale(1, Ease::BackOut);
}

Task<> HintPanel::ShowBubbleWithLocalization(std::string key, bool bottom)
{
    return ShowBubble(_localizer->Translate(key), bottom);
}

Task<> HintPanel::HideBubble()
{
    if (!_currentDescriptionBubble)
        co_return;
    // The lambda keeps its own handle, because ShowBubble may point the field at the other bubble
    // while this one shrinks.
    co_await Scale(HiddenSize, Ease::BackIn).OnComplete([bubble = _currentDescriptionBubble] {
        bubble->SetActive(false);
    });
}

Task<> HintPanel::HideBubbleIn(float seconds)
{
    if (!co_await TryDelay(seconds, _cancellation.get_token(), DelayKind::Unscaled))
        co_return;
    co_await HideBubble();
    // The panel may have begun to hide during the delay or the shrinking, and is then left alone.
    if (Core::IsShownOrShowing(State()))
        co_await HideAsync();
}

Task<> HintPanel::WaitWhile(std::function<bool()> condition)
{
    return Corvanne::WaitWhile(std::move(condition), _cancellation.get_token());
}

} // namespace Corvanne::Pimbrel
