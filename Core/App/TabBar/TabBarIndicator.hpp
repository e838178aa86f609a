#pragma once

#include "Core/App/TabBar/TabBarSelector.hpp"
#include "Engine/Motion/Tween.hpp"

#include <optional>
#include <vector>

namespace Corvanne::Core {

// The highlight behind the selected button of a tab bar.
class TabBarIndicator {
public:
    TabBarIndicator() = default;
    // The buttons stand in the parent's horizontal layout. With autosize the highlight is as wide as a selected button.
    TabBarIndicator(Node& buttonsParent, Node& highlight, std::vector<Handle<TabBarSelector>> selectors,
                    TabBarSelector& selected, float selectedShare, float moveDuration, bool isAutosize,
                    float autosizeOffset);

    void MoveTo(TabBarSelector& selector, bool isAnimated);
    // Keeps it at its button, whatever happens to the window.
    void Follow();

private:
    struct Span {
        float Center, Width;
    };
    // Where the button stands once it is the selected one.
    Span SpanOf(const TabBarSelector& selector) const;

    Handle<Node> _buttonsParent, _highlight;
    std::vector<Handle<TabBarSelector>> _selectors;
    Handle<TabBarSelector> _selected;
    std::optional<float> _autosizeOffset; // how much wider than the button it is
    float _selectedShare = 1;
    float _moveDuration = 0;
    Tween _tween;
};

} // namespace Corvanne::Core
