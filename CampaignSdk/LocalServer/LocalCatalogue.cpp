/*
 * Merges the campaigns, offers and features that come with the game with those in the data folder,
 * and brings them to the present moment. Refresh rebuilds all lists from the files' contents: it
 * reads entries, checks them against each other, moves repeating offers to their current round and
 * takes out presents that the player already has. The preferences keep what must outlast a run:
 * when an offer was first read, which rounds are done and what was taken. IsOutdated tells when
 * time alone has made the lists stale, and noting or forgetting a present refreshes them at once.
 */
#include "CampaignSdk/LocalServer/LocalCatalogue.hpp"

#include "CampaignSdk/LocalServer/LocalServer.hpp"
#include "CampaignSdk/LocalServer/OfferRound.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Engine/Application.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/Time.hpp"
#include "Utilities/CalendarDay.hpp"
#include "Utilities/DictionaryExtensions.hpp"

#include <array>
#include <cmath>
#include <fmt/format.h>
#include <ranges>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

// The names that may stand at the top of a campaigns file; any other is told as a mistake.
constexpr std::array Parts{"campaigns", "offers", "server"};

} // namespace

LocalCatalogue::LocalCatalogue(const std::filesystem::path& campaigns, const std::filesystem::path& features)
    : _packagedCampaigns(campaigns),
      _ownCampaigns(Application::DataFolder() / "Campaigns.json"),
      _packagedFeatures(features),
      _ownFeatures(Application::DataFolder() / "RemoteConfig.json")
{
    // A missing file counts as "{}", which is also what EditedFile starts with, so its Refresh
    // would report nothing new. Without this line the server would then never be given its
    // defaults.
    LocalServer::Read(Json::object(), {});
}

void LocalCatalogue::Refresh()
{
    _packagedFeatures.Refresh();
    _ownFeatures.Refresh();
    _packagedCampaigns.Refresh();
    // The settings of the server are read only when this file has changed; a broken text leaves
    // the earlier ones in force.
    if (_ownCampaigns.Refresh())
        LocalServer::Read(_ownCampaigns.Content().value("server", Json::object()), _ownCampaigns.Name());
    // What was told at the last Refresh is kept for comparison, so that a mistake that is still
    // there isn't logged again.
    _oldMistakes = std::exchange(_mistakes, {});
    _refused.clear();
    _campaigns.clear();
    _offers.clear();
    // The file in the data folder goes first, because ReadEntries lets entries that are already
    // there cover later ones of the same name.
    for (auto file : {&_ownCampaigns, &_packagedCampaigns}) {
        ReadEntries(*file, "campaigns", _campaigns);
        ReadEntries(*file, "offers", _offers);
        for (auto& [key, part] : file->Content().items())
            if (std::ranges::find(Parts, key) == Parts.end())
                Tell(LogKind::Error, fmt::format("{}: {}: there is no member of this name", file->Name(), key));
    }
    // A badge would lead nowhere.
    std::erase_if(_offers, [&](auto& offer) {
        // This needs the campaigns of both files. An offer goes if its campaign has no spot or was
        // refused; one whose campaign simply doesn't exist stays, so that CheckOffers can tell of
        // it.
        auto campaign = FindCampaign(offer.name);
        return campaign ? campaign->spot.empty() : _refused.contains(offer.name);
    });
    _defaultFeatures = ReadFeatures(_packagedFeatures);
    // Later updates win: this default gives way to the packaged features, and those to the ones in
    // the data folder. An entry is replaced as a whole, not merged member by member.
    _features = {{"campaign_server", "local"}}; // so that nobody waits for a server that has sent nothing
    _features.update(_defaultFeatures);
    _features.update(ReadFeatures(_ownFeatures));
    // The checks ask the game, so they wait until it has told what it knows. They come before the
    // rounds, so that messages show names as they were written, and before taken presents clear
    // any spots.
    if (CampaignCheck::Game.Gives) {
        CheckSpots();
        CheckOffers();
        CheckPasses();
    }
    TurnToRounds();
    // Must follow the rounds, since presents are looked up by the campaign's name with its suffix.
    // What was taken in one round is therefore there again in the next.
    LeaveOutTaken();
    CampaignCheck::Places.clear();
    for (auto& campaign : _campaigns)
        CampaignCheck::Places[campaign.name] = campaign.source;
}

CampaignCheck LocalCatalogue::CheckAt(const EditedFile& file, const std::string& place)
{
    // All mistakes pass through Tell, which keeps them from being logged twice.
    return {file.Name(), place, [this](LogKind kind, const std::string& mistake) { Tell(kind, mistake); }};
}

// Each mistake is named with its place, and costs no more than the entry that it is in.
template <class Entry>
void LocalCatalogue::ReadEntries(const EditedFile& file, const std::string& key, std::vector<Entry>& entries)
{
    auto list = file.Content().value(key, Json::array());
    if (!list.is_array())
        return Tell(LogKind::Error, fmt::format("{}: {}: expected a list, found {}", file.Name(), key, JsonText(list)));
    // With two entries from the first file this is 2. A packaged entry whose name is found at
    // index 0 or 1 is covered and skipped unread; one found at 2 or later repeats a name within
    // its own file, which is a mistake.
    auto covering = std::ssize(entries); // those of the file that lies over this one
    for (std::size_t i = 0; i < list.size(); ++i) {
        auto place = fmt::format("{}[{}]", key, i);
        auto name = list[i].is_object() ? list[i].value("name", Json()) : Json();
        // Without a match this is the size of the list, and the entry is read. Refused entries
        // aren't in the list, so a refused one in the data folder doesn't cover the packaged one
        // of its name.
        auto known = std::ranges::find_if(entries, [&](auto& entry) { return name == entry.name; }) - entries.begin();
        Entry entry;
        if (known < covering)
            continue;
        if (known < std::ssize(entries))
            Tell(LogKind::Error,
                 fmt::format("{}: {}.name: another one has the name {}", file.Name(), place, JsonText(name)));
        else if (CheckAt(file, place).Read(list[i], entry))
            entries.push_back(std::move(entry));
        else if (name.is_string())
            _refused.insert(name);
    }
}

// What has a mistake is left out, and the game's own counts.
Json LocalCatalogue::ReadFeatures(const EditedFile& file)
{
    // A refused entry is absent rather than null, so that in the merged features the value from
    // the layer below stays visible.
    auto features = Json::object();
    for (auto& [name, feature] : file.Content().items())
        if (CheckAt(file, name).Accepts(feature))
            features[name] = feature;
    return features;
}

// What can't be seen from one entry alone. A campaign with a badge is looked at with its offer.
void LocalCatalogue::CheckSpots()
{
    constexpr auto OpenSpot = InternalLinkProduct::OpenSpot;
    std::set<std::string> linked;
    auto follow = [&](const std::string& link, const std::string& source) {
        auto at = link.find(OpenSpot);
        if (at == std::string::npos)
            return;
        // Everything behind the marker is the spot, up to the end of the link.
        auto spot = link.substr(at + OpenSpot.size());
        if (std::ranges::find(_campaigns, spot, &LocalCampaign::spot) == _campaigns.end())
            Tell(LogKind::Warning, fmt::format("{} leads to \"{}\", where no campaign waits", source, spot));
        // Noted even if no campaign waits there. All links must be gathered before the next loop,
        // as any campaign may lead to the spot of any other.
        linked.insert(spot);
    };
    for (auto& campaign : _campaigns) {
        follow(campaign.destination.value, campaign.source + ".destination: it");
        for (auto& product : campaign.products.value)
            follow(product.link, fmt::format("{}.products: \"{}\"", campaign.source, product.productId));
    }
    for (auto& campaign : _campaigns) {
        auto& spot = campaign.spot;
        // A refused offer has been told of already, so its campaign isn't reported as unreachable
        // on top of that.
        bool hasOffer = FindOffer(campaign.name) || _refused.contains(campaign.name);
        if (!spot.empty() && !hasOffer && !linked.contains(spot) && !CampaignCheck::Game.AsksAt(spot) &&
            std::ranges::find(_offers, spot, &LocalOffer::spot) == _offers.end())
            Tell(LogKind::Warning,
                 campaign.source + ".spot: neither the game nor an offer or a link here asks for \"" + spot + '"');
    }
}

void LocalCatalogue::CheckOffers()
{
    auto places = _features.value("lto_positions", Json::object());
    // The spots stand in groups, and it is enough if one group has it.
    auto hasBadge = [&](const std::string& spot) {
        return std::ranges::any_of(places,
                                   [&](auto& group) { return std::ranges::find(group, Json(spot)) != group.end(); });
    };
    // Only the first thing that is wrong with an offer is told, and the tap is looked at once the
    // badge has a place and a campaign to open.
    for (auto& offer : _offers)
        if (!offer.spot.empty() && !hasBadge(offer.spot))
            Tell(LogKind::Warning, offer.source + ".spot: \"lto_positions\" has no place for " + offer.spot);
        else if (std::ranges::find(_campaigns, offer.spot, &LocalCampaign::spot) == _campaigns.end())
            Tell(LogKind::Warning, offer.source + ".spot: no campaign waits at \"" + offer.spot + '"');
        else if (auto campaign = FindCampaign(offer.name))
            CheckTap(offer, *campaign);
        else
            Tell(LogKind::Warning, offer.source + ".name: no campaign is called \"" + offer.name + '"');
}

// A tap on a badge asks for what waits at its spot, and tells nothing of the game.
void LocalCatalogue::CheckTap(const LocalOffer& offer, const LocalCampaign& campaign)
{
    if (campaign.spot != offer.spot)
        Tell(LogKind::Warning, offer.source + ".spot: its campaign waits at \"" + campaign.spot + '"');
    for (auto& [name, value] : campaign.conditions)
        if (Vocabulary::Has(Vocabulary::Use::Parameter, name)) // nothing tells the others
            Tell(LogKind::Warning,
                 campaign.source + ".if." + name + ": a tap on a badge doesn't tell this, and opens nothing");
    if (campaign.perSession > 0)
        Tell(LogKind::Warning, campaign.source + ".perSession: after that its badge opens nothing");
}

// A pass is known by its id, and whoever owns its product has premium.
void LocalCatalogue::CheckPasses()
{
    // An empty value is never shared, so campaigns without these attributes don't count as the
    // same pass.
    auto isShared = [](std::string_view key, const LocalCampaign& pass, const LocalCampaign& other) {
        auto value = DictionaryExtensions::GetString(pass.screen.attributes.value, key);
        return !value.empty() && value == DictionaryExtensions::GetString(other.screen.attributes.value, key);
    };
    // Each pair is compared once: three passes with one id give three comparisons. A shared id
    // hides a shared product, so a pair gets one message at most.
    for (auto pass = _campaigns.begin(); pass != _campaigns.end(); ++pass)
        for (auto other = pass + 1; other != _campaigns.end(); ++other)
            if (pass->screen.screenId != other->screen.screenId)
                continue;
            else if (isShared("id", *pass, *other))
                Tell(LogKind::Warning,
                     fmt::format("{}.screen.attributes.id: it goes on with what was reached in \"{}\"", pass->source,
                                 other->name));
            else if (isShared("product_id", *pass, *other))
                Tell(LogKind::Warning,
                     fmt::format("{}.screen.attributes.product_id: whoever bought it in \"{}\" has it here",
                                 pass->source, other->name));
}

void LocalCatalogue::Tell(LogKind kind, const std::string& mistake)
{
    // The insert comes first, so that a mistake that stays silent is still remembered for the next
    // Refresh. One told at the first Refresh is silent at the second; if it is gone at the third
    // and back at the fourth, it is logged again.
    if (_mistakes.insert(mistake).second && !_oldMistakes.contains(mistake))
        Log::Write(kind, mistake);
}

// ---- Offers

namespace {

// Kept under the name without a suffix: one or more dates, parted by spaces.
std::string OfferKey(const std::string& offer) { return "Orbisk.Offer." + offer; }
// Takes the name with its suffix, so that each round is done on its own.
std::string DoneKey(const std::string& offer) { return "Orbisk.OfferDone." + offer; }

} // namespace

// The clock may have been wrong when the offer was first read. For one that comes once, a date that lies ahead of now
// waits until it doesn't, and meanwhile there is another one. One that comes again counts all its rounds from a single
// date, also those before it: so a moment always belongs to the same round, whatever the clock shows in between.
DateTime LocalCatalogue::FirstRead(const LocalOffer& offer)
{
    // The offer must still have its plain name here, and _read must be set; TurnToRounds sees to
    // both.
    auto key = OfferKey(offer.name);
    auto dates = Preferences::GetText(key);
    std::optional<DateTime> latest, next;
    for (auto part : std::views::split(dates, ' ')) {
        auto date = DateTime::Parse(std::string_view(part));
        // What can't be parsed is dropped, and so is a date from before OldestYear, unless the
        // clock shows such a year even now.
        if (!date || (date->Year() < OldestYear && _read.Year() >= OldestYear))
            continue;
        // An empty optional counts as less than any date, so the first date simply takes its
        // place. In the end latest is the last date that has come, and next the nearest one still
        // ahead.
        if (*date <= _read)
            latest = std::max(latest, date);
        else
            next = std::min(next.value_or(*date), *date);
    }
    if (offer.everyDays > 0) {
        // Several dates shrink to one: the latest that has come, else the nearest ahead, else now.
        // It is written only if the text changes.
        auto only = latest ? *latest : next.value_or(_read);
        if (only.ToText() != dates)
            Preferences::SetText(key, only.ToText());
        return only;
    }
    if (next)
        _nextChange = std::min(_nextChange, *next);
    // Say day 10 is kept and the clock now shows day 5: day 5 is added and counts for the present.
    // When day 10 comes it is the latest again, and the offer starts anew from it.
    if (!latest)
        Preferences::SetText(key, dates.empty() ? _read.ToText() : dates + ' ' + _read.ToText());
    return latest.value_or(_read);
}

void LocalCatalogue::TurnToRounds()
{
    // One moment serves all offers, so that they are judged by the same clock.
    _read = Time::UtcNow();
    _nextChange = DateTime(std::numeric_limits<std::int64_t>::max());
    for (auto& offer : _offers) {
        if (offer.spot.empty())
            continue;
        auto firstRead = FirstRead(offer);
        offer.start = firstRead.AddHours(offer.startsAfterHours);
        // Before its first start a repeating offer has no rounds yet. If the first date itself
        // lies ahead, the clock went back, and the rounds before it are counted instead.
        bool waitsForFirst = firstRead <= _read && _read < offer.start;
        if (offer.everyDays > 0 && !waitsForFirst)
            TurnToRound(offer);
        // The nearest of these moments that is still ahead makes the lists outdated. For an offer
        // that comes once, the last is just its start again.
        for (auto& moment : {firstRead, offer.start, offer.End(), offer.start.AddDays(offer.everyDays)})
            if (moment > _read)
                _nextChange = std::min(_nextChange, moment);
    }
}

void LocalCatalogue::TurnToRound(LocalOffer& offer)
{
    // With a round of 7 days, 16 days after the start give 2, and the start moves by 14 days.
    // Three days before it give -1, where cutting off the fraction would wrongly give 0. Needs
    // everyDays above 0.
    auto round = std::floor((_read - offer.start).TotalDays() / offer.everyDays);
    if (round == 0)
        return; // the first is called as its makers wrote
    offer.start = offer.start.AddDays(round * offer.everyDays);
    // Made from the start of the round, so every Refresh within a round finds the same names.
    auto suffix = OfferRound::Suffix(offer.start);
    // The campaign is found by the plain name, so this comes before the offer gets its suffix.
    // Both get the same one and still belong together.
    if (auto campaign = std::ranges::find(_campaigns, offer.name, &LocalCampaign::name); campaign != _campaigns.end())
        campaign->TurnTo(suffix);
    offer.name += suffix;
}

bool LocalCatalogue::IsOutdated() const
{
    DateTime now = Time::UtcNow();
    // A clock that was put back also counts, since the rounds were worked out for a later moment.
    return now >= _nextChange || now < _read;
}

bool LocalCatalogue::NoteDone(const std::string& offer)
{
    // Every offer with a spot got a date when it was read, so a name without one isn't an offer
    // from these files.
    if (!Preferences::Has(OfferKey(OfferRound::Without(offer))))
        return false;
    Preferences::SetBool(DoneKey(offer), true);
    Preferences::Save(); // before the game forgets how far the player came
    return true;
}

bool LocalCatalogue::IsDone(const std::string& offer) { return Preferences::GetBool(DoneKey(offer)); }

// ---- Presents

namespace {

constexpr std::string_view TakenKey = "Orbisk.Taken";

std::set<std::string> Taken()
{
    // A broken text doesn't throw here; it gives no strings, and so an empty set.
    auto list = Json::parse(Preferences::GetText(TakenKey, "[]"), nullptr, false);
    std::set<std::string> taken;
    for (auto& entry : list)
        if (entry.is_string())
            taken.insert(entry);
    return taken;
}

std::string TakenName(const std::string& campaign, const std::string& product) { return campaign + "/" + product; }

} // namespace

void LocalCatalogue::NoteTaken(const std::string& campaign, const std::string& product)
{
    auto taken = Taken();
    taken.insert(TakenName(campaign, product));
    // Written before Refresh, which reads the list back from the preferences to leave the product
    // out.
    Preferences::SetText(TakenKey, JsonText(Json(taken)));
    Preferences::Save(); // before the game forgets that it had to be told
    Refresh();
}

void LocalCatalogue::Forget()
{
    for (auto& offer : _offers) {
        // The dates stand under the plain name, while the marks may belong to the first or the
        // present round. With the dates gone, Refresh treats the offers as first read now.
        auto first = OfferRound::Without(offer.name);
        for (auto& key : {OfferKey(first), DoneKey(first), DoneKey(offer.name)})
            Preferences::Delete(key);
    }
    Preferences::Delete(TakenKey);
    Refresh();
}

void LocalCatalogue::LeaveOutTaken()
{
    auto taken = Taken();
    for (auto& campaign : _campaigns) {
        auto& products = campaign.products.value;
        auto isTaken = [&](auto& product) { return taken.contains(TakenName(campaign.name, product.productId)); };
        // News stay in the feed as plain information. Elsewhere the product goes, and if that
        // empties the list the campaign goes too; one that never had products keeps its spot.
        if (campaign.screen.screenId == "default_news_feed") {
            for (auto& product : products)
                if (isTaken(product)) // still to be read
                    product.productType = ProductType::Info;
        } else if (std::erase_if(products, isTaken) && products.empty()) {
            campaign.spot.clear(); // it never comes again, nor does its badge
            std::erase_if(_offers, [&](auto& offer) { return offer.name == campaign.name; });
        }
    }
}

// The pointer leads into the list itself, so it holds only until the next Refresh rebuilds it. For
// a later round the name must carry its suffix.
const LocalCampaign* LocalCatalogue::FindCampaign(std::string_view name) const
{
    auto found = std::ranges::find(_campaigns, name, &LocalCampaign::name);
    return found == _campaigns.end() ? nullptr : &*found;
}

const LocalOffer* LocalCatalogue::FindOffer(std::string_view name) const
{
    auto found = std::ranges::find(_offers, name, &LocalOffer::name);
    return found == _offers.end() ? nullptr : &*found;
}

} // namespace Corvanne::Orbisk
