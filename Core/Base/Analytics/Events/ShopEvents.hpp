// Purchases, gifts, offers and news.
#pragma once

#include "Core/Base/Analytics/Event.hpp"

namespace Corvanne::Core {

// It comes first in the three events that use it, as an int before the texts.
inline constexpr auto SpinParam = Param<int>("spin"); // how often the player has turned the wheel

// clang-format off
struct BuyEvent : Event<"buy", "source", "id"> { using Event::Event; };
struct BuySuccessEvent : Event<"buy_success", "source", "id"> { using Event::Event; };
// The event name ends in "fail", not "failed"; the reason follows the two values that the other
// purchase events have.
struct BuyFailedEvent : Event<"buy_fail", "source", "id", "reason"> { using Event::Event; };
struct NewsSectionTappedEvent : Event<"news_section_tapped", "source", "id"> { using Event::Event; }; // the source is the label of the product's kind
struct DailyGiftEvent : Event<"daily_gift"> { using Event::Event; };
struct ProgressChestEvent : Event<"progress_chest"> { using Event::Event; };
struct EmailPopupShownEvent : Event<"email_popup_shown"> { using Event::Event; };
struct EmailPopupSentEvent : Event<"email_popup_sent"> { using Event::Event; };
struct EmailPopupClosedEvent : Event<"email_popup_closed"> { using Event::Event; };
// The campaign and the product are both texts, so swapped arguments would still compile; the
// campaign comes first.
struct GoldenWheelSpinCountEvent : Event<"golden_wheel_spin_count", SpinParam, "campaign_name", "product_id"> { using Event::Event; };
struct WoodenWheelSpinCountEvent : Event<"wooden_wheel_spin_count", SpinParam, "campaign_name", "product_id"> { using Event::Event; };
// Has no campaign name, so the product follows the spin count directly.
struct PartySpinCountEvent : Event<"party_spin_count", SpinParam, "product_id"> { using Event::Event; };
// The result is a free text rather than an enum, so the compiler doesn't check its spelling.
struct WheelDiscountSpinEvent : Event<"wheel_discount_spin", "result"> { using Event::Event; };
struct WheelOfferPanelFinishedEvent : Event<"wheel_offer_panel_finished", "source"> { using Event::Event; };
// clang-format on

} // namespace Corvanne::Core
