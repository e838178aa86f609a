/*
 * Reads two files of settings and offers once, in the constructor, and afterwards only answers
 * questions from them. Products are indexed by id, each with a copy of its whole campaign, so that
 * an Offered can work out its limits, points and turns alone. Most answers depend on how many the
 * player had before: that number picks an entry from a list, and the goods written there are added
 * up by Put, Sum or OfStage. Nothing is counted here, so callers have to bring the right number.
 */
#include "Game/Walk/Worth.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Utilities/Json.hpp"

#include <algorithm>
#include <fmt/format.h>

namespace Corvanne::Pimbrel {

namespace {

using Json = Utilities::Json;

Json Read(const std::string& file)
{
    auto path = "StreamingAssets/" + file;
    return Utilities::ParseJson(Assets::Text(path), path);
}

// What is written at such a place, or nothing.
Json At(const Json& json, const char* place)
{
    // Null stands for a missing place; a loop over it does nothing, which lets callers iterate
    // without asking first.
    Json::json_pointer pointer(place);
    return json.contains(pointer) ? json.at(pointer) : Json();
}

void Put(Goods& goods, const Json& item, int times = 1)
{
    // Sets may hold sets. The factor is handed down and applied only to single things: 2 hops in a
    // set taken twice make 4.
    if (item.contains("items")) // a set
        for (auto& part : item["items"])
            Put(goods, part, times);
    else
        goods[item.at("bonus")] += item.at("count").get<int>() * times;
}

Goods Sum(const Json& items, int times = 1)
{
    // Things tied to a stage are left out, as they are paid when that stage is reached, through
    // OfStage.
    Goods goods;
    for (auto& item : items)
        if (!item.contains("stage"))
            Put(goods, item, times);
    return goods;
}

Goods OfStage(const Json& product, int stage)
{
    // Stages count from 1 in the file. Every item of the product must name one, or at() throws.
    Goods goods;
    for (auto& item : At(product, "/productContext/items"))
        if (item.at("stage") == stage)
            Put(goods, item);
    return goods;
}

// After the last one of a list comes the last one again.
const Json& Next(const Json& list, int before)
{
    // In a list of three, 0, 1 and 2 pick their own entries, and 5 picks the third again. An empty
    // list throws.
    return list.at(std::min(static_cast<std::size_t>(before), list.size() - 1));
}

// The wheel's or the dance's, in their order.
Json Spins(const Json& campaign)
{
    auto spins = At(campaign, "/screen/attributes/wheel_spin_list");
    return spins.is_null() ? At(campaign, "/screen/attributes/disco_spin_list") : spins;
}

} // namespace

Worth::Worth() : _settings(Read("RemoteConfig.json"))
{
    auto file = Read("Quellon-GPS.json");
    _offers = file.at("offers");
    // A product that stands in several campaigns stays with the first, since try_emplace doesn't
    // replace.
    for (auto& campaign : file.at("campaigns"))
        for (auto& product : campaign.value("products", Json::array()))
            _products.try_emplace(product.at("productId"), campaign, product);
}

int Worth::Offered::Limit() const
{
    bool isOfSteps = !At(Campaign, "/screen/attributes/screen_id").is_null();
    if (IsSold() || !isOfSteps)
        return 0;
    // For a wheel this is the number of its spins, the same for each of its products; IsNext
    // decides whose turn it is.
    if (auto spins = Spins(Campaign); !spins.is_null())
        return static_cast<int>(spins.size());
    auto limit = At(Product, "/productContext/available_for_getting");
    return limit.is_null() ? 1 : limit.get<int>();
}

bool Worth::Offered::IsNext(int hadOfCampaign) const
{
    auto spins = Spins(Campaign);
    if (spins.is_null())
        return true;
    // After the last spin nothing is next. The product_index counts from 1, so 1 means the first
    // product of the campaign.
    auto spin = static_cast<std::size_t>(hadOfCampaign);
    return spin < spins.size() &&
           Campaign["products"].at(spins[spin]["product_index"].get<std::size_t>() - 1) == Product;
}

int Worth::Offered::Points() const
{
    auto points = At(Product, "/productContext/progress_bar_points");
    return points.is_null() ? 0 : points.get<int>();
}

const Worth::Offered& Worth::Find(const std::string& product) const
{
    // The index knows only plain ids, so "star_pass@2026-01-29" is looked up as "star_pass".
    if (auto found = _products.find(WithoutDay(product)); found != _products.end())
        return found->second;
    throw std::out_of_range("no maker wrote of the product " + product);
}

Goods Worth::Of(const Offered& offered, int hadBefore) const
{
    auto screen = At(offered.Campaign, "/screen/screenId");
    int times = offered.Is("Rewarded") ? 2 : 1; // a film doubles gifts and chests
    if (screen == "daily_gift")
        return Sum(Next(_settings["daily_gift_config"]["grades"], hadBefore)["items"], times);
    if (screen == "progress_chest")
        return Sum(Next(_settings["progress_chest_config"], hadBefore)["items"], times);
    auto items = At(offered.Product, "/productContext/items");
    // A spin gives just one of the product's items: a bonus_reward_index of 3 picks items[2].
    if (auto spins = Spins(offered.Campaign); !spins.is_null() && !items.is_null())
        return Sum(Json::array({items.at(Next(spins, hadBefore)["bonus_reward_index"].get<std::size_t>() - 1)}));
    return Sum(items);
}

Goods Worth::OfBar(const Offered& offered, int from, int to) const
{
    Goods goods;
    // Costs are per stage, targets are their running sum: costs of 5 and 10 give targets of 5 and
    // 15. Going from 5 to 15 pays only the second stage, because the start is excluded and the end
    // included. Stretches that follow each other thus pay no stage twice.
    int stage = 0, target = 0;
    for (auto& cost : At(offered.Campaign, "/screen/attributes/stages")) {
        ++stage;
        target += cost.get<int>();
        if (from < target && target <= to)
            for (auto& [name, count] : OfStage(offered.Campaign["products"][0], stage))
                goods[name] += count;
    }
    return goods;
}

Goods Worth::OfPass(const std::string& track, int stage) const
{
    // Callers count stages from 0, the file from 1.
    return OfStage(Find("star_pass_" + track).Product, stage + 1);
}

int Worth::StagesOfPass(int stars) const
{
    int stages = 0;
    // What remains of the stars pays for one stage after the other: 12 stars at costs of 5 each
    // leave 7, then 2, then too few, so 2 stages. Exactly 0 left still completes a stage.
    for (auto& cost : At(Find("star_pass_free").Campaign, "/screen/attributes/stages"))
        if ((stars -= cost.get<int>()) < 0)
            break;
        else
            ++stages;
    return stages;
}

std::vector<std::string> Worth::PresentsAfter(const Offered& offered) const
{
    std::vector<std::string> presents;
    auto screen = At(offered.Campaign, "/screen/attributes/screen_id");
    if (screen != "endless_promo_chain_offers" && screen != "endless_promo_order_open_offers")
        return presents;
    auto& products = offered.Campaign["products"];
    // The product has to be in its own campaign's list, as it is when it came from Find. The
    // presents end at the first product that isn't a "Bonus".
    auto next = std::ranges::find(products, offered.Product);
    while (++next != products.end() && next->at("productType") == "Bonus")
        presents.push_back(next->at("productId"));
    return presents;
}

Worth::Times Worth::TimesOf(const std::string& campaign) const
{
    constexpr double day = 24; // hours
    // Days become hours here: everyDays of 7 gives 168. A campaign without an offer gets the
    // defaults, so it starts at 0 and never ends.
    for (auto& offer : _offers)
        if (offer.at("name") == campaign)
            return {offer.value("startsAfterHours", 0.0), offer.at("hours"), offer.value("everyDays", 0) * day};
    return {};
}

Goods Worth::OfDailyChest(int hadBefore, bool isDoubled) const
{
    return Sum(Next(_settings["daily_challenge_config"], hadBefore)["items"], isDoubled ? 2 : 1);
}

double Worth::SecondsToGift(int hadBefore) const
{
    // The same entry from which Of takes the gift's items, so the waiting time and the content
    // belong together.
    return Next(_settings["daily_gift_config"]["grades"], hadBefore)["daily_gift_time"];
}

int Worth::BoardsToChest(int hadBefore) const
{
    return Next(_settings["progress_chest_config"], hadBefore)["progress_chest_capacity"];
}

int Worth::DaysToChest(int hadBefore) const
{
    // Unlike the other lists, this one doesn't repeat its last entry: no number of won days
    // reaches the maximum, so the month has no further chest.
    auto& chests = _settings["daily_challenge_config"];
    return hadBefore < std::ssize(chests)
               ? chests[static_cast<std::size_t>(hadBefore)]["daily_challenge_capacity"].get<int>()
               : std::numeric_limits<int>::max();
}

} // namespace Corvanne::Pimbrel
