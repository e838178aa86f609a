/*
 * Turns the plug-in's JSON texts into products, offers and their creatives. ParseList opens a text
 * as a list, and each entry is wrapped in a Payload, which reads parts by name and throws a
 * JsonError naming the entry and the key when one is unfit. Nested parts go back through the
 * public Parse methods, so a fault deep in a resource surfaces from the entry around it. For
 * products that error ends the whole list, while for offers it costs just the one entry.
 */
#include "CampaignSdk/Internal/PayloadReader.hpp"

#include "CampaignSdk/Internal/ProductType.hpp"
#include "CampaignSdk/Utils/JsonFacade.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "CampaignSdk/Utils/UnixTimestamp.hpp"

#include <fmt/format.h>
#include <limits>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

// One object of a payload. Its parts are read by name and kind.
class Payload {
public:
    Payload(const Json& json, std::string_view what) : _json(json), _what(what)
    {
        if (!json.is_object())
            throw JsonError(fmt::format("{}: expected an object", what));
    }

    // Only an absent key fails here. A null is handed back like any other value, and the caller
    // decides what it means.
    const Json& At(std::string_view key) const
    {
        auto found = _json.find(key);
        if (found == _json.end())
            Fail(key, "is missing");
        return *found;
    }
    // Null counts as an empty text, but a missing key or another kind does not: {"tag": null}
    // gives "", while {} and {"tag": 5} throw.
    std::string Text(std::string_view key) const
    {
        auto& value = At(key);
        if (!value.is_string() && !value.is_null())
            Fail(key, "is not a text");
        return value.is_string() ? value.get<std::string>() : std::string();
    }
    // Excuses nothing but absence. A key that is there with a number in it still throws.
    std::string TextOr(std::string_view key) const { return _json.contains(key) ? Text(key) : std::string(); }
    // A number may also come as a text.
    template <class T = int>
    T Whole(std::string_view key) const
    {
        // The limits of T go along, so that the cast below can't cut a number: 2147483648 is too
        // large for an int but fits a std::int64_t.
        auto number = Boxed(key).ToInteger(std::numeric_limits<T>::min(), std::numeric_limits<T>::max());
        if (!number)
            Fail(key, "is not a whole number, or is too large");
        return static_cast<T>(*number);
    }
    bool Flag(std::string_view key) const
    {
        auto flag = Boxed(key).ToBool();
        if (!flag)
            Fail(key, "is neither true nor false");
        return *flag;
    }
    // The object is packed as a text inside the JSON, so it is parsed a second time after Text has
    // unpacked it.
    BoxedMap Attributes(std::string_view key) const { return PayloadReader::ParseAttributes(Text(key)); }
    std::optional<CreativeResource> Resource(std::string_view key) const
    {
        // Null means that there is no resource; leaving the key out is an error.
        auto& value = At(key);
        return value.is_null() ? std::nullopt : std::optional(PayloadReader::ParseCreativeResource(value));
    }

private:
    BoxedValue Boxed(std::string_view key) const
    {
        BoxedValue value;
        JsonReader(std::string(_what)).Read(At(key), value);
        return value;
    }
    // As it never returns, At may use the found entry, and Whole and Flag their optional, right
    // after the check.
    [[noreturn]] void Fail(std::string_view key, std::string_view problem) const
    {
        throw JsonError(fmt::format("{}: \"{}\" {}", _what, key, problem));
    }

    // Both members only refer to what the caller owns, so a Payload must not outlive the JSON or
    // the description it was made with.
    const Json& _json;
    std::string_view _what;
};

std::shared_ptr<const ProductDef> ParseProduct(const Json& json)
{
    Payload entry(json, "A product");
    // Read first, so that errors in the context can name the product.
    auto id = entry.Text("productId");
    BoxedMap context;
    // The key has to be there, but a value that is not an object, such as null, leaves the context
    // empty.
    if (auto& value = entry.At("productContext"); value.is_object())
        JsonReader("The context of " + id).Read(value, context);
    std::shared_ptr<const ProductCreative> card;
    // A card that is missing or null leaves the pointer null, so users of a product have to expect
    // one without a card.
    if (auto found = json.find("cardCreative"); found != json.end() && !found->is_null())
        card = std::make_shared<const ProductCreative>(PayloadReader::ParseCardCreative(*found));

    // Kept as a number, so that one matching no case gets past the switch and is named in the
    // error at the end.
    auto type = entry.Whole("productType");
    switch (static_cast<ProductType>(type)) {
    case ProductType::Consumable:
    case ProductType::NonConsumable:
        return std::make_shared<InAppProduct>(id, type == static_cast<int>(ProductType::Consumable), card, context);
    case ProductType::Subscription:
        return std::make_shared<SubscriptionProduct>(id, card, context);
    case ProductType::Rewarded:
        // The count is demanded of this type alone; other products may lack it.
        return std::make_shared<RewardProduct>(id, entry.Whole("count"), card, context);
    case ProductType::Bonus:
        return std::make_shared<BonusProduct>(id, card, context);
    case ProductType::Info:
        return std::make_shared<InfoProduct>(id, card, context);
    case ProductType::ExternalLink:
        return std::make_shared<ExternalLinkProduct>(id, entry.TextOr("link"), card, context);
    case ProductType::InternalLink:
        return std::make_shared<InternalLinkProduct>(id, entry.TextOr("link"), card, context);
    case ProductType::CrossPromo:
        return std::make_shared<CrossPromoProduct>(id, entry.TextOr("promoAppPackageName"), entry.TextOr("promoAppUrl"),
                                                   std::vector<std::string>(), card, context);
    }
    throw JsonError("Invalid product type: " + std::to_string(type));
}

// An empty text is a list without entries, while a text holding a single object is an error.
Json ParseList(const std::string& text, std::string_view what)
{
    if (JsonFacade::IsNullOrEmpty(text))
        return Json::array();
    auto list = ParseJson(text, what);
    if (!list.is_array())
        throw JsonError(fmt::format("{}: expected a list", what));
    return list;
}

} // namespace

ProductList PayloadReader::ParseCampaignProducts(const std::string& json)
{
    ProductList products;
    // One unreadable product throws out of the loop, and the products read before it are lost with
    // it.
    for (auto& entry : ParseList(json, "The products"))
        products.push_back(ParseProduct(entry));
    return products;
}

std::vector<LtoInfo> PayloadReader::ParseLtoItemsList(const std::string& json)
{
    std::vector<LtoInfo> offers;
    for (auto& entry : ParseList(json, "The offers")) {
        // The try stands inside the loop, so if the second of three offers is unreadable, the
        // first and third are still returned in order. A text that is no list fails in ParseList,
        // outside the try, and does throw.
        try {
            offers.push_back(ParseLtoItem(entry));
        } catch (const JsonError& error) {
            OrbiskLogger::Get(LoggingScope::Lto).LogError(std::string("An offer was left out. ") + error.what());
        }
    }
    return offers;
}

LtoInfo PayloadReader::ParseLtoItem(const Json& json)
{
    Payload offer(json, "An offer");
    // The fields are read in the order written, so the error names the first unfit one. The times
    // are read in 64 bits, since seconds beyond 2147483647 don't fit an int.
    return {.Spot = offer.Text("spot"),
            .CampaignName = offer.Text("name"),
            .StartTime = UnixTimestamp::ToDateTime(offer.Whole<std::int64_t>("startTimeSec")),
            .EndTime = UnixTimestamp::ToDateTime(offer.Whole<std::int64_t>("endTimeSec")),
            .BadgeCreative = ParseBadgeCreative(offer.At("badgeCreative"))};
}

// Apart from a null resource, every part has to be present. A JsonError from here makes
// ParseLtoItemsList drop the whole offer, not just its badge.
LtoBadgeCreative PayloadReader::ParseBadgeCreative(const Json& json)
{
    Payload badge(json, "An offer's badge");
    return {.Tag = badge.Text("tag"),
            .Title = badge.Text("title"),
            .LabelText = badge.Text("labelText"),
            .Resource = badge.Resource("resource"),
            .Placeholder = badge.Text("placeholder"),
            .HasTimer = badge.Flag("hasTimer"),
            .LastMinutesTimer = badge.Whole("lastMinutesTimer"),
            .Attributes = badge.Attributes("attributes")};
}

ProductCreative PayloadReader::ParseCardCreative(const Json& json)
{
    Payload card(json, "A product's card");
    return {.Title = card.Text("title"),
            .Text = card.Text("labelText"),
            .Resource = card.Resource("resource"),
            .ActionButton = card.Text("actionButton"),
            .CloseButton = card.Text("closeButton"),
            .Attributes = card.Attributes("attributes")};
}

CreativeResource PayloadReader::ParseCreativeResource(const Json& json)
{
    Payload resource(json, "A resource");
    return {static_cast<ArtifactType>(resource.Whole("type")), resource.Text("url")};
}

BoxedMap PayloadReader::ParseAttributes(const std::string& text)
{
    BoxedMap attributes;
    if (JsonFacade::IsNullOrEmpty(text))
        return attributes;
    auto json = ParseJson(text, "The attributes");
    // Valid JSON of another kind is passed over without an error: "[1, 2]" gives an empty map.
    if (json.is_object())
        JsonReader("The attributes").Read(json, attributes);
    return attributes;
}

} // namespace Corvanne::Orbisk
