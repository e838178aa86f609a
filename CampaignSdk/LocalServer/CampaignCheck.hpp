#pragma once

#include "CampaignSdk/LocalServer/LocalCampaigns.hpp"
#include "Engine/Log.hpp"

#include <functional>
#include <map>
#include <string>

namespace Corvanne::Orbisk {

// Finds what the makers of campaigns and offers got wrong, before a player meets it. What can't be had or shown costs
// its own entry; of the rest they are told.
class CampaignCheck {
public:
    // What the game gives and sells. Until it has told, everything is believed.
    struct GameKnowledge {
        std::function<bool(const PayoutDef& payout)> Gives;
        std::function<bool(const std::string& productId)> Sells;
    };
    static inline GameKnowledge Game;
    // File and place of the campaigns, by name, for messages about them.
    static inline std::map<std::string, std::string> Places;
    using Tell = std::function<void(LogKind kind, const std::string& mistake)>;

    // The reader stands at the entry that is checked.
    CampaignCheck(Utilities::JsonReader& reader, const Tell& tell) : _reader(reader), _tell(tell) {}

    // These throw a JsonError for what costs the whole entry. A list only loses the product.
    void Check(const Utilities::Json& json, LocalCampaign& campaign);
    void Check(const Utilities::Json& json, const LocalOffer& offer);
    // Gifts and chests among the features.
    void CheckGifts(const Utilities::Json& json);

private:
    using Json = Utilities::Json;
    using Step = Utilities::JsonReader::Step;

    void CheckProduct(const Json& json, const LocalProduct& product);
    void CheckItems(const Json& items);
    void CheckTexts(const Json& json);
    void CheckScreen(const LocalScreen& screen);
    void CheckSeconds(const char* member, double seconds);
    // Answers whether the file is there, as far as that can be known.
    static bool HasFile(const std::string& address);
    [[noreturn]] void Refuse(std::string_view place, const std::string& mistake);
    void Warn(std::string_view place, const std::string& mistake);

    Utilities::JsonReader& _reader;
    const Tell& _tell;
};

} // namespace Corvanne::Orbisk
