/*
 * Works out the highlight's place from the parent's width, the spacing and the number of
 * selectors, not from the button's own position. MoveTo remembers the button and either jumps or
 * starts a tween. Follow repeats the jump while no tween runs, so a new width is picked up without
 * breaking off an animation.
 */
#include "Core/App/TabBar/TabBarIndicator.hpp"

#include "Engine/Widgets/LineLayout.hpp"

namespace Corvanne::Core {

TabBarIndicator::TabBarIndicator(Node& buttonsParent, Node& highlight, std::vector<Handle<TabBarSelector>> selectors,
                                 TabBarSelector& selected, float selectedShare, float moveDuration, bool isAutosize,
                                 float autosizeOffset)
    : _buttonsParent(buttonsParent),
      _highlight(highlight),
      _selectors(std::move(selectors)),
      _autosizeOffset(isAutosize ? std::optional(autosizeOffset) : std::nullopt),
      _selectedShare(selectedShare),
      _moveDuration(moveDuration)
{
    MoveTo(selected, false);
}

void TabBarIndicator::Follow()
{
    if (_selected && !_tween.IsRunning())
        MoveTo(*_selected, false);
}

void TabBarIndicator::MoveTo(TabBarSelector& selector, bool isAnimated)
{
    _tween.Kill();
    if (!_highlight)
        return;
    _selected = selector;
    auto span = SpanOf(selector);
    if (_autosizeOffset)
        _highlight->Rect().Size.x = span.Width + *_autosizeOffset;
    Vector2 place{span.Center, _highlight->Rect().Position.y};
    if (isAnimated)
        _tween = Tweens::MoveRectTo(*_highlight, place, _moveDuration).Ease(Ease::Linear);
    else
        _highlight->Rect().Position = place;
}

TabBarIndicator::Span TabBarIndicator::SpanOf(const TabBarSelector& selector) const
{
    auto count = static_cast<float>(_selectors.size());
    auto index =
        static_cast<float>(std::ranges::find(_selectors, &selector, &Handle<TabBarSelector>::Get) - _selectors.begin());
    auto layout = _buttonsParent->Get<HorizontalLayout>();
    auto spacing = layout ? layout->Spacing : 0;
    auto room = _buttonsParent->LocalRect().width;
    // The selected button counts as _selectedShare ordinary ones. With a room of 500, three
    // buttons, spacing 10 and a share of 2, single is 480 / 4 = 120 and width 240. Index 1 then
    // gives 130 + 120 - 250 = 0, the middle of the parent.
    auto single = (room - spacing * (count - 1)) / (count - 1 + _selectedShare);
    auto width = single * _selectedShare;
    return {index * (single + spacing) + width / 2 - room / 2, width};
}

} // namespace Corvanne::Core
