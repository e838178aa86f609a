#pragma once

#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "CampaignSdk/LocalServer/EditedFile.hpp"
#include "CampaignSdk/LocalServer/LocalCampaigns.hpp"

#include <set>
#include <vector>

namespace Corvanne::Orbisk {

// What the local plug-in offers: the campaigns, offers and features that come with the game, and over them those of the
// player's data folder. An entry of the data folder takes the place of the game's of the same name.
class LocalCatalogue {
public:
    LocalCatalogue(const std::filesystem::path& campaigns, const std::filesystem::path& features);

    // Reads the files again. Each mistake is told when it appears, not again while it stays.
    void Refresh();
    // Whether an offer has begun or ended since, or the clock was put back.
    bool IsOutdated() const;
    // The player has this present now, and doesn't get it again.
    void NoteTaken(const std::string& campaign, const std::string& product);
    // As if the player had never taken anything, nor read of an offer.
    void Forget();

    const std::vector<LocalCampaign>& Campaigns() const { return _campaigns; } // those of the data folder first
    const std::vector<LocalOffer>& Offers() const { return _offers; }
    const LocalCampaign* FindCampaign(std::string_view name) const;
    const LocalOffer* FindOffer(std::string_view name) const;
    // Such an offer never comes back. Answers whether there ever was one.
    static bool NoteDone(const std::string& offer);
    static bool IsDone(const std::string& offer);
    // Features that came with the game, and all.
    const Utilities::Json& DefaultFeatures() const { return _defaultFeatures; }
    const Utilities::Json& Features() const { return _features; }

private:
    CampaignCheck CheckAt(const EditedFile& file, const std::string& place);
    template <class Entry>
    void ReadEntries(const EditedFile& file, const std::string& key, std::vector<Entry>& entries);
    Utilities::Json ReadFeatures(const EditedFile& file);
    void CheckSpots();
    void CheckOffers();
    void CheckTap(const LocalOffer& offer, const LocalCampaign& campaign);
    void CheckPasses();
    void TurnToRounds();
    void TurnToRound(LocalOffer& offer);
    Utilities::DateTime FirstRead(const LocalOffer& offer);
    void LeaveOutTaken();
    void Tell(LogKind kind, const std::string& mistake);

    EditedFile _packagedCampaigns, _ownCampaigns, _packagedFeatures, _ownFeatures;
    std::vector<LocalCampaign> _campaigns;
    std::vector<LocalOffer> _offers;
    Utilities::DateTime _read, _nextChange; // of an offer
    Utilities::Json _defaultFeatures, _features;
    std::set<std::string> _refused;                // campaigns whose entry has a mistake
    std::set<std::string> _mistakes, _oldMistakes; // those of this reading, and of the one before
};

} // namespace Corvanne::Orbisk
