#pragma once

#include "Engine/Motion/Curve.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Node.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

// An icon on its way to a counter, worth so much of what the counter counts. It springs up, flies, and bursts where it
// arrives.
class RefillObject : public Component {
public:
    int CountValue = 0;
    int Order = 0; // among those that fly together

    void ShowIcon(Sprite icon) { _icon->Sprite = std::move(icon); }
    void ShowCounter(bool isShown);
    // Those that fly together may play a small tune. Empty for silence.
    std::string ArrivalSound() const;

    // The way in the coordinates of the node's parent: from the start a little aside, and from there to the finish.
    struct Way {
        Vector2 Start, Aside, Finish;
    };
    // Goes where it is so many seconds after it sprang up.
    void MoveTo(float seconds, const Way& way);
    float ArrivalTime() const { return _springTime + _flyTime; }
    float EndTime() const { return ArrivalTime() + _burstTime; }

    static void Describe(MemberTable& table);

protected:
    Handle<Image> _icon;

private:
    Handle<Label> _counter;
    Handle<CanvasGroup> _group;
    std::vector<std::string> _arrivalSounds;
    float _springTime = 0.3f, _flyTime = 0.5f, _burstTime = 0.12f;
    Curve _springSize{Ease::BackOut};
    Curve _speed{Ease::QuadIn};
    Curve _flySize{{{0, 1}, {1, 0.6f}}};
    Vector2 _bend; // how far the way goes off the straight line
    float _burstSize = 1.4f;
};

} // namespace Corvanne::Core
