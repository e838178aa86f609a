#pragma once

#include "CampaignSdk/Types/Campaigns.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Utilities/NamedValues.hpp"

#include <map>
#include <set>

namespace Corvanne::Core {

class CommonProfile;
class QuellonInitializer;

// Looks up which campaign waits at a spot of the game, without running it. Without an answer from the SDK there is
// none: no moment of the game fails because of it.
class QuellonCampaigns final : public Service {
public:
    using Parameters = Utilities::NamedValues;

    // From now on every question at the spot carries this, unless it says otherwise itself.
    void SetParam(const std::string& spot, std::string_view key, Utilities::BoxedValue value);
    void SetParams(const std::string& spot, const Parameters& parameters);
    // The given parameters with those of the spot.
    Parameters WithParamsOf(const std::string& spot, Parameters parameters) const;

    // The debug menu can switch spots off.
    std::function<bool(const std::string& spot)> IsSpotEnabled;

    // Null for nothing. Silent only looks: it is not counted and leaves no trace.
    Orbisk::CampaignPtr CampaignFor(const std::string& spot, const Parameters& parameters = {},
                                    bool silent = false) const;
    bool IsCampaignAvailable(const std::string& campaign, const std::string& spot,
                             const Parameters& parameters = {}) const;

    // Tells the SDK what the player has taken of the campaign that was asked for last. The profile remembers it until
    // then: a program that ends in between tells it when the campaign would come again.
    void TellOfPresents(const Orbisk::ICampaign& campaign) const;

private:
    template <class T>
    T Ask(const std::function<T()>& question) const;

    std::map<std::string, Parameters> _params; // by spot
    mutable std::set<std::string> _problems;   // each is told once, since some spots are asked for in every frame
    Ready<CommonProfile> _profile{this};
    After<QuellonInitializer*> _after{this};
};

} // namespace Corvanne::Core
