/*
 * Follows the number of plates and turns each change into the look of the badge: its text, its
 * size and the paleness of the button. The plates are held by reference, so they must live until
 * Dispose ends the subscription.
 */
#include "Game/Board/Boxes/AdditionalBoxCounter.hpp"

#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Label.hpp"
#include "Game/Board/Boxes/IPlates.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(AdditionalBoxCounter);

namespace {
constexpr float PaleAlpha = 0.35f;
}

void AdditionalBoxCounter::Describe(MemberTable& table)
{
    table.Member("Root", &AdditionalBoxCounter::_root).Required();
    table.Member("ShortCounter", &AdditionalBoxCounter::_shortCounter).Required();
    table.Member("LargeCounter", &AdditionalBoxCounter::_largeCounter).Required();
    table.Member("CounterText", &AdditionalBoxCounter::_counterText).Required();
    table.Member("Button", &AdditionalBoxCounter::_button);
}

void AdditionalBoxCounter::Initialize(IPlates& plates)
{
    _following = plates.ShownCount().Subscribe([this, &plates](int count) {
        SetCount(count, count == 0 && plates.HasRewardedVideo());
        // Zero plates with an offer still gives full alpha; only zero without one is pale.
        if (_button)
            _button->Alpha = count > 0 || plates.HasOffer() ? 1 : PaleAlpha;
    });
}

void AdditionalBoxCounter::SetCount(int count, bool hasVideo)
{
    // One digit fits the short badge: 9 is short, while 10 and the text "AD" take the large one.
    bool isShort = count > 0 && count <= 9;
    _root->SetActive(count > 0 || hasVideo);
    _shortCounter->SetActive(isShort);
    _largeCounter->SetActive(!isShort);
    _counterText->Text = count > 0 ? std::to_string(count) : "AD";
}

} // namespace Corvanne::Pimbrel
