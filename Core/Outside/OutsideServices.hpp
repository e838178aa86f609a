#pragma once

#include "Core/Outside/Attribution/IAttribution.hpp"
#include "Engine/Object.hpp"

#include <optional>
#include <set>

namespace Corvanne::Core {

// What the stand-ins for outside services answer in this run. The optional file OutsideServices.json in the data folder
// says it:
//
//     {"Country": "DE", "ConsentRequired": true, "Attribution": {"NetworkName": "Friends", "CampaignName": "Spring"},
//      "AdvertisementsAnswer": false, "Failing": ["Facebook"]}
class OutsideServices final : public Object {
public:
    std::string Country = "NA";
    bool ConsentRequired = false; // the law there wants players to be asked
    std::optional<AttributionInfo> Attribution;
    bool AdvertisementsAnswer = true; // else nothing is ever heard of one that was asked for
    std::set<std::string> Failing;    // services that can't be used, as Logs/Analytics.jsonl calls them

    // A mistake in the file is an error in the log, and the game starts.
    OutsideServices();
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core
