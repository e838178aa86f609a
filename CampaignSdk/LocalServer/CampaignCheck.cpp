#include "CampaignSdk/LocalServer/CampaignCheck.hpp"

#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/Storage/LocalStorage.hpp"
#include "Engine/Web.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

using Utilities::JsonError;

namespace {

constexpr std::size_t LongestText = 2000, LongestLabel = 12; // a badge's ribbon has room for so many letters
constexpr double LongestWait = 30;                           // seconds that a player may be kept waiting

// In a list each product stands for itself; elsewhere they belong together.
bool IsList(const LocalCampaign& campaign)
{
    return campaign.screen.screenId == "default_store" || campaign.screen.screenId == "default_news_feed";
}

std::size_t CountLetters(const std::string& text)
{
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
}

} // namespace

void CampaignCheck::Check(const Json& json, LocalCampaign& campaign)
{
    for (auto& [key, value] : json.items()) {
        Step step(_reader, key);
        if (key != "products")
            CheckTexts(value);
        if (key == "screen")
            CheckScreen(campaign.screen);
        if (key == "splashscreen") {
            CheckSeconds("minTime", campaign.splashscreen.minTime);
            CheckSeconds("exactTime", campaign.splashscreen.exactTime);
        }
    }
    auto products = std::exchange(campaign.products.value, {});
    Step step(_reader, "products");
    for (std::size_t i = 0; i < products.size(); ++i) {
        try {
            Step entry(_reader, fmt::format("[{}]", i));
            CheckProduct(json.at("products")[i], products[i]);
            campaign.products.value.push_back(std::move(products[i]));
        } catch (const JsonError& mistake) {
            if (!IsList(campaign))
                throw;
            _tell(LogKind::Error, mistake.what());
        }
    }
}

void CampaignCheck::CheckProduct(const Json& json, const LocalProduct& product)
{
    CheckTexts(json);
    if (product.productId.empty())
        Refuse("productId", "a product needs a name");
    using enum ProductType;
    bool isSold = product.productType == Consumable || product.productType == NonConsumable ||
                  product.productType == Subscription;
    if (isSold && !Game.Sells(product.productId))
        Refuse("productId", "Store.json doesn't sell \"" + product.productId + '"');
    if (auto context = json.find("productContext"); context != json.end() && context->contains("items")) {
        Step inContext(_reader, "productContext"), inItems(_reader, "items");
        CheckItems(context->at("items"));
    }
    if (product.cardCreative && product.cardCreative->resource && !HasFile(product.cardCreative->resource->url))
        Warn("cardCreative.resource.url", "there is no such picture");
}

// An item that lists others stands for these, whatever its name.
void CampaignCheck::CheckItems(const Json& items)
{
    for (std::size_t i = 0; items.is_array() && i < items.size(); ++i) {
        auto& item = items[i];
        Step step(_reader, fmt::format("[{}]", i));
        if (item.is_object() && item.contains("items")) {
            Step inside(_reader, "items");
            CheckItems(item.at("items"));
        } else if (auto bonus = item.is_object() ? item.find("bonus") : item.end();
                   bonus != item.end() && bonus->is_string()) {
            auto count = item.find("count");
            auto quantity = count != item.end() && count->is_number() ? count->get<float>() : 0;
            if (!Game.Gives({*bonus, quantity}))
                _reader.Fail(fmt::format("the game can't give {} \"{}\"", quantity, bonus->get<std::string>()));
        }
    }
}

void CampaignCheck::CheckGifts(const Json& json)
{
    if (!json.is_structured())
        return;
    for (auto& [key, value] : json.items()) {
        Step step(_reader, json.is_array() ? "[" + key + "]" : key);
        if (key != "items") {
            CheckGifts(value);
            continue;
        }
        try {
            CheckItems(value);
        } catch (const JsonError& mistake) {
            _tell(LogKind::Error, mistake.what());
        }
    }
}

void CampaignCheck::CheckTexts(const Json& json)
{
    if (json.is_string() && json.get_ref<const std::string&>().size() > LongestText)
        _reader.Fail(fmt::format("a text may have {} letters", LongestText));
    if (json.is_structured())
        for (auto& [key, value] : json.items()) {
            Step step(_reader, json.is_array() ? "[" + key + "]" : key);
            CheckTexts(value);
        }
}

void CampaignCheck::CheckScreen(const LocalScreen& screen)
{
    if (screen.type.value == ScreenType::Bundle || screen.type.value == ScreenType::Image) {
        if (!HasFile(screen.portraitUrl))
            Refuse("portraitUrl", "there is no such file");
        if (!HasFile(screen.landscapeUrl))
            Refuse("landscapeUrl", "there is no such file");
    }
    CheckSeconds("buttonCloseTimeout", screen.buttonCloseTimeout);
}

void CampaignCheck::CheckSeconds(const char* member, double seconds)
{
    if (seconds > LongestWait)
        Refuse(member, fmt::format("nobody waits longer than {} seconds", LongestWait));
}

void CampaignCheck::Check(const Json& json, const LocalOffer& offer)
{
    CheckTexts(json);
    if (offer.hours <= 0)
        Refuse("hours", "an offer needs some time");
    if (CountLetters(offer.badgeCreative.labelText) > LongestLabel)
        Warn("badgeCreative.labelText", fmt::format("the badge has room for {} letters", LongestLabel));
    if (!HasFile(offer.badgeCreative.resource.url))
        Warn("badgeCreative.resource.url", "there is no such picture: the badge shows that of its spot");
}

bool CampaignCheck::HasFile(const std::string& address)
{
    auto path = Web::FileAt(address);
    std::error_code ignored;
    return address.empty() || !path || !LocalStorage<AssetBundle>::GetFilePathInStreamingAssets(address).empty() ||
           std::filesystem::exists(*path, ignored);
}

void CampaignCheck::Refuse(std::string_view place, const std::string& mistake)
{
    Step step(_reader, place);
    _reader.Fail(mistake);
}

void CampaignCheck::Warn(std::string_view place, const std::string& mistake)
{
    Step step(_reader, place);
    _tell(LogKind::Warning, _reader.Place() + ": " + mistake);
}

} // namespace Corvanne::Orbisk
