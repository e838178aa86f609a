// Written walks can try campaigns: "offer CAMPAIGN" lays one, as it stands in Campaigns.json, over those of the game.
#include "CampaignSdk/OrbiskManager.hpp"
#include "Engine/Application.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {

namespace {

using Utilities::Json;
using Words = Walkthrough::Words;

Task<> Offer(Words words)
{
    std::string text;
    for (auto word = words.begin() + 1; word != words.end(); ++word)
        text += *word + " ";
    auto file = Application::DataFolder() / "Campaigns.json";
    auto all = Json::parse(Utilities::SafeFile::Read(file).value_or("{}"));
    auto& campaigns = all["campaigns"];
    if (campaigns.is_null())
        campaigns = Json::array();
    campaigns.insert(campaigns.begin(), Json::parse(text));
    Utilities::SafeFile::Write(file, Utilities::JsonText(all));
    Orbisk::OrbiskManager::Sync();
    co_return;
}

[[maybe_unused]] const bool registered = [] {
    Walkthrough::AddCommand("offer", Offer);
    return true;
}();

} // namespace

} // namespace Corvanne::Core
