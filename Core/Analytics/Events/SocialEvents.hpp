// Links, sharing, reviews and support.
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Utilities/EnumExtensions.hpp"

namespace Corvanne::Core {

// The enum constructor turns its value into text and delegates to the string constructor, so both
// kinds of link arrive under the same "type" parameter.
class LinkTappedEvent final : public AnalyticsEvent {
public:
    static constexpr char TypeParam[] = "type";
    enum class LinkType { Terms, PrivacyPolicy, Custom };
    // Argument-dependent lookup finds this friend through the enum type, so the parameter needs no
    // name and its value is not read. The table is written by hand, and a new LinkType needs a row
    // here.
    friend constexpr auto EnumTable(LinkType)
    {
        using enum LinkType;
        return std::to_array<Utilities::EnumEntry<LinkType>>({{Terms, "Terms", "terms"},
                                                              {PrivacyPolicy, "PrivacyPolicy", "privacy_policy"},
                                                              {Custom, "Custom", "custom"}});
    }
    explicit LinkTappedEvent(LinkType link) : LinkTappedEvent(Utilities::EnumExtensions::ToMemberNameSlow(link)) {}
    // Takes the text as it is, with no check against the texts of LinkType. A scoped enum does not
    // convert to a string, so the two constructors can't be confused.
    explicit LinkTappedEvent(std::string link) : AnalyticsEvent("links_tapped", {{TypeParam, std::move(link)}}) {}
};

class ContactUsTappedEvent final : public AnalyticsEvent {
public:
    static constexpr char SourceParam[] = "source";
    enum class Source { RateReview, Settings };
    friend constexpr auto EnumTable(Source)
    {
        return std::to_array<Utilities::EnumEntry<Source>>(
            {{Source::RateReview, "RateReview", "rate_review"}, {Source::Settings, "Settings", "settings"}});
    }
    explicit ContactUsTappedEvent(Source source)
        : AnalyticsEvent("contact_us_tapped", {{SourceParam, Utilities::EnumExtensions::ToMemberNameSlow(source)}})
    {
    }
};

class RateReviewShownEvent final : public AnalyticsEvent {
public:
    static constexpr char ResultParam[] = "result";
    enum class Result { Closed, StoreOpen, MailOpen, MailNotFound, InvalidStoreUrl, ZendeskOpen };
    friend constexpr auto EnumTable(Result)
    {
        using enum Result;
        // The last text of a row is not derived from the name: InvalidStoreUrl has "invalid_url",
        // not "invalid_store_url". Renaming an enumerator therefore leaves that text as it is.
        return std::to_array<Utilities::EnumEntry<Result>>({{Closed, "Closed", "closed"},
                                                            {StoreOpen, "StoreOpen", "store_open"},
                                                            {MailOpen, "MailOpen", "mail_open"},
                                                            {MailNotFound, "MailNotFound", "mail_not_found"},
                                                            {InvalidStoreUrl, "InvalidStoreUrl", "invalid_url"},
                                                            {ZendeskOpen, "ZendeskOpen", "zendesk_open"}});
    }
    // Needs the result, so the event can be made once it is known how the request for a review
    // ended, not at the moment when it appears.
    explicit RateReviewShownEvent(Result result)
        : AnalyticsEvent("rate_review_shown", {{ResultParam, Utilities::EnumExtensions::ToMemberNameSlow(result)}})
    {
    }
};

// Where the game was shared to. A campaign that asks for sharing puts its own name in place of the source.
class ShareTappedEvent final : public AnalyticsEvent {
public:
    static constexpr char ResultParam[] = "result", SourceParam[] = "source";
    // The application goes under "result", while this constructor sets the source to "settings"
    // for every caller.
    explicit ShareTappedEvent(std::string application)
        : AnalyticsEvent("sharing_tapped", {{ResultParam, std::move(application)}, {SourceParam, "settings"}})
    {
    }
};

class SocialTappedPromoEvent final : public AnalyticsEvent {
public:
    static constexpr char TypeParam[] = "type";
    // The type is free text here, with no enum that limits what can be sent.
    explicit SocialTappedPromoEvent(std::string type)
        : AnalyticsEvent("social_tapped_promo", {{TypeParam, std::move(type)}})
    {
    }
};

class ZendeskInitResultEvent final : public AnalyticsEvent {
public:
    static constexpr char ReasonParam[] = "reason";
    explicit ZendeskInitResultEvent(std::string reason)
        : AnalyticsEvent("zendesk_init_result", {{ReasonParam, std::move(reason)}})
    {
    }
};

} // namespace Corvanne::Core
