/*
 * Ties the keys of a campaign file to the members that hold them, and lets a campaign answer for
 * itself. Reading goes through the Describe tables, from campaigns and offers down to their
 * screens, cards and badges. Once read, a campaign compares its conditions with a request, tells
 * from its screen whether free products are given once, and can be renamed for a later round. That
 * renaming changes it in place, so it belongs on a freshly read campaign and must happen only
 * once.
 */
#include "CampaignSdk/LocalServer/LocalCampaigns.hpp"

#include "CampaignSdk/LocalServer/OfferRound.hpp"
#include "Utilities/DictionaryExtensions.hpp"

namespace Corvanne::Orbisk {

using Utilities::Json;
using Utilities::MemberTable;

void LocalResource::Describe(MemberTable& table)
{
    table.Member("type", &LocalResource::type);
    table.Member("url", &LocalResource::url);
}

void LocalCard::Describe(MemberTable& table)
{
    table.Member("attributes", &LocalCard::attributes);
    table.Member("title", &LocalCard::title);
    table.Member("labelText", &LocalCard::labelText);
    table.Member("resource", &LocalCard::resource);
    table.Member("actionButton", &LocalCard::actionButton);
    table.Member("closeButton", &LocalCard::closeButton);
}

void LocalProduct::Describe(MemberTable& table)
{
    table.Member("productId", &LocalProduct::productId);
    table.Member("productType", &LocalProduct::productType);
    table.Member("count", &LocalProduct::count);
    table.Member("productContext", &LocalProduct::productContext);
    table.Member("link", &LocalProduct::link);
    table.Member("promoAppPackageName", &LocalProduct::promoAppPackageName);
    table.Member("promoAppUrl", &LocalProduct::promoAppUrl);
    // Optional: a product without this key has no card at all, rather than an empty one.
    table.Member("cardCreative", &LocalProduct::cardCreative);
}

void LocalScreen::Describe(MemberTable& table)
{
    table.Member("type", &LocalScreen::type);
    table.Member("screenId", &LocalScreen::screenId);
    table.Member("portraitUrl", &LocalScreen::portraitUrl);
    table.Member("landscapeUrl", &LocalScreen::landscapeUrl);
    table.Member("buttonCloseTimeout", &LocalScreen::buttonCloseTimeout);
    table.Member("bgColor", &LocalScreen::bgColor);
    table.Member("bgOpacity", &LocalScreen::bgOpacity);
    table.Member("bgBlurred", &LocalScreen::bgBlurred);
    table.Member("attributes", &LocalScreen::attributes);
}

void LocalSplash::Describe(MemberTable& table)
{
    table.Member("type", &LocalSplash::type);
    table.Member("minTime", &LocalSplash::minTime);
    table.Member("maxTime", &LocalSplash::maxTime);
    table.Member("exactTime", &LocalSplash::exactTime);
    table.Member("timeout", &LocalSplash::timeout);
    table.Member("isForced", &LocalSplash::isForced);
    table.Member("attributes", &LocalSplash::attributes);
}

void LocalDestination::Describe(MemberTable& table)
{
    table.Member("type", &LocalDestination::type);
    table.Member("value", &LocalDestination::value);
    table.Member("packageName", &LocalDestination::packageName);
}

void LocalCampaign::Describe(MemberTable& table)
{
    table.Member("name", &LocalCampaign::name);
    table.Member("spot", &LocalCampaign::spot);
    table.Member("type", &LocalCampaign::type);
    // The key is a reserved word in C++, so the member has another name.
    table.Member("if", &LocalCampaign::conditions);
    table.Member("perSession", &LocalCampaign::perSession);
    table.Member("screen", &LocalCampaign::screen);
    table.Member("products", &LocalCampaign::products);
    table.Member("splashscreen", &LocalCampaign::splashscreen);
    table.Member("destination", &LocalCampaign::destination);
    table.Member("position", &LocalCampaign::position);
    // Not for makers to write: LocalCatalogue puts it in front of its messages.
    table.LeaveOut(&LocalCampaign::source);
}

// The first condition that fails decides, and a parameter that the request lacks fails its
// condition. A campaign without conditions accepts every request.
bool LocalCampaign::Accepts(const Json& parameters) const
{
    for (auto& [name, wanted] : conditions) {
        auto given = parameters.find(name);
        if (given == parameters.end())
            return false;
        auto from = wanted.is_object() ? wanted.find("from") : wanted.end();
        // A name may come back with the suffix of its round, while the condition was written
        // without one.
        auto plain = given->is_string() ? Json(OfferRound::Without(*given)) : *given;
        // Only an object with "from" is a lower bound; anything else must be equal. For { "from":
        // 3 } a given 3 passes, 2 fails, and the text "3" fails because it is no number.
        if (from == wanted.end() ? plain != wanted : !given->is_number() || *given < *from)
            return false;
    }
    return true;
}

// Bundles and images count unless their attributes hold a "screen_id"; for other types the
// screen's id decides. A new screen is taken as counted by the game until its id is added here.
bool LocalCampaign::GivesOnce() const
{
    if (screen.type.value == ScreenType::Bundle || screen.type.value == ScreenType::Image)
        return !screen.attributes.value.contains("screen_id");
    return screen.screenId == "default_news_feed" || screen.screenId == "default_store" ||
           screen.screenId == "email_creative";
}

void LocalCampaign::TurnTo(const std::string& round)
{
    // The old product id is read before the attributes change, since the products are found by it.
    // Product and attribute then get the same suffix, so they still match afterwards.
    auto& attributes = screen.attributes.value;
    auto premium = Utilities::DictionaryExtensions::GetString(attributes, "product_id");
    for (auto& product : products.value)
        if (product.productId == premium)
            product.productId += round;
    // An attribute that is missing or empty stays so, instead of becoming a bare suffix.
    for (auto key : {"id", "product_id"})
        if (auto id = Utilities::DictionaryExtensions::GetString(attributes, key); !id.empty())
            attributes[key] = id + round;
    name += round;
}

void LocalBadge::Describe(MemberTable& table)
{
    table.Member("tag", &LocalBadge::tag);
    table.Member("title", &LocalBadge::title);
    table.Member("labelText", &LocalBadge::labelText);
    table.Member("placeholder", &LocalBadge::placeholder);
    // Unlike that of a card, it isn't optional: without the key it is an image with an empty
    // address.
    table.Member("resource", &LocalBadge::resource);
    table.Member("hasTimer", &LocalBadge::hasTimer);
    table.Member("lastMinutesTimer", &LocalBadge::lastMinutesTimer);
    table.Member("attributes", &LocalBadge::attributes);
}

void LocalOffer::Describe(MemberTable& table)
{
    table.Member("name", &LocalOffer::name);
    table.Member("spot", &LocalOffer::spot);
    table.Member("hours", &LocalOffer::hours);
    table.Member("startsAfterHours", &LocalOffer::startsAfterHours);
    table.Member("everyDays", &LocalOffer::everyDays);
    table.Member("badgeCreative", &LocalOffer::badgeCreative);
    table.LeaveOut(&LocalOffer::source);
    // Worked out anew by LocalCatalogue from the date that it keeps in the preferences.
    table.LeaveOut(&LocalOffer::start);
}

} // namespace Corvanne::Orbisk
