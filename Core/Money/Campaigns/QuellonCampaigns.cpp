/*
 * Puts questions to the SDK with the parameters kept per spot mixed in, and turns a failure into
 * an empty answer. Both lookups go through Ask; CampaignFor also catches up on presents that the
 * profile still holds as untold, which may take up to three questions for one answer.
 */
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

void QuellonCampaigns::SetParam(const std::string& spot, std::string_view key, Utilities::BoxedValue value)
{
    _params[spot].Set(key, std::move(value));
}

void QuellonCampaigns::SetParams(const std::string& spot, const Parameters& parameters)
{
    for (auto& [key, value] : parameters)
        SetParam(spot, key, value);
}

auto QuellonCampaigns::WithParamsOf(const std::string& spot, Parameters parameters) const -> Parameters
{
    // What the caller gave wins; the spot only fills in the keys that are absent.
    if (auto found = _params.find(spot); found != _params.end())
        parameters.AddMissing(found->second);
    return parameters;
}

Orbisk::CampaignPtr QuellonCampaigns::CampaignFor(const std::string& spot, const Parameters& parameters,
                                                  bool silent) const
{
    if (IsSpotEnabled && !IsSpotEnabled(spot))
        return nullptr;
    auto ask = [&](bool silently) {
        return Ask<Orbisk::CampaignPtr>(
            [&] { return OrbiskManager::CampaignFor(spot, WithParamsOf(spot, parameters), silently); });
    };
    auto campaign = ask(silent);
    if (!campaign || !_profile->UntoldPresents.contains(campaign->Name))
        return campaign;
    // Asked aloud even when the caller only looks, because the SDK takes presents as belonging to
    // the campaign asked for last. Once told, it may answer differently, hence the third question.
    ask(false);
    TellOfPresents(*campaign);
    return ask(silent);
}

void QuellonCampaigns::TellOfPresents(const Orbisk::ICampaign& campaign) const
{
    // Taken out before telling, so a second call for the same campaign finds nothing and returns.
    auto untold = _profile->UntoldPresents.extract(campaign.Name);
    if (!untold)
        return;
    // One that is gone was told before the program ended; another campaign may have one of its name.
    auto& left = CampaignExtensions::GetProducts(campaign);
    for (auto& id : untold.mapped())
        if (std::ranges::find(left, id, &Orbisk::ProductDef::Id) != left.end())
            TellSdk([&] { OrbiskManager::TrackFreeBonusGranted(id); });
    _profile->Save();
}

bool QuellonCampaigns::IsCampaignAvailable(const std::string& campaign, const std::string& spot,
                                           const Parameters& parameters) const
{
    return Ask<bool>(
        [&] { return OrbiskManager::IsCampaignAvailable(campaign, spot, WithParamsOf(spot, parameters)); });
}

template <class T>
T QuellonCampaigns::Ask(const std::function<T()>& question) const
{
    // Before the SDK is ready, or after an exception, the answer is T's default: null for a
    // campaign, false for availability.
    if (OrbiskManager::Initialized())
        try {
            return question();
        } catch (const std::exception& problem) {
            if (_problems.insert(problem.what()).second)
                LogException(std::current_exception());
        }
    return {};
}

} // namespace Corvanne::Core
