/*
 * Moves a row of screens by one number, _scrollPosition, from which Place works out where the
 * visible screens stand and which are hidden. Setup has to come first, to fill the row and choose
 * the start. Scroll shifts the number with the finger, MoveTo tweens it to a whole index and
 * JumpTo sets it at once. _current changes when a move starts, so during a tween it already names
 * the target, and drags are ignored until the tween ends.
 */
#include "Core/App/TabBar/TabBarNavigator.hpp"

#include "Engine/Render/Canvas.hpp"

#include <cmath>

namespace Corvanne::Core {

namespace {

void PutAt(const TabBarScreen& screen, float x) { screen.GetNode().Rect().Position.x = x; }

} // namespace

void TabBarNavigator::Setup(std::vector<Handle<TabBarScreen>> screens, const std::string& startScreenId,
                            bool isOvershootEnabled)
{
    _screens = std::move(screens);
    _isOvershootEnabled = isOvershootEnabled;
    _current = GetScreen(startScreenId);
    for (auto& screen : _screens)
        screen == _current ? screen->OnShow() : screen->OnHide();
    _scrollPosition = static_cast<float>(IndexOf(_current));
}

void TabBarNavigator::DeInitialize()
{
    _tweener.Kill();
    _screens.clear();
    _current = nullptr;
}

// For a screen that isn't in the row this gives the number of screens, one more than LastIndex.
int TabBarNavigator::IndexOf(const TabBarScreen* screen) const
{
    return static_cast<int>(std::ranges::find(_screens, screen, &Handle<TabBarScreen>::Get) - _screens.begin());
}

TabBarScreen* TabBarNavigator::GetScreen(const std::string& screenId) const
{
    auto found = std::ranges::find_if(_screens, [&](auto& screen) { return screen && screen->Id() == screenId; });
    return found == _screens.end() ? nullptr : found->Get();
}

// A positive offset, a finger going right, brings in the screen with the lower index. At the ends
// the clamp gives back the current screen, so an end isn't reported as null.
TabBarScreen* TabBarNavigator::GetNextScreenByOffset(float offset) const
{
    if (offset == 0 || !_current)
        return nullptr;
    return _screens[std::clamp(IndexOf(_current) + (offset > 0 ? -1 : 1), 0, LastIndex())];
}

void TabBarNavigator::NavigateTo(const std::string& screenId, bool isAnimated)
{
    // The present screen is turned away only here; MoveTo accepts it, because a drag that is let
    // go may have to return to it.
    if (_current && _current->Id() == screenId)
        return;
    isAnimated ? MoveTo(screenId) : JumpTo(screenId);
}

void TabBarNavigator::MoveTo(const std::string& screenId)
{
    Handle<TabBarScreen> target = GetScreen(screenId);
    if (!target || !target->CanNavigate())
        return;
    _tweener.Kill();
    _current = target;
    _screenChanged.Publish(target->Id());
    auto index = static_cast<float>(IndexOf(target));
    auto step = [this](float position) {
        _scrollPosition = position;
        Place();
    };
    // Starts from the present position, not from a whole index, so a half-dragged screen goes on
    // from where it is.
    _tweener = Tweens::Value(_scrollPosition, index, NavigationDuration, step)
                   .Ease(Ease::CubicOut)
                   .Owner(*target)
                   .OnComplete([target] { target->OnShow(); });
}

void TabBarNavigator::JumpTo(const std::string& screenId)
{
    Handle<TabBarScreen> target = GetScreen(screenId);
    if (!target || !target->CanNavigate())
        return;
    _tweener.Kill();
    for (auto& screen : _screens) // a move that was under way showed two
        if (screen != target)
            screen->OnHide();
    // The old screen goes one width out of view on the side away from the target: from index 0 to
    // 2 it lands at minus its width.
    if (_current)
        PutAt(*_current, IndexOf(target) > IndexOf(_current) ? -_current->Width() : _current->Width());
    _current = target;
    _screenChanged.Publish(target->Id());
    _scrollPosition = static_cast<float>(IndexOf(target));
    PutAt(*target, 0);
    target->OnShow();
}

void TabBarNavigator::Scroll(Vector2 delta)
{
    // With a zero delta or no current screen GetNextScreenByOffset would give null, and its result
    // is used below without a check.
    if (delta.x == 0 || _tweener.IsRunning() || !_current)
        return;
    auto canvas = Canvas::Root(_current->GetNode());
    // Pixels become canvas units, then a share of a screen: 216 pixels at a scale factor of 2 and
    // a width of 1080 are 0.1.
    auto moved = delta.x / (canvas ? canvas->ScaleFactor() : 1) / _current->Width();
    auto position = _scrollPosition - moved;
    if (position < 0 || position > static_cast<float>(LastIndex())) {
        if (!_isOvershootEnabled)
            return;
        // Beyond an end the row follows the finger at a third of its way: from 0, a moved of 0.1
        // leads to -0.033.
        position = _scrollPosition - OvershootDamping * moved;
    } else if (!GetNextScreenByOffset(delta.x)->CanNavigate())
        return;
    _scrollPosition = position;
    Place();
}

void TabBarNavigator::Place()
{
    if (!_isOvershootEnabled)
        _scrollPosition = std::clamp(_scrollPosition, 0.f, static_cast<float>(LastIndex()));
    auto width = _current->Width();
    // At 1.25 left is 1 and right is 2, placed at -0.25 and 0.75 of a width. At a whole position
    // both are the same screen.
    auto left = std::clamp(static_cast<int>(std::floor(_scrollPosition)), 0, LastIndex());
    auto right = std::clamp(static_cast<int>(std::ceil(_scrollPosition)), 0, LastIndex());
    for (int i = 0; i <= LastIndex(); ++i) {
        if (i != left && i != right) {
            _screens[i]->OnHide();
            continue;
        }
        PutAt(*_screens[i], (static_cast<float>(i) - _scrollPosition) * width);
        _screens[i]->OnMoving();
    }
}

void TabBarNavigator::ScrollToScreenByDirection(Vector2 delta)
{
    if (_tweener.IsRunning())
        return;
    // When the swipe points past an end, next is the current screen, and MoveTo brings an
    // overshoot back to it.
    if (auto next = GetNextScreenByOffset(delta.x))
        MoveTo(next->Id());
    else
        ScrollToNearestScreen();
}

void TabBarNavigator::ScrollToNearestScreen()
{
    if (_tweener.IsRunning() || _screens.empty())
        return;
    auto nearest = static_cast<int>(std::nearbyint(_scrollPosition)); // halves go to the even neighbour
    // An overshoot of more than half a screen rounds to an index outside the row, such as -0.6 to
    // -1, hence the clamp.
    MoveTo(_screens[std::clamp(nearest, 0, LastIndex())]->Id());
}

} // namespace Corvanne::Core
