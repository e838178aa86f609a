// Links, sharing, reviews and support.
#pragma once

#include "Core/Base/Analytics/Event.hpp"

namespace Corvanne::Core {

// The argument of LinkTappedEvent, whose constructor turns it into text. A new value needs its own
// row in the table below, which lists the members by hand.
enum class LinkType { Terms, PrivacyPolicy, Custom };
constexpr auto EnumTable(LinkType)
{
    using enum LinkType;
    // A row holds the value, its member name and a snake-case text, so PrivacyPolicy goes with
    // both "PrivacyPolicy" and "privacy_policy".
    return std::to_array<Utilities::EnumEntry<LinkType>>(
        {{Terms, "Terms", "terms"}, {PrivacyPolicy, "PrivacyPolicy", "privacy_policy"}, {Custom, "Custom", "custom"}});
}
enum class ContactSource { RateReview, Settings };
constexpr auto EnumTable(ContactSource)
{
    return std::to_array<Utilities::EnumEntry<ContactSource>>(
        {{ContactSource::RateReview, "RateReview", "rate_review"}, {ContactSource::Settings, "Settings", "settings"}});
}
enum class RateReviewResult { Closed, StoreOpen, MailOpen, MailNotFound, InvalidStoreUrl, ZendeskOpen };
constexpr auto EnumTable(RateReviewResult)
{
    using enum RateReviewResult;
    // The last text does not always follow from the member name: InvalidStoreUrl goes with
    // "invalid_url". That is why the rows are spelled out.
    return std::to_array<Utilities::EnumEntry<RateReviewResult>>({{Closed, "Closed", "closed"},
                                                                  {StoreOpen, "StoreOpen", "store_open"},
                                                                  {MailOpen, "MailOpen", "mail_open"},
                                                                  {MailNotFound, "MailNotFound", "mail_not_found"},
                                                                  {InvalidStoreUrl, "InvalidStoreUrl", "invalid_url"},
                                                                  {ZendeskOpen, "ZendeskOpen", "zendesk_open"}});
}

// clang-format off
struct ContactUsTappedEvent : Event<"contact_us_tapped", Param<ContactSource>("source")> { using Event::Event; using Source = ContactSource; };
// The parameter is typed, so the outcome is given as a RateReviewResult, which callers can also
// name as RateReviewShownEvent::Result.
struct RateReviewShownEvent : Event<"rate_review_shown", Param<RateReviewResult>("result")> { using Event::Event; using Result = RateReviewResult; };
struct SocialTappedPromoEvent : Event<"social_tapped_promo", "type"> { using Event::Event; };
struct ZendeskInitResultEvent : Event<"zendesk_init_result", "reason"> { using Event::Event; };
// clang-format on

struct LinkTappedEvent : Event<"links_tapped", "type"> {
    using Event::Event;
    using LinkType = Core::LinkType;
    // "type" is a plain parameter here, not a typed Param as in ContactUsTappedEvent, so the value
    // has to become text before it reaches the base.
    explicit LinkTappedEvent(LinkType link) : Event(Utilities::EnumExtensions::ToMemberNameSlow(link)) {}
};

// Where the game was shared to. A campaign that asks for sharing puts its own name in place of the source.
struct ShareTappedEvent : Event<"sharing_tapped", "result", "source"> {
    // The application fills "result" and the source fills "source", so the order of the arguments
    // matters: with "x" alone the event carries result "x" and source "settings".
    explicit ShareTappedEvent(std::string application, std::string source = "settings")
        : Event(std::move(application), std::move(source))
    {
    }
};

} // namespace Corvanne::Core
