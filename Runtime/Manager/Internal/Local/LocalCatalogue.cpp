#include "Runtime/Manager/Internal/Local/LocalCatalogue.hpp"

#include "Engine/Application.hpp"
#include "Runtime/Manager/Internal/Local/LocalServer.hpp"
#include "Runtime/Utils/OrbiskLogger.hpp"

namespace Corvanne::Orbisk {

using namespace Utilities;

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
    bool packagedChanged = _packagedCampaigns.Refresh();
    if (!_ownCampaigns.Refresh() && !packagedChanged)
        return;
    _campaigns.clear();
    _offers.clear();
    for (auto file : {&_ownCampaigns, &_packagedCampaigns}) {
        ReadEntries(*file, "campaigns", _campaigns);
        ReadEntries(*file, "offers", _offers);
    }
    LocalServer::Read(_ownCampaigns.Content().value("server", Json::object()), _ownCampaigns.Name());
}

template <class Entry>
void LocalCatalogue::ReadEntries(const EditedFile& file, const std::string& key, std::vector<Entry>& entries)
{
    auto list = file.Content().value(key, Json::array());
    for (std::size_t i = 0; i < list.size(); ++i) {
        try {
            Entry entry;
            JsonReader reader(file.Name(), {.refuseUnknownKeys = true});
            reader.ReadAt(key + "[" + std::to_string(i) + "]", list[i], entry);
            if (entry.name.empty())
                throw JsonError(file.Name() + ": " + key + "[" + std::to_string(i) + "] has no name");
            if (std::ranges::find(entries, entry.name, &Entry::name) == entries.end())
                entries.push_back(std::move(entry));
        } catch (const JsonError& problem) {
            OrbiskLogger::Get().LogError(problem.what());
        }
    }
}

const LocalCampaign* LocalCatalogue::FindCampaign(std::string_view name) const
{
    auto found = std::ranges::find(_campaigns, name, &LocalCampaign::name);
    return found == _campaigns.end() ? nullptr : &*found;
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
