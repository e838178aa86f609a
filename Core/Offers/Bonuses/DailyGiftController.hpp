#pragma once

#include "Core/Offers/Bonuses/CounterBounce.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Utilities/TimeSpan.hpp"

namespace Corvanne::Core {

class DailyGiftProcessor;

// The gift on the home screen: how long it still takes, or that it can be had with a tap.
class DailyGiftController final : public Component {
public:
    // Seen only if there are gifts at all.
    void SetActive(bool isWanted);
    // "07:05", "03:07:05" and, from one day on, "1d 5h".
    static std::string GetFormattedTimer(Utilities::TimeSpan timeLeft);

    void Construct() override;
    void Enabled() override { _canClaim = false; }
    void Update() override;
    static void Describe(MemberTable& table);

private:
    std::string GetActualTitle() const;

    Handle<Label> _counter;
    Handle<Button> _button;
    std::string _claimKey = "button.get", _requestedCampaignSpot = "daily_gift";
    Handle<Animator> _giftAnimator;
    bool _canClaim = false; // what is shown
    CounterBounce _bounce;
    Need<DailyGiftProcessor> _processor{this};
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
