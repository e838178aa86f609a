// Links, sharing, reviews and support.
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Utilities/EnumExtensions.hpp"

namespace Corvanne::Core {

class LinkTappedEvent final : public AnalyticsEvent {
public:
    enum class LinkType { Terms, PrivacyPolicy, Custom };
    friend constexpr auto EnumTable(LinkType)
    {
        using enum LinkType;
        return std::to_array<Utilities::EnumEntry<LinkType>>({{Terms, "Terms", "terms"},
                                                              {PrivacyPolicy, "PrivacyPolicy", "privacy_policy"},
                                                              {Custom, "Custom", "custom"}});
    }
    explicit LinkTappedEvent(LinkType link) : LinkTappedEvent(Utilities::EnumExtensions::ToMemberNameSlow(link)) {}
    explicit LinkTappedEvent(std::string link) : AnalyticsEvent("links_tapped", {{"type", std::move(link)}}) {}
};

class ContactUsTappedEvent final : public AnalyticsEvent {
public:
    enum class Source { RateReview, Settings };
    friend constexpr auto EnumTable(Source)
    {
        return std::to_array<Utilities::EnumEntry<Source>>(
            {{Source::RateReview, "RateReview", "rate_review"}, {Source::Settings, "Settings", "settings"}});
    }
    explicit ContactUsTappedEvent(Source source)
        : AnalyticsEvent("contact_us_tapped", {{"source", Utilities::EnumExtensions::ToMemberNameSlow(source)}})
    {
    }
};

class RateReviewShownEvent final : public AnalyticsEvent {
public:
    enum class Result { Closed, StoreOpen, MailOpen, MailNotFound, InvalidStoreUrl, ZendeskOpen };
    friend constexpr auto EnumTable(Result)
    {
        using enum Result;
        return std::to_array<Utilities::EnumEntry<Result>>({{Closed, "Closed", "closed"},
                                                            {StoreOpen, "StoreOpen", "store_open"},
                                                            {MailOpen, "MailOpen", "mail_open"},
                                                            {MailNotFound, "MailNotFound", "mail_not_found"},
                                                            {InvalidStoreUrl, "InvalidStoreUrl", "invalid_url"},
                                                            {ZendeskOpen, "ZendeskOpen", "zendesk_open"}});
    }
    explicit RateReviewShownEvent(Result result)
        : AnalyticsEvent("rate_review_shown", {{"result", Utilities::EnumExtensions::ToMemberNameSlow(result)}})
    {
    }
};

// Where the game was shared to. A campaign that asks for sharing puts its own name in place of the source.
class ShareTappedEvent final : public AnalyticsEvent {
public:
    explicit ShareTappedEvent(std::string application)
        : AnalyticsEvent("sharing_tapped", {{"result", std::move(application)}, {"source", "settings"}})
    {
    }
};

class SocialTappedPromoEvent final : public AnalyticsEvent {
public:
    explicit SocialTappedPromoEvent(std::string type)
        : AnalyticsEvent("social_tapped_promo", {{"type", std::move(type)}})
    {
    }
};

class ZendeskInitResultEvent final : public AnalyticsEvent {
public:
    explicit ZendeskInitResultEvent(std::string reason)
        : AnalyticsEvent("zendesk_init_result", {{"reason", std::move(reason)}})
    {
    }
};

} // namespace Corvanne::Core
