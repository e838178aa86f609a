/*
 * Keeps the campaigns, offers and features that come from JSON files on this computer, each kind
 * from a packaged file and one in the data folder. Refresh rereads them and rebuilds the lists
 * when a campaign file has changed; it also hands the "server" part to LocalServer, whose state is
 * shared by the whole program. Mistakes are caught entry by entry, so the rest of a file still
 * counts.
 */
#include "Runtime/Manager/Internal/Local/LocalCatalogue.hpp"

#include "Engine/Application.hpp"
#include "Runtime/Manager/Internal/Local/LocalServer.hpp"
#include "Runtime/Utils/OrbiskLogger.hpp"

#include <array>
#include <fmt/format.h>

namespace Corvanne::Orbisk {

using namespace Utilities;

namespace {

constexpr std::array Parts{"campaigns", "offers", "server"};

// A mistake costs the part of the file that it is in, and the log names the place.
template <class Read>
void TryPart(const EditedFile& file, const std::string& place, Read read)
{
    JsonReader reader(file.Name(), {.refuseUnknownKeys = true});
    JsonReader::Step step(reader, place);
    try {
        read(reader);
    } catch (const JsonError& problem) {
        OrbiskLogger::Get().LogError(problem.what());
    }
}

} // namespace

LocalCatalogue::LocalCatalogue(const std::filesystem::path& campaigns, const std::filesystem::path& features)
    : _packagedCampaigns(campaigns),
      _ownCampaigns(Application::DataFolder() / "Campaigns.json"),
      _packagedFeatures(features),
      _ownFeatures(Application::DataFolder() / "RemoteConfig.json")
{
    // Clears what an earlier catalogue may have left in LocalServer's shared state.
    LocalServer::Read(Json::object(), {});
}

void LocalCatalogue::Refresh()
{
    _packagedFeatures.Refresh();
    _ownFeatures.Refresh();
    // Kept in a variable so that both files are refreshed whatever the first one answers.
    bool packagedChanged = _packagedCampaigns.Refresh();
    if (!_ownCampaigns.Refresh() && !packagedChanged)
        return;
    _campaigns.clear();
    _offers.clear();
    // The own file goes first because ReadEntries keeps the first entry of a name: an own offer
    // "A" hides the packaged "A".
    for (auto file : {&_ownCampaigns, &_packagedCampaigns}) {
        ReadEntries(*file, "campaigns", _campaigns);
        ReadEntries(*file, "offers", _offers);
        for (auto& [key, part] : file->Content().items())
            TryPart(*file, key, [&](JsonReader& reader) {
                if (std::ranges::find(Parts, key) == Parts.end())
                    reader.Fail("there is no member of this name");
            });
    }
    LocalServer::Read(_ownCampaigns.Content().value("server", Json::object()), _ownCampaigns.Name());
}

template <class Entry>
void LocalCatalogue::ReadEntries(const EditedFile& file, const std::string& key, std::vector<Entry>& entries)
{
    auto list = file.Content().value(key, Json::array());
    TryPart(file, key, [&](JsonReader& reader) {
        if (!list.is_array())
            reader.FailExpected("a list", list);
    });
    // A value that isn't a list was logged above and gives no entries.
    for (std::size_t i = 0; list.is_array() && i < list.size(); ++i)
        TryPart(file, fmt::format("{}[{}]", key, i), [&](JsonReader& reader) {
            Entry entry;
            reader.Read(list[i], entry);
            if (entry.name.empty())
                reader.Fail("it has no name");
            if (std::ranges::find(entries, entry.name, &Entry::name) == entries.end())
                entries.push_back(std::move(entry));
        });
}

const LocalCampaign* LocalCatalogue::FindCampaign(std::string_view name) const
{
    auto found = std::ranges::find(_campaigns, name, &LocalCampaign::name);
    // Points into _campaigns, so it holds only until a Refresh rebuilds the list.
    return found == _campaigns.end() ? nullptr : &*found;
}

Json LocalCatalogue::Features() const
{
    // There is always one, so that nobody waits for a server that has sent nothing.
    Json features{{"campaign_server", "local"}};
    // Later updates win: the own file overrides the packaged one, and both override the default.
    features.update(_packagedFeatures.Content());
    features.update(_ownFeatures.Content());
    return features;
}

} // namespace Corvanne::Orbisk
