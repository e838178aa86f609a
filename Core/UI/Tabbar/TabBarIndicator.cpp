/*
 * Puts a highlight on the selected button of a tab bar. The target is computed from the parent's
 * width, the spacing and the selected button's share, not read from the buttons themselves.
 */
#include "Core/UI/Tabbar/TabBarIndicator.hpp"

#include "Engine/Widgets/LineLayout.hpp"

namespace Corvanne::Core {

TabBarIndicator::TabBarIndicator(Node& buttonsParent, Node& highlight, std::vector<Handle<TabBarSelector>> selectors,
                                 const TabBarSelector& selected, float selectedShare, float moveDuration,
                                 bool isAutosize, float autosizeOffset)
    : _buttonsParent(buttonsParent),
      _highlight(highlight),
      _selectors(std::move(selectors)),
      _selectedShare(selectedShare),
      _moveDuration(moveDuration)
{
    if (isAutosize)
        highlight.Rect().Size.x = SpanOf(selected).Width + autosizeOffset;
    MoveTo(selected, false);
}

void TabBarIndicator::MoveTo(const TabBarSelector& selector, bool isAnimated)
{
    // A tween still under way would go on pulling the highlight to its old target.
    _tween.Kill();
    if (!_highlight)
        return;
    Vector2 place{SpanOf(selector).Center, _highlight->Rect().Position.y};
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
    // The room holds count - 1 plain buttons, a selected one and the gaps. With room 530, 4
    // buttons, spacing 10 and share 2, single is 500 / 5 = 100 and width 200.
    auto single = (room - spacing * (count - 1)) / (count - 1 + _selectedShare);
    auto width = single * _selectedShare;
    // Measured from the middle of the room: index 1 in that example gives 110 + 100 - 265 = -55.
    return {index * (single + spacing) + width / 2 - room / 2, width};
}

} // namespace Corvanne::Core
