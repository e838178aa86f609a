/*
 * Runs the badge of a limited time offer, above all its mark for something new. An offer that
 * arrives is marked unless its key is among the viewed ones in the profile or its saved progress
 * shows that it was opened before. Once a requested campaign has neither failed nor lacked
 * internet, the offer is stored as viewed and the mark goes.
 */
#include "Core/Offers/LimitedTimeOffers/LimitedTimeOffer.hpp"

#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/OfferKey.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

using Orbisk::LtoInfo;

SCENE_COMPONENT(LimitedTimeOffer);

void LimitedTimeOffer::Describe(MemberTable& table)
{
    LimitedTimeOfferBase::Describe(table);
    table.Member("AlertObject", &LimitedTimeOffer::_alertObject);
}

// ---- The mark of what is new

void LimitedTimeOffer::OfferAdded(const LtoInfo& offer)
{
    // Has to come before the test below, which then finds the offer among the viewed ones.
    if (WasOpenedBefore(offer))
        SetAsViewed(offer);
    SetAlert(!IsViewed(offer) && IsAlertEnabled(offer));
}

bool LimitedTimeOffer::IsViewed(const LtoInfo& offer) const
{
    return _profile->ViewedLimitedTimeOffer.contains(GetOfferKey(offer));
}

void LimitedTimeOffer::SetAsViewed(const LtoInfo& offer)
{
    // Saves only when the key is new, so marking the same offer again costs no write.
    if (_profile->ViewedLimitedTimeOffer.insert(GetOfferKey(offer)).second)
        _profile->Save();
}

// An offer of several steps has kept its progress since.
bool LimitedTimeOffer::WasOpenedBefore(const LtoInfo& offer) const
{
    auto campaign = _campaigns->CampaignFor(offer.Spot, {}, true);
    auto mixed = dynamic_cast<const Orbisk::MixedCampaign*>(campaign.get());
    std::string key;
    // A null campaign ends here too, since the cast gives null for it. A key listed in DeleteInfo
    // counts as not opened, even if a record is still there.
    if (!mixed || !CampaignExtensions::TryGetResultIdAttribute(*mixed, key) || _profile->DeleteInfo.contains(key))
        return false;
    auto record = _profile->BundleInfo.find(key);
    return record != _profile->BundleInfo.end() && record->second.GoesOnFrom(offer.StartTime);
}

bool LimitedTimeOffer::IsAlertEnabled(const LtoInfo& offer) const
{
    // A value on the offer's own badge wins over the config, also when it is false.
    bool isEnabled = false;
    if (offer.BadgeCreative &&
        Utilities::DictionaryExtensions::TryGetValue(offer.BadgeCreative->Attributes,
                                                     QuellonConfig::LimitedTimeOfferAlertEnabledAttribute, isEnabled))
        return isEnabled;
    return _config->LimitedTimeOfferAlertEnabled;
}

void LimitedTimeOffer::SetAlert(bool visible)
{
    if (_alertObject)
        _alertObject->SetActive(visible);
}

// ---- The offer itself

Task<> LimitedTimeOffer::RequestCampaign()
{
    auto result = co_await _service->RequestCampaign(Offer()->Spot);
    // The badge may be gone by the time the answer comes, so nothing of it is touched before this
    // test.
    if (IsAlive())
        ProcessCampaignResult(result);
}

void LimitedTimeOffer::ProcessCampaignResult(CampaignResult result)
{
    // The offer can be missing by now, and it is needed below. After a failure the mark stays, as
    // the player hasn't seen the offer yet.
    if (result == CampaignResult::NoInternet || result == CampaignResult::Failed || !Offer())
        return;
    SetAsViewed(*Offer());
    SetAlert(false);
}

std::string LimitedTimeOffer::GetFormattedTimer()
{
    auto left = OfferTimeLeft();
    return _localizer->Translate(left, TimerUtils::FormatOfTimeLeft(left));
}

bool LimitedTimeOffer::CanUpdateDefaultView() { return _network->IsNetworkReachable(); }

} // namespace Corvanne::Core
