/*
 * Turns a finger's place along a track into a value between two limits, and that value into the
 * length of a bar and the place of a knob. Presses and drags both end in Follow, which sets the
 * value as a share of the range. Created binds Correct and Show to Value, so it has to run before
 * the value is used.
 */
#include "Engine/Widgets/Slider.hpp"

#include "Engine/Render/Image.hpp"

namespace Corvanne {

SCENE_COMPONENT(Slider);

void Slider::Describe(MemberTable& table)
{
    Selectable::Describe(table);
    table.Member("Value", &Slider::Value);
    table.Member("MinValue", &Slider::MinValue);
    table.Member("MaxValue", &Slider::MaxValue);
    table.Member("WholeNumbers", &Slider::WholeNumbers);
    table.Member("Direction", &Slider::Direction);
    table.Member("Fill", &Slider::Fill);
    table.Member("Knob", &Slider::Knob);
}

void Slider::Created()
{
    Selectable::Created();
    Value.Bind([this](float value) { return Correct(value); }, [this](bool) { Show(); });
    Value.SetSilently(Value);
    Show();
}

float Slider::Correct(float value) const
{
    if (WholeNumbers)
        value = std::round(value);
    // NaN would pass through clamp, so it becomes MinValue. The inner max keeps clamp's bounds in
    // order: limits of 5 and 3 give 5.
    return std::isnan(value) ? MinValue : std::clamp(value, MinValue, std::max(MinValue, MaxValue));
}

float Slider::NormalizedValue() const
{
    return MaxValue > MinValue ? std::clamp((Value - MinValue) / (MaxValue - MinValue), 0.f, 1.f) : 0;
}

void Slider::SetLimits(float min, float max)
{
    MinValue = min;
    MaxValue = max;
    // Written again after both limits are set, since Correct reads them. Show is still needed: a 5
    // that stays 5 moves from half to a quarter when the upper limit goes from 10 to 20.
    Value = Value.Value();
    Show();
}

void Slider::Show()
{
    auto share = NormalizedValue();
    if (auto image = Fill ? Fill->Get<Image>() : nullptr; image && image->Type == ImageType::Filled)
        image->FillAmount = share;
    else if (Fill)
        Along(Fill->Rect().AnchorMax, Direction) = share;
    // With both anchors on one point the knob moves without being stretched.
    if (Knob)
        Along(Knob->Rect().AnchorMin, Direction) = Along(Knob->Rect().AnchorMax, Direction) = share;
}

Node* Slider::Way() const { return Knob ? Knob->Parent() : Fill ? Fill->Parent() : &GetNode(); }

void Slider::OnPointerDown(PointerEvent& event)
{
    Selectable::OnPointerDown(event);
    if (!IsInteractable())
        return;
    // Taken by the knob, it must not jump under the finger.
    _grip = 0;
    // With the knob at 40 and the finger at 46 the grip is 6, which Follow subtracts again. A
    // press beside the knob keeps 0 and brings the knob to the finger.
    if (Knob && event.Over && event.Over->IsUnder(*Knob))
        _grip =
            Along(Way()->WorldMatrix().Inverse().Apply(event.World().Flat()) - Knob->LocalPosition().Flat(), Direction);
    Follow(event);
}

void Slider::OnPotentialDrag(PointerEvent& event) { event.UseDragThreshold = false; }

void Slider::OnDrag(PointerEvent& event)
{
    if (IsInteractable())
        Follow(event);
}

void Slider::Follow(const PointerEvent& event)
{
    auto way = Way()->LocalRect();
    auto place = Way()->WorldMatrix().Inverse().Apply(event.World().Flat()) - way.Min();
    if (auto length = Along(way.Size(), Direction); length > 0)
        SetNormalizedValue(std::clamp((Along(place, Direction) - _grip) / length, 0.f, 1.f));
}

} // namespace Corvanne
