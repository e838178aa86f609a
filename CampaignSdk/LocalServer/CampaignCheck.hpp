#pragma once

#include "CampaignSdk/LocalServer/LocalCampaigns.hpp"
#include "Engine/Log.hpp"

#include <functional>
#include <map>
#include <string>

namespace Corvanne::Orbisk {

// Reads the entries of the files that makers of campaigns and offers write, and finds what they got wrong before a
// player meets it. What can't be had or shown costs its own entry; the rest is only reported.
class CampaignCheck {
public:
    enum class Sale { Sold, Unknown, OtherKind, Refused }; // refused: its price has a mistake, which was told

    // What the game gives, sells and shows. Until it has told, everything is believed.
    struct GameKnowledge {
        std::function<bool(const PayoutDef& payout)> Gives;
        std::function<Sale(const std::string& productId, ProductType type)> Sells;
        std::function<bool(const std::string& screenId)> Plays; // a bundle may be this game
        std::function<bool(const std::string& spot)> AsksAt;
        std::function<bool(const std::string& key)> HasText;
        std::function<bool(const std::string& id)> HasPassHeader;
        // Whether a setting of this name may be replaced. Fails at a value that it can't take.
        std::function<bool(const std::string& name, const Utilities::Json& value, Utilities::JsonReader& reader)> Sets;
    };
    static inline GameKnowledge Game;
    // File and place of the campaigns, by name, for messages about them.
    static inline std::map<std::string, std::string> Places;
    using Tell = std::function<void(LogKind kind, const std::string& mistake)>;

    // The file's name and the entry's place in it are for messages.
    CampaignCheck(const std::string& file, std::string place, Tell tell);
    CampaignCheck(const CampaignCheck&) = delete;

    // These answer whether the entry counts. A list only loses the products with a mistake.
    bool Read(const Utilities::Json& json, LocalCampaign& campaign);
    bool Read(const Utilities::Json& json, LocalOffer& offer);
    // An entry of the remote configuration.
    bool Accepts(const Utilities::Json& json);

private:
    using Json = Utilities::Json;
    using JsonReader = Utilities::JsonReader;
    using Step = JsonReader::Step;

    template <class Entry>
    void ReadEntry(const Json& json, Entry& entry);
    void CheckCampaign(const Json& json, const LocalCampaign& campaign);
    void ReadProducts(const Json& json, LocalCampaign& campaign);
    void CheckProduct(const Json& json, const LocalProduct& product, const LocalCampaign& campaign);
    void CheckSale(const LocalProduct& product);
    void CheckCard(const LocalCard& card);
    void CheckWhatItGives(const Json& context, const LocalProduct& product, const LocalCampaign& campaign);
    void CheckItems(JsonReader& reader, const Json& items);
    void CheckOldPrice(const LocalProduct& product);
    void CheckCounts(const LocalProduct& product);
    void CheckScreen(const LocalScreen& screen, const Json& json);
    // What the screen makes of the whole campaign.
    void CheckShowing(const LocalCampaign& campaign);
    void CheckSeconds(const char* member, double seconds);
    void CheckOffer(const Json& json, const LocalOffer& offer);
    void CheckGifts(JsonReader& reader, const Json& json);
    // In a map that may hold anything.
    void CheckNames(const Json& json);
    void CheckTexts(const Json& json);
    void CheckText(std::string_view place, const std::string& text);
    // Answers whether the file is there, as far as that can be known.
    static bool HasFile(const std::string& address);
    // Goes on with what is left to check.
    void FailAt(std::string_view place, const std::string& mistake);
    void Refuse(const std::string& mistake);
    void Warn(std::string_view place, const std::string& mistake);

    const std::string _file, _place;
    const Tell _tell;
    JsonReader _reader;
    int _mistakes = 0; // that cost the entry
};

} // namespace Corvanne::Orbisk
