// What written walks can do with campaigns:
//
//     offer CAMPAIGN          lays it, as it stands in Campaigns.json, over those of the game
//     expect-sent WORDS       a line with all these words has left the game
//     advance SECONDS         moves the clock on
//     online off|on           whether the device has a connection
#include "Engine/Application.hpp"
#include "Engine/Time.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Web.hpp"
#include "Runtime/Manager/OrbiskManager.hpp"
#include "Utilities/SafeFile.hpp"

#include <sstream>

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

Task<> ExpectSent(Words words)
{
    words.erase(words.begin());
    std::istringstream sent(Utilities::SafeFile::Read(Application::DataFolder() / "Logs/Analytics.jsonl").value_or(""));
    for (std::string line; std::getline(sent, line);)
        if (std::ranges::all_of(words, [&](auto& word) { return line.contains(word); }))
            co_return;
    throw std::runtime_error("no line that has left the game has all these words");
}

Task<> Advance(Words words)
{
    Time::Advance(std::stod(words.at(1)));
    co_return;
}

Task<> Online(Words words)
{
    Web::IsDeviceOnline = [isOn = words.at(1) == "on"] { return isOn; };
    co_return;
}

[[maybe_unused]] const bool registered = [] {
    Walkthrough::AddCommand("offer", Offer);
    Walkthrough::AddCommand("expect-sent", ExpectSent);
    Walkthrough::AddCommand("advance", Advance);
    Walkthrough::AddCommand("online", Online);
    return true;
}();

} // namespace

} // namespace Corvanne::Core
