#pragma once

#include "Engine/Widgets/ControlValue.hpp"
#include "Engine/Widgets/Layout.hpp"
#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne {

// A value between two limits, shown as a bar and a knob that can be dragged along it. Without either it only keeps the
// value. Bar and knob fill the width (or height) of their parents, which are as long as the way of the knob.
class Slider : public Selectable, public IPotentialDrag, public IDrag {
public:
    ControlValue<float> Value;
    float MinValue = 0, MaxValue = 1;
    bool WholeNumbers = false;
    Axis Direction = Axis::Horizontal; // from left to right, or upwards
    Handle<Node> Fill, Knob;

    // From 0 to 1.
    float NormalizedValue() const;
    void SetNormalizedValue(float share) { Value = Lerp(MinValue, MaxValue, share); }
    // Changes the limits and keeps the value within them.
    void SetLimits(float min, float max);

    void Created() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    float Correct(float value) const;
    void Show();
    Node* Way() const;
    void Follow(const PointerEvent& event);

    float _grip = 0; // from the knob's middle to the finger
};

} // namespace Corvanne
