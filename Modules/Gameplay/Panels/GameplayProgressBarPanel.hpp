#pragma once

#include "Core/Panels/Panel.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Pimbrel {

// What the counter on the bar says: nothing, "2/4" or "50%".
enum class ProgressBarCounterViewMode { None, Segmentation, Percents };
// Whether the counter jumps to the new value or counts along with the bar.
enum class ProgressBarCounterUpdateMode { Immediately, Animation };

// A bar in equal segments for whatever a level counts.
class GameplayProgressBarPanel final : public Core::Panel {
public:
    void Init(int segments, ProgressBarCounterViewMode viewMode, ProgressBarCounterUpdateMode updateMode);
    // The value goes from 0 to 1.
    Tween DoProgress(float value, float duration);

    static void Describe(MemberTable& table);

private:
    void PlaceSeparators();
    void ShowCounter(float progress);
    void ShowProgress(float progress);
    float Width() const { return _background->LocalRect().width; }

    Handle<Node> _background, _mask, _bar; // the mask shows as much of the bar as is reached
    std::string _separator;                // template of one
    std::vector<Handle<Node>> _separators;
    Handle<Label> _counter;
    int _segments = 1;
    ProgressBarCounterViewMode _counterViewMode = ProgressBarCounterViewMode::None;
    ProgressBarCounterUpdateMode _counterUpdateMode = ProgressBarCounterUpdateMode::Immediately;
    float _progress = 0;
};

} // namespace Corvanne::Pimbrel
