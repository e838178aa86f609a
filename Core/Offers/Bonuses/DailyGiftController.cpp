/*
 * Shows a countdown or the claim text beside the gift's button and passes taps on to the
 * processor. Update compares the processor's answer with _canClaim, so the animator gets a trigger
 * only when that changes. Enabling the component resets _canClaim, and a gift that is ready then
 * plays its activation again.
 */
#include "Core/Offers/Bonuses/DailyGiftController.hpp"

#include "Core/Offers/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Panels/Localization/TimerUtils.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Core {

SCENE_COMPONENT(DailyGiftController);

void DailyGiftController::Describe(MemberTable& table)
{
    table.Member("Counter", &DailyGiftController::_counter).Required();
    table.Member("Button", &DailyGiftController::_button).Required();
    table.Member("ClaimKey", &DailyGiftController::_claimKey);
    table.Member("RequestedCampaignSpot", &DailyGiftController::_requestedCampaignSpot);
    table.Member("GiftAnimator", &DailyGiftController::_giftAnimator);
}

void DailyGiftController::Construct()
{
    UntilDestroyed() += _button->Clicked().Subscribe([this] {
        if (!_processor->NextDatePassed())
            _bounce.Play(*this, *_counter);
        // This is called for early taps too: ClaimIfPossible checks the date itself and ends
        // without a request.
        Detach(_processor->ClaimIfPossible(_requestedCampaignSpot));
    });
}

void DailyGiftController::SetActive(bool isWanted) { GetNode().SetActive(isWanted && _processor->GetCurrentModel()); }

void DailyGiftController::Update()
{
    bool available = _processor->IsAvailable();
    // The frame in which the gift becomes ready still gets past this and writes the claim text;
    // later ones have nothing to change.
    if (_canClaim && available)
        return;
    if (_canClaim != available) {
        _canClaim = available;
        if (_giftAnimator)
            _giftAnimator->SetTrigger(available ? "Activate" : "Deactivate");
    }
    _counter->Text = GetActualTitle();
}

std::string DailyGiftController::GetActualTitle() const
{
    return _processor->NextDatePassed() ? _localizer->Translate(_claimKey)
                                        : GetFormattedTimer(_processor->NextDateLeft());
}

std::string DailyGiftController::GetFormattedTimer(Utilities::TimeSpan timeLeft)
{
    if (timeLeft.Days() < 1)
        return TimerUtils::ToShortFormat(timeLeft);
    // Rounding comes before the split, so that it carries into the days: 28 h 10 min becomes 29
    // and "1d 5h", 47.5 h becomes 48 and "2d 0h".
    auto hours = static_cast<int>(std::ceil(timeLeft.TotalHours()));
    return fmt::format("{}d {}h", hours / 24, hours % 24);
}

} // namespace Corvanne::Core
