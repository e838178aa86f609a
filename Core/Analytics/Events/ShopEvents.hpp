// Purchases, gifts, offers and news.
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"

namespace Corvanne::Core {

class BuyEvent final : public AnalyticsEvent {
public:
    BuyEvent(std::string source, std::string productId)
        : AnalyticsEvent("buy", {{"source", std::move(source)}, {"id", std::move(productId)}})
    {
    }
};

class BuySuccessEvent final : public AnalyticsEvent {
public:
    BuySuccessEvent(std::string source, std::string productId)
        : AnalyticsEvent("buy_success", {{"source", std::move(source)}, {"id", std::move(productId)}})
    {
    }
};

class BuyFailedEvent final : public AnalyticsEvent {
public:
    BuyFailedEvent(std::string source, std::string productId, std::string reason)
        : AnalyticsEvent("buy_fail",
                         {{"source", std::move(source)}, {"id", std::move(productId)}, {"reason", std::move(reason)}})
    {
    }
};

// The source is the label of the product's kind.
class NewsSectionTappedEvent final : public AnalyticsEvent {
public:
    NewsSectionTappedEvent(std::string source, std::string productId)
        : AnalyticsEvent("news_section_tapped", {{"source", std::move(source)}, {"id", std::move(productId)}})
    {
    }
};

class DailyGiftEvent final : public AnalyticsEvent {
public:
    DailyGiftEvent() : AnalyticsEvent("daily_gift") {}
};

class ProgressChestEvent final : public AnalyticsEvent {
public:
    ProgressChestEvent() : AnalyticsEvent("progress_chest") {}
};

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
protected:
    WheelSpinCountBaseEvent(std::string name, int spin, std::string campaignName, std::string productId)
        : AnalyticsEvent(std::move(name), {{"spin", std::to_string(spin)},
                                           {"campaign_name", std::move(campaignName)},
                                           {"product_id", std::move(productId)}})
    {
    }
};

class GoldenWheelSpinCountEvent final : public WheelSpinCountBaseEvent {
public:
    GoldenWheelSpinCountEvent(int spin, std::string campaignName, std::string productId)
        : WheelSpinCountBaseEvent("golden_wheel_spin_count", spin, std::move(campaignName), std::move(productId))
    {
    }
};

class WoodenWheelSpinCountEvent final : public WheelSpinCountBaseEvent {
public:
    WoodenWheelSpinCountEvent(int spin, std::string campaignName, std::string productId)
        : WheelSpinCountBaseEvent("wooden_wheel_spin_count", spin, std::move(campaignName), std::move(productId))
    {
    }
};

class PartySpinCountEvent final : public AnalyticsEvent {
public:
    PartySpinCountEvent(int spin, std::string productId)
        : AnalyticsEvent("party_spin_count", {{"spin", std::to_string(spin)}, {"product_id", std::move(productId)}})
    {
    }
};

class WheelDiscountSpinEvent final : public AnalyticsEvent {
public:
    explicit WheelDiscountSpinEvent(std::string source)
        : AnalyticsEvent("wheel_discount_spin", {{"result", std::move(source)}})
    {
    }
};

class WheelOfferPanelFinishedEvent final : public AnalyticsEvent {
public:
    explicit WheelOfferPanelFinishedEvent(std::string source)
        : AnalyticsEvent("wheel_offer_panel_finished", {{"source", std::move(source)}})
    {
    }
};

} // namespace Corvanne::Core
