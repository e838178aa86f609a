// Purchases, gifts, offers and news.
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"

namespace Corvanne::Core {

// Stands for the purchase itself without its outcome, which BuySuccessEvent and BuyFailedEvent
// report with the same source and id.
class BuyEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", IdParam[] = "id";
    // The product's id is sent under the short name "id", not "product_id" as in the wheel events.
    BuyEvent(std::string source, std::string productId)
        : AnalyticsEvent("buy", {{SourceParam, std::move(source)}, {IdParam, std::move(productId)}})
    {
    }
};

// Carries neither price nor currency, so sums can't be worked out from this event alone.
class BuySuccessEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", IdParam[] = "id";
    BuySuccessEvent(std::string source, std::string productId)
        : AnalyticsEvent("buy_success", {{SourceParam, std::move(source)}, {IdParam, std::move(productId)}})
    {
    }
};

// The name sent is "buy_fail", while the failures of advertisements end in "_failed"; a search by
// that ending misses this one.
class BuyFailedEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", IdParam[] = "id", ReasonParam[] = "reason";
    BuyFailedEvent(std::string source, std::string productId, std::string reason)
        : AnalyticsEvent(
              "buy_fail",
              {{SourceParam, std::move(source)}, {IdParam, std::move(productId)}, {ReasonParam, std::move(reason)}})
    {
    }
};

// The source is the label of the product's kind.
class NewsSectionTappedEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source", IdParam[] = "id";
    // Source and id are both strings, so the compiler doesn't notice when they change places.
    NewsSectionTappedEvent(std::string source, std::string productId)
        : AnalyticsEvent("news_section_tapped", {{SourceParam, std::move(source)}, {IdParam, std::move(productId)}})
    {
    }
};

class DailyGiftEvent final : public AnalyticsEvent {
public:
    DailyGiftEvent() : AnalyticsEvent("daily_gift") {}
};

// Has no params, so it doesn't tell which chest it was or what was in it.
class ProgressChestEvent final : public AnalyticsEvent {
public:
    ProgressChestEvent() : AnalyticsEvent("progress_chest") {}
};

// The three events of the email popup share the beginning of their names and have no params. The
// address isn't part of any of them.
class EmailPopupShownEvent final : public AnalyticsEvent {
public:
    EmailPopupShownEvent() : AnalyticsEvent("email_popup_shown") {}
};

class EmailPopupSentEvent final : public AnalyticsEvent {
public:
    EmailPopupSentEvent() : AnalyticsEvent("email_popup_sent") {}
};

class EmailPopupClosedEvent final : public AnalyticsEvent {
public:
    EmailPopupClosedEvent() : AnalyticsEvent("email_popup_closed") {}
};

// How often the player has turned one of the wheels.
class WheelSpinCountBaseEvent : public AnalyticsEvent {
public:
    // Both wheels inherit these names, so a change here reaches their events together.
    static constexpr char SpinParam[] = "spin", CampaignNameParam[] = "campaign_name", ProductIdParam[] = "product_id";

protected:
    // Protected, so an event comes from a derived wheel, which supplies its own name. The count is
    // sent as exact text: a third spin becomes "3".
    WheelSpinCountBaseEvent(std::string name, int spin, std::string campaignName, std::string productId)
        : AnalyticsEvent(std::move(name), {{SpinParam, std::to_string(spin)},
                                           {CampaignNameParam, std::move(campaignName)},
                                           {ProductIdParam, std::move(productId)}})
    {
    }
};

// Differs from the wooden wheel in the event's name alone; there is no param for the kind of
// wheel.
class GoldenWheelSpinCountEvent final : public WheelSpinCountBaseEvent {
public:
    GoldenWheelSpinCountEvent(int spin, std::string campaignName, std::string productId)
        : WheelSpinCountBaseEvent("golden_wheel_spin_count", spin, std::move(campaignName), std::move(productId))
    {
    }
};

class WoodenWheelSpinCountEvent final : public WheelSpinCountBaseEvent {
public:
    // Campaign name and product id are neighbouring strings, so their order in a call has to be
    // watched.
    WoodenWheelSpinCountEvent(int spin, std::string campaignName, std::string productId)
        : WheelSpinCountBaseEvent("wooden_wheel_spin_count", spin, std::move(campaignName), std::move(productId))
    {
    }
};

// Stands apart from the wheel base because it has no campaign name, though its two params are
// spelled the same as there.
class PartySpinCountEvent final : public AnalyticsEvent {
public:
    static constexpr char SpinParam[] = "spin", ProductIdParam[] = "product_id";
    PartySpinCountEvent(int spin, std::string productId)
        : AnalyticsEvent("party_spin_count",
                         {{SpinParam, std::to_string(spin)}, {ProductIdParam, std::move(productId)}})
    {
    }
};

class WheelDiscountSpinEvent final : public AnalyticsEvent {
public:
    static constexpr char ResultParam[] = "result";
    // The argument is called source but is sent as "result", so reports have to look for it under
    // that name.
    explicit WheelDiscountSpinEvent(std::string source)
        : AnalyticsEvent("wheel_discount_spin", {{ResultParam, std::move(source)}})
    {
    }
};

// Here the argument does go out as "source", unlike in WheelDiscountSpinEvent.
class WheelOfferPanelFinishedEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source";
    explicit WheelOfferPanelFinishedEvent(std::string source)
        : AnalyticsEvent("wheel_offer_panel_finished", {{SourceParam, std::move(source)}})
    {
    }
};

} // namespace Corvanne::Core
