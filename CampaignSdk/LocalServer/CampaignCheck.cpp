/*
 * Checks campaigns, offers and remote settings written as JSON and tells of mistakes through a
 * callback. The reader first fills the entry from the JSON; if Game has answers to give, the
 * content is then compared with what the game knows. Errors pass through the reader's handler to
 * Refuse, which counts them in _mistakes, while warnings are told without being counted, and an
 * entry is accepted if the count is zero. The count isn't cleared when a check begins, so an
 * object is meant for one entry. Attempt and Step keep track of the place that a message names.
 */
#include "CampaignSdk/LocalServer/CampaignCheck.hpp"

#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/Internal/PayloadReader.hpp"
#include "CampaignSdk/LocalServer/KnownFeature.hpp"
#include "CampaignSdk/LocalServer/KnownScreen.hpp"
#include "CampaignSdk/Storage/LocalStorage.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Engine/Web.hpp"
#include "Utilities/DictionaryExtensions.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

constexpr std::ptrdiff_t LongestText = 2000, LongestLabel = 12; // a badge's ribbon has room for so many letters
constexpr double LongestWait = 30;                              // seconds that a player may be kept waiting
constexpr char UnknownSetting[] = "the game knows no setting of this name";

// In a list each product stands for itself; elsewhere they belong together.
bool IsList(const LocalCampaign& campaign)
{
    return campaign.screen.screenId == "default_store" || campaign.screen.screenId == "default_news_feed";
}

// Counts the letters of UTF-8 text by leaving out continuation bytes, which have the bits
// 10xxxxxx. "é" is stored as C3 A9: the first byte counts, the second doesn't, which makes one
// letter.
std::ptrdiff_t CountLetters(const std::string& text)
{
    return std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
}

// Texts for players have blanks or capitals, or are a number such as "1.99"; "news.gift.title" is none of these.
bool IsKeyOfText(std::string_view text)
{
    auto isPart = [](char letter) { return std::islower(letter) || std::isdigit(letter) || letter == '_'; };
    bool hasDot = false, isInside = false;
    // Rules out numbers: "1.99" consists of digits and a dot and would otherwise pass the loop
    // below as a key.
    if (std::ranges::none_of(text, [](unsigned char letter) { return std::islower(letter); }))
        return false;
    for (unsigned char letter : text) {
        // A dot has to follow a part, so ".news" and "news..gift" are no keys, and a blank or a
        // capital ends the search at once.
        if (letter == '.' ? !isInside : !isPart(static_cast<char>(letter)))
            return false;
        isInside = letter != '.';
        hasDot |= !isInside;
    }
    // After a closing dot isInside is false, so "done." counts as a text, and so does "news",
    // which has no dot.
    return hasDot && isInside;
}

bool IsSetting(std::string_view name)
{
    return Vocabulary::Has(Vocabulary::Use::Setting, name) || Vocabulary::Has(Vocabulary::Use::Text, name);
}

// Only mixed campaigns have products of several kinds.
bool MayHave(CampaignType campaign, ProductType product)
{
    using enum CampaignType;
    switch (campaign) {
    case Subscription:
    case LtoSubscription:
        return product == ProductType::Subscription;
    case RewardedVideo:
    case LtoRewardedVideo:
        return product == ProductType::Rewarded;
    case InApp:
    case LtoInApp:
        return product == ProductType::Consumable || product == ProductType::NonConsumable;
    case Bonus:
    case LtoBonus:
        return product == ProductType::Bonus;
    // Types not named above restrict nothing. Read relies on this when it asks about Info to find
    // out whether a campaign is tied to one sort of product.
    default:
        return true;
    }
}

[[noreturn]] void FailMissing(const Json& map, JsonReader& reader, const std::string& mistake)
{
    KnownFeature::FailMissing(map, reader, mistake, IsSetting, UnknownSetting);
}

} // namespace

CampaignCheck::CampaignCheck(const std::string& file, std::string place, Tell tell)
    : _file(file), _place(std::move(place)), _tell(std::move(tell)), _reader(file, {.refuseUnknownKeys = true})
{
    // The handler holds the address of this object, so the object must stay where it is for as
    // long as the reader is used.
    _reader.onError = [this](const std::string& mistake) { Refuse(mistake); };
}

void CampaignCheck::Refuse(const std::string& mistake)
{
    ++_mistakes;
    _tell(LogKind::Error, mistake);
}

template <class Entry>
void CampaignCheck::ReadEntry(const Json& json, Entry& entry)
{
    _reader.Read(json, entry);
    entry.source = _reader.Place();
    // The missing name is told only if nothing else went wrong, because an earlier mistake may be
    // the reason that it is empty.
    if (entry.name.empty() && _mistakes == 0)
        _reader.Fail("it has no name");
}

// ---- Campaigns

bool CampaignCheck::Read(const Json& json, LocalCampaign& campaign)
{
    _reader.Attempt(_place, [&] {
        auto members = json;
        // The products are taken out of a copy and read one by one further down, so that a mistake
        // in one of them doesn't keep the others from being checked.
        if (json.is_object())
            members.erase("products");
        ReadEntry(members, campaign);
        // Without Game.Gives there is no game to ask, and only the form of the JSON is checked.
        if (Game.Gives)
            CheckCampaign(members, campaign);
        if (auto products = json.find("products"); products != json.end())
            _reader.Attempt("products", [&] { ReadProducts(*products, campaign); });
        // InApp, for example, may not have Info products and so counts as a sale. The mixed types
        // allow every kind and have to be named here.
        bool isSale = campaign.type.value == CampaignType::Mixed || campaign.type.value == CampaignType::LtoMixed ||
                      !MayHave(campaign.type.value, ProductType::Info);
        if (Game.Gives && isSale && !campaign.spot.empty() && json.value("products", Json::array()).empty())
            Warn("products", "there is nothing to be had");
        // The check of the screen needs the campaign as a whole, so it waits until nothing is
        // wrong with the parts.
        if (Game.Gives && _mistakes == 0)
            CheckShowing(campaign);
    });
    return _mistakes == 0;
}

void CampaignCheck::CheckCampaign(const Json& json, const LocalCampaign& campaign)
{
    CheckTexts(json);
    if (campaign.spot.empty() && json.contains("screen")) // a name alone takes the game's away
        Warn("spot", "without one it never comes");
    // A condition is a plain value or a record with a number under "from": 3 and {"from": 3} pass,
    // a list or {"from": "3"} is refused.
    for (auto& [name, value] : campaign.conditions)
        if (!Vocabulary::Has(Vocabulary::Use::Parameter, name))
            Warn("if." + name, "no moment of the game tells this");
        else if (value.is_structured() && !(value.contains("from") && value["from"].is_number()))
            FailAt("if." + name, "expected a value, or {\"from\": 3}");
    CheckScreen(campaign.screen, json.value("screen", Json::object()));
    CheckSeconds("splashscreen.minTime", campaign.splashscreen.minTime);
    CheckSeconds("splashscreen.exactTime", campaign.splashscreen.exactTime);
}

void CampaignCheck::ReadProducts(const Json& json, LocalCampaign& campaign)
{
    if (!json.is_array())
        _reader.FailExpected("a list", json);
    for (std::size_t i = 0; i < json.size(); ++i) {
        LocalProduct product;
        // Remembers the count, so that the mistakes of this product can be told from earlier ones.
        int before = _mistakes;
        _reader.Attempt(fmt::format("[{}]", i), [&] {
            _reader.Read(json[i], product);
            if (Game.Gives && _mistakes == before)
                CheckProduct(json[i], product, campaign);
        });
        // A faulty product is left out. In a list its mistakes are then taken back: if the count
        // went from 0 to 2 it returns to 0, and the campaign is still accepted, though the errors
        // have been told. Elsewhere they stay and the whole campaign is refused.
        if (_mistakes == before)
            campaign.products.value.push_back(std::move(product));
        else if (IsList(campaign))
            _mistakes = before;
    }
}

void CampaignCheck::CheckProduct(const Json& json, const LocalProduct& product, const LocalCampaign& campaign)
{
    CheckTexts(json);
    // The store is asked only about a product whose kind fits the campaign and that has a name, so
    // one wrong member doesn't bring several messages.
    if (!MayHave(campaign.type.value, product.productType))
        FailAt("productType", "only a mixed campaign may have such products as well");
    else if (product.productId.empty())
        FailAt("productId", "a product needs a name");
    else
        CheckSale(product);
    _reader.Attempt("productContext", [&] {
        // A missing context is treated as an empty one, so that a sold product without it is still
        // found to give nothing.
        auto context = json.value("productContext", Json::object());
        CheckWhatItGives(context, product, campaign);
        CheckOldPrice(product);
        CheckCounts(product);
        CheckNames(context);
    });
    if (product.cardCreative)
        _reader.Attempt("cardCreative", [&] { CheckCard(*product.cardCreative); });
}

void CampaignCheck::CheckSale(const LocalProduct& product)
{
    using enum ProductType;
    // Links are checked for where they lead and never reach the store. The kinds that are sold go
    // on to it, and the rest need neither.
    switch (product.productType) {
    case InternalLink:
    case ExternalLink:
        if (product.link.empty() && product.productContext.empty())
            Warn("link", "it leads nowhere");
        else if (product.productType == ExternalLink && !product.link.empty() && !product.link.contains(':'))
            Warn("link", "expected an address such as https://example.com");
        else if (product.productType == InternalLink && !product.link.empty() &&
                 !product.link.contains(InternalLinkProduct::OpenSpot) &&
                 !Vocabulary::Has(Vocabulary::Use::Link, product.link))
            Warn("link", "the game knows no such place, and goes home");
        return;
    case Consumable:
    case NonConsumable:
    case Subscription:
        break;
    default:
        return;
    }
    // Unknown is told and counted, OtherKind is only a warning, and Refused adds to the count
    // without a message from here.
    auto sale = Game.Sells(product.productId, product.productType);
    if (sale == Sale::Unknown)
        FailAt("productId", "Store.json doesn't sell \"" + product.productId + '"');
    else if (sale == Sale::OtherKind)
        Warn("productType", "Store.json sells it as another kind");
    else if (sale == Sale::Refused)
        ++_mistakes;
}

void CampaignCheck::CheckCard(const LocalCard& card)
{
    CheckText("title", card.title);
    CheckText("labelText", card.labelText);
    CheckText("actionButton", card.actionButton);
    if (card.resource && !HasFile(card.resource->url))
        Warn("resource.url", "there is no such picture");
}

void CampaignCheck::CheckWhatItGives(const Json& context, const LocalProduct& product, const LocalCampaign& campaign)
{
    // If an item has already failed, the complaint that nothing is given would only follow from
    // that, so it is held back.
    int before = _mistakes;
    if (auto items = context.find("items"); items != context.end())
        _reader.Attempt("items", [&] { CheckItems(_reader, *items); });
    using enum ProductType;
    // Only these two kinds have to give something. A subscription may come without payouts.
    bool isSold = product.productType == Consumable || product.productType == NonConsumable;
    bool isPremium = DictionaryExtensions::GetString(campaign.screen.attributes.value, "product_id") ==
                     product.productId; // it opens what others give
    if (_mistakes == before && isSold && !isPremium && !product.productContext.contains("wheel_rewards") &&
        ProductDef::PayoutsOf(product.productContext).empty())
        FailMissing(context, _reader, "it gives nothing");
}

// As the game counts them. An item that lists others stands for these, whatever its name.
void CampaignCheck::CheckItems(JsonReader& reader, const Json& items)
{
    if (!items.is_array())
        reader.FailExpected("a list", items);
    for (std::size_t i = 0; i < items.size(); ++i)
        reader.Attempt(fmt::format("[{}]", i), [&] {
            auto& item = items[i];
            if (auto inside = item.find("items"); inside != item.end())
                return void(reader.Attempt("items", [&] { CheckItems(reader, *inside); }));
            // The item is wrapped as a list of one, {"items": [item]}, and read like a product's
            // context. Its payout thus comes from the same PayoutsOf that CheckWhatItGives uses.
            BoxedMap context;
            reader.Read({{"items", Json::array({item})}}, context);
            auto payouts = ProductDef::PayoutsOf(context);
            if (payouts.empty())
                FailMissing(item, reader, "it names no bonus");
            if (!Game.Gives(payouts.front()))
                reader.Fail(
                    fmt::format("the game can't give {} \"{}\"", payouts.front().Quantity, payouts.front().Type));
        });
}

void CampaignCheck::CheckOldPrice(const LocalProduct& product)
{
    auto factor = product.productContext.find("old_price_multiplier");
    // A value that isn't a number counts as 0 and fails, as does 1 itself; 1.5 passes. Without the
    // setting there is nothing to check.
    if (factor != product.productContext.end() && factor->second.ToDouble().value_or(0) <= 1)
        FailAt("old_price_multiplier", "the old price has to be higher: expected a number above 1");
}

void CampaignCheck::CheckCounts(const LocalProduct& product)
{
    // A missing count is fine, but 0.5, or a text that is no number and so counts as 0, brings a
    // warning.
    for (auto name : {"available_for_getting", "progress_bar_points"})
        if (auto count = product.productContext.find(name);
            count != product.productContext.end() && count->second.ToDouble().value_or(0) < 1)
            Warn(name, "expected a number of 1 or more");
}

void CampaignCheck::CheckScreen(const LocalScreen& screen, const Json& json)
{
    _reader.Attempt("screen", [&] {
        // HasFile answers true for an empty address, so these errors concern a file that is named
        // but can't be found, not one that was left out.
        if (screen.type.value == ScreenType::Bundle || screen.type.value == ScreenType::Image) {
            if (!HasFile(screen.portraitUrl))
                FailAt("portraitUrl", "there is no such file");
            if (!HasFile(screen.landscapeUrl))
                FailAt("landscapeUrl", "there is no such file");
        }
        if (screen.type.value == ScreenType::Custom && screen.screenId.empty())
            FailAt("screenId", "which screen is it?");
        // The two are joined to ask with one test whether either is filled.
        if (screen.type.value == ScreenType::NoUI && !(screen.screenId + screen.portraitUrl).empty())
            FailAt("type", "without a type there is no screen");
        CheckSeconds("buttonCloseTimeout", screen.buttonCloseTimeout);
        if (screen.bgBlurred)
            Warn("bgBlurred", "the game blurs nothing behind a screen");
        auto game = DictionaryExtensions::GetString(screen.attributes.value, "screen_id");
        if (screen.type.value == ScreenType::Bundle && !game.empty() && !Game.Plays(game))
            FailAt("attributes.screen_id", "the game has no offer \"" + game + '"');
        if (auto attributes = json.find("attributes"); attributes != json.end())
            _reader.Attempt("attributes", [&] { CheckNames(*attributes); });
    });
}

void CampaignCheck::CheckShowing(const LocalCampaign& campaign)
{
    // Screens that KnownScreen has no check for pass without further questions.
    auto check = KnownScreen::Find(campaign.screen.screenId);
    if (!check)
        return;
    // The check takes products as PayloadReader parses them, so they are written out as text and
    // read back.
    auto products = JsonWriter().Write(campaign.products).get<std::string>();
    auto tell = [this](const std::string& mistake) { _tell(LogKind::Warning, _reader.Place() + ": " + mistake); };
    try {
        check(campaign.screen.attributes.value, PayloadReader::ParseCampaignProducts(products), tell);
    } catch (const std::invalid_argument& problem) {
        // Turns the exception into a mistake at this place, so that it counts against the
        // campaign. Exceptions of other types aren't caught here.
        _reader.Fail(problem.what());
    }
}

void CampaignCheck::CheckSeconds(const char* member, double seconds)
{
    // The limit itself is allowed: 30 passes, 30.5 doesn't.
    if (seconds > LongestWait)
        FailAt(member, fmt::format("nobody waits longer than {} seconds", LongestWait));
}

// ---- Offers

bool CampaignCheck::Read(const Json& json, LocalOffer& offer)
{
    _reader.Attempt(_place, [&] {
        ReadEntry(json, offer);
        // A campaign is compared with the game even after a faulty read; an offer only after one
        // without mistakes.
        if (Game.Gives && _mistakes == 0)
            CheckOffer(json, offer);
    });
    return _mistakes == 0;
}

void CampaignCheck::CheckOffer(const Json& json, const LocalOffer& offer)
{
    CheckTexts(json);
    if (offer.hours <= 0)
        FailAt("hours", "an offer needs some time");
    if (offer.startsAfterHours < 0)
        FailAt("startsAfterHours", "it can't have begun before it is read");
    // The raw number is compared with the one that was read, so a fraction lost in reading is
    // noticed. The offer must also fit between two starts: 30 hours with everyDays 1 fails, as 24
    // is less than 30, while everyDays 2 gives 48 and passes. With 0 the length doesn't matter.
    if (auto days = json.find("everyDays"); days != json.end() && days->is_number() && *days != offer.everyDays)
        FailAt("everyDays", "expected whole days");
    else if (offer.everyDays < 0 || (offer.everyDays > 0 && offer.everyDays * 24.0 < offer.hours))
        FailAt("everyDays", "it can't begin again before it has ended");
    auto& badge = offer.badgeCreative;
    if (CountLetters(badge.labelText) > LongestLabel)
        Warn("badgeCreative.labelText", fmt::format("the badge has room for {} letters", LongestLabel));
    bool hasSpotPicture = HasFile(fmt::format("default_spot_{}.png", offer.spot));
    // An empty address passes HasFile, so this branch is for a picture that is named but not
    // found. The next one is for a badge that names none at all.
    if (!HasFile(badge.resource.url))
        Warn("badgeCreative.resource.url", hasSpotPicture ? "there is no such picture: the badge shows that of its spot"
                                                          : "there is no such picture, and no badge");
    else if (badge.resource.url.empty() && badge.attributes.value.empty() && !hasSpotPicture)
        Warn("badgeCreative", "there is no badge: it names no picture, and its spot has none");
    auto creative = json.value("badgeCreative", Json::object());
    if (auto attributes = creative.find("attributes"); attributes != creative.end())
        _reader.Attempt("badgeCreative.attributes", [&] { CheckNames(*attributes); });
}

// ---- The remote configuration

bool CampaignCheck::Accepts(const Json& json)
{
    // With no game to ask, every setting is accepted unread.
    if (!Game.Gives)
        return true;
    auto read = [&](JsonReader& reader) {
        reader.Attempt(_place, [&] {
            // The place is the name of the setting. A known feature brings its own check; other
            // names are left to the game, and one that it doesn't know is a warning, not a reason
            // to refuse.
            if (auto check = KnownFeature::Find(_place))
                check(json, reader);
            else if (!Game.Sets(_place, json, reader))
                _tell(LogKind::Warning, reader.Place() + ": " + UnknownSetting);
        });
    };
    JsonReader asTheGame(_file, {.skipNulls = false, .refuseNullIntegers = true});
    // This reading decides: its mistakes go to Refuse and are counted. The strict reading further
    // down gets a handler that bypasses the count, so it can't turn the setting down.
    asTheGame.onError = _reader.onError;
    read(asTheGame);
    asTheGame.Attempt(_place, [&] { CheckGifts(asTheGame, json); });
    if (_mistakes > 0)
        return false;
    // There may be more than the game reads, but its makers may think that it does.
    JsonReader strict(_file, {.refuseUnknownKeys = true});
    strict.onError = [this](const std::string& mistake) { _tell(LogKind::Warning, mistake); };
    read(strict);
    return true;
}

void CampaignCheck::CheckGifts(JsonReader& reader, const Json& json)
{
    // Walks through the whole tree, since gifts may stand at any depth. A list called "items" is
    // handed to CheckItems, which follows nested lists itself. For an array the keys are the
    // indexes, so the place reads "[0]".
    if (json.is_structured())
        for (auto& [key, value] : json.items())
            reader.Attempt(json.is_array() ? "[" + key + "]" : key, [&] {
                if (key == "items" && value.is_array())
                    CheckItems(reader, value);
                else
                    CheckGifts(reader, value);
            });
}

// ---- Names, texts and files

// A list holds records with names of the game; the names in a map that a setting holds are the makers' own.
void CampaignCheck::CheckNames(const Json& json)
{
    if (!json.is_object())
        return;
    for (auto& [name, value] : json.items()) {
        if (!IsSetting(name))
            Warn(name, UnknownSetting);
        else if (Vocabulary::Has(Vocabulary::Use::Text, name) && value.is_string())
            CheckText(name, value);
        // Entries of a list are looked into, and those that aren't records return at once. In
        // {"a": [{"b": 1}]} both names are checked, in {"a": {"b": 1}} only "a".
        for (std::size_t i = 0; value.is_array() && i < value.size(); ++i) {
            // Both steps last until the nested call is done, so that its messages name the list
            // and the entry.
            Step list(_reader, name), entry(_reader, fmt::format("[{}]", i));
            CheckNames(value[i]);
        }
    }
}

void CampaignCheck::CheckTexts(const Json& json)
{
    // Every string value in the tree is measured, whatever its name: 2000 letters pass, 2001
    // don't.
    if (json.is_string() && CountLetters(json.get_ref<const std::string&>()) > LongestText)
        _reader.Fail(fmt::format("a text may have {} letters", LongestText));
    if (json.is_structured())
        for (auto& [key, value] : json.items())
            _reader.Attempt(json.is_array() ? "[" + key + "]" : key, [&] { CheckTexts(value); });
}

void CampaignCheck::CheckText(std::string_view place, const std::string& text)
{
    // A text that is written out needs no entry in the game, so only what looks like a key is
    // searched for.
    if (IsKeyOfText(text) && !Game.HasText(text))
        Warn(place, "there is no text \"" + text + '"');
}

bool CampaignCheck::HasFile(const std::string& address)
{
    auto path = Web::FileAt(address);
    std::error_code ignored;
    // False only for an address that stands for a path whose file is neither among the streaming
    // assets nor on the disk. An empty address, or one without a path, can't be looked up and
    // counts as present. The error code keeps exists from throwing.
    return address.empty() || !path || !LocalStorage<AssetBundle>::GetFilePathInStreamingAssets(address).empty() ||
           std::filesystem::exists(*path, ignored);
}

void CampaignCheck::FailAt(std::string_view place, const std::string& mistake)
{
    // Failing inside an Attempt of its own puts the place into the message and lets the caller go
    // on to its next check.
    _reader.Attempt(place, [&] { _reader.Fail(mistake); });
}

void CampaignCheck::Warn(std::string_view place, const std::string& mistake)
{
    // Adds the place for as long as the message is put together. Refuse isn't involved, so the
    // count stays as it is.
    Step step(_reader, place);
    _tell(LogKind::Warning, _reader.Place() + ": " + mistake);
}

} // namespace Corvanne::Orbisk
