#include "CampaignSdk/LocalServer/LocalCatalogue.hpp"

#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "CampaignSdk/LocalServer/LocalServer.hpp"
#include "Engine/Application.hpp"
#include "Engine/Preferences.hpp"

#include <array>
#include <fmt/format.h>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

constexpr std::array Parts{"campaigns", "offers", "server"};

} // namespace

LocalCatalogue::LocalCatalogue(const std::filesystem::path& campaigns, const std::filesystem::path& features)
    : _packagedCampaigns(campaigns),
      _ownCampaigns(Application::DataFolder() / "Campaigns.json"),
      _packagedFeatures(features),
      _ownFeatures(Application::DataFolder() / "RemoteConfig.json")
{
    LocalServer::Read(Json::object(), {});
}

void LocalCatalogue::Refresh()
{
    _packagedFeatures.Refresh();
    _ownFeatures.Refresh();
    _packagedCampaigns.Refresh();
    if (_ownCampaigns.Refresh())
        LocalServer::Read(_ownCampaigns.Content().value("server", Json::object()), _ownCampaigns.Name());
    _oldMistakes = std::exchange(_mistakes, {});
    _refused.clear();
    _campaigns.clear();
    _offers.clear();
    for (auto file : {&_ownCampaigns, &_packagedCampaigns}) {
        ReadEntries(*file, "campaigns", _campaigns);
        ReadEntries(*file, "offers", _offers);
        for (auto& [key, part] : file->Content().items())
            TryPart(*file, key, [&](JsonReader& reader) {
                if (std::ranges::find(Parts, key) == Parts.end())
                    reader.Fail("there is no member of this name");
            });
    }
    // A badge would lead nowhere.
    std::erase_if(_offers, [&](auto& offer) { return _refused.contains(offer.name) && !FindCampaign(offer.name); });
    LeaveOutTaken();
    CampaignCheck::Places.clear();
    for (auto& campaign : _campaigns)
        CampaignCheck::Places[campaign.name] = campaign.source;
    if (!CampaignCheck::Game.Gives)
        return;
    CheckOffers();
    for (auto file : {&_ownFeatures, &_packagedFeatures})
        CheckGifts(*file);
}

// A mistake costs the part of the file that it is in, and the log names the place.
template <class Read>
void LocalCatalogue::TryPart(const EditedFile& file, const std::string& place, Read read)
{
    JsonReader reader(file.Name(), {.refuseUnknownKeys = true});
    JsonReader::Step step(reader, place);
    try {
        read(reader);
    } catch (const JsonError& problem) {
        Tell(LogKind::Error, problem.what());
    }
}

template <class Entry>
void LocalCatalogue::ReadEntries(const EditedFile& file, const std::string& key, std::vector<Entry>& entries)
{
    CampaignCheck::Tell tell = [this](LogKind kind, const std::string& mistake) { Tell(kind, mistake); };
    auto list = file.Content().value(key, Json::array());
    TryPart(file, key, [&](JsonReader& reader) {
        if (!list.is_array())
            reader.FailExpected("a list", list);
    });
    for (std::size_t i = 0; list.is_array() && i < list.size(); ++i) {
        Entry entry;
        bool isRead = false;
        TryPart(file, fmt::format("{}[{}]", key, i), [&](JsonReader& reader) {
            reader.Read(list[i], entry);
            entry.source = reader.Place();
            if (entry.name.empty())
                reader.Fail("it has no name");
            bool isCovered = std::ranges::find(entries, entry.name, &Entry::name) != entries.end();
            if (!isCovered && CampaignCheck::Game.Gives)
                CampaignCheck(reader, tell).Check(list[i], entry);
            isRead = true;
            if (!isCovered)
                entries.push_back(entry);
        });
        if (!isRead)
            _refused.insert(entry.name);
    }
}

// What can't be seen from one entry alone.
void LocalCatalogue::CheckOffers()
{
    auto places = Features().value("lto_positions", Json::object());
    auto hasBadge = [&](const std::string& spot) {
        return std::ranges::any_of(places,
                                   [&](auto& group) { return std::ranges::find(group, Json(spot)) != group.end(); });
    };
    for (auto& offer : _offers)
        if (!offer.spot.empty() && !hasBadge(offer.spot))
            Tell(LogKind::Warning, offer.source + ".spot: \"lto_positions\" has no place for " + offer.spot);
        else if (std::ranges::find(_campaigns, offer.spot, &LocalCampaign::spot) == _campaigns.end())
            Tell(LogKind::Warning, offer.source + ".spot: no campaign waits at " + offer.spot);
        else if (!FindCampaign(offer.name))
            Tell(LogKind::Warning, offer.source + ".name: no campaign is called \"" + offer.name + '"');
}

void LocalCatalogue::CheckGifts(const EditedFile& features)
{
    JsonReader reader(features.Name());
    CampaignCheck::Tell tell = [this](LogKind kind, const std::string& mistake) { Tell(kind, mistake); };
    CampaignCheck(reader, tell).CheckGifts(features.Content());
}

void LocalCatalogue::Tell(LogKind kind, const std::string& mistake)
{
    if (_mistakes.insert(mistake).second && !_oldMistakes.contains(mistake))
        Log::Write(kind, mistake);
}

// ---- Presents

namespace {

constexpr std::string_view TakenKey = "Orbisk.Taken";

std::set<std::string> Taken()
{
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
    Preferences::SetText(TakenKey, JsonText(Json(taken)));
    Preferences::Save(); // before the game forgets that it had to be told
    Refresh();
}

void LocalCatalogue::ForgetTaken()
{
    Preferences::Delete(TakenKey);
    Refresh();
}

void LocalCatalogue::LeaveOutTaken()
{
    auto taken = Taken();
    for (auto& campaign : _campaigns) {
        auto& products = campaign.products.value;
        auto isTaken = [&](auto& product) { return taken.contains(TakenName(campaign.name, product.productId)); };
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

Json LocalCatalogue::Features() const
{
    // There is always one, so that nobody waits for a server that has sent nothing.
    Json features{{"campaign_server", "local"}};
    features.update(_packagedFeatures.Content());
    features.update(_ownFeatures.Content());
    return features;
}

} // namespace Corvanne::Orbisk
