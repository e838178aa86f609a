#pragma once

#include "Core/App/TabBar/TabBarScreen.hpp"
#include "Engine/Motion/Tween.hpp"

#include <vector>

namespace Corvanne::Core {

// Lays the screens of a tab bar side by side and moves them past the window. Its position counts in screens: at 1.5 the
// second one is half gone and the third half there.
class TabBarNavigator {
public:
    static constexpr float NavigationDuration = 0.3f;
    static constexpr float OvershootDamping = 0.33f;

    void Setup(std::vector<Handle<TabBarScreen>> screens, const std::string& startScreenId, bool isOvershootEnabled);
    void DeInitialize();

    TabBarScreen* Current() const { return _current; }
    TabBarScreen* GetScreen(const std::string& screenId) const;
    // The neighbour that comes into view when the finger moves by the offset.
    TabBarScreen* GetNextScreenByOffset(float offset) const;
    // Told at the start of every move, even of one back to the present screen.
    const Subject<const std::string&>& ScreenChanged() const { return _screenChanged; }

    void NavigateTo(const std::string& screenId, bool isAnimated);
    // Deltas are pixels.
    void Scroll(Vector2 delta);
    void ScrollToScreenByDirection(Vector2 delta);
    void ScrollToNearestScreen();

private:
    void MoveTo(const std::string& screenId);
    void JumpTo(const std::string& screenId);
    void Place();
    int IndexOf(const TabBarScreen* screen) const;
    int LastIndex() const { return static_cast<int>(_screens.size()) - 1; }

    std::vector<Handle<TabBarScreen>> _screens;
    Handle<TabBarScreen> _current;
    float _scrollPosition = 0;
    bool _isOvershootEnabled = false;
    Tween _tweener;
    Subject<const std::string&> _screenChanged;
};

} // namespace Corvanne::Core
