/*
 * Answers questions about a campaign by looking at the class of its creative and at the free
 * attributes on it: which products it has, which screen shows it, where its progress is kept and
 * how long its close button waits. A kind that doesn't fit gives an empty or zero answer rather
 * than an error.
 */
#include "Core/Money/Campaigns/CampaignExtensions.hpp"

#include "CampaignSdk/Features.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {

using namespace Orbisk;

namespace {

constexpr float LongestCloseDelay = 30; // seconds: a slip of the pen must not lock the player in

} // namespace

const ProductList& CampaignExtensions::GetProducts(const ICampaign& campaign)
{
    // The result is a reference, so the empty list has to outlive the call.
    static const ProductList none;
    auto withProducts = dynamic_cast<const ICampaignWithProducts*>(&campaign);
    return withProducts ? withProducts->Products : none;
}

std::string CampaignExtensions::GetScreenId(const Campaign& campaign)
{
    if (auto custom = CreativeOf<CustomCreative>(campaign))
        return custom->ScreenId;
    if (auto picture = CreativeOf<ImageCreative>(campaign))
        return picture->IsFullScreen() ? QuellonConfig::FullscreenCreativePanel : QuellonConfig::ImageCreativePanel;
    // Past this point just a bundle has a screen. It may name its own by an attribute and
    // otherwise takes the common one.
    if (!CreativeOf<BundleCreative>(campaign))
        return {};
    std::string id;
    return TryGetAttribute(campaign, "screen_id"_setting, id) ? id : QuellonConfig::BundleCreativePanel;
}

bool CampaignExtensions::IsEndlessPromo(const Campaign& campaign)
{
    auto id = GetScreenId(campaign);
    return id == PanelIds::EndlessPromoChainBundle || id == PanelIds::EndlessPromoIndependentBundle ||
           id == PanelIds::EndlessPromoOrderOpenBundle;
}

bool CampaignExtensions::TryGetResultIdAttribute(const Campaign& campaign, std::string& resultId)
{
    // TryGetAttribute clears resultId first. A campaign without a creative therefore leaves it
    // empty and gives false; one with a creative but without the attribute falls back to its name.
    if (!TryGetAttribute(campaign, "campaign_result_cache"_setting, resultId) && campaign.Creative)
        resultId = campaign.Name;
    return campaign.Creative != nullptr;
}

float CampaignExtensions::GetCloseButtonTimeout(const Campaign& campaign, const std::string& spot)
{
    // By spot, the name of the remote number of seconds that holds there.
    std::shared_ptr<const Utilities::BoxedMap> overrides;
    double seconds = 0;
    // The attribute leads from the spot to the name of a number, and the number is looked up
    // remotely. If a step fails, or the number is 0, the creative's own timeout holds.
    if (TryGetAttribute(campaign, QuellonConfig::CloseButtonOverridesAttribute, overrides) && overrides &&
        overrides->contains(spot))
        if (auto name = overrides->find(spot)->second.As<std::string>();
            name && OrbiskManager::Initialized() && OrbiskManager::Features::TryGetNumber(*name, seconds) &&
            seconds != 0)
            return std::min(static_cast<float>(seconds), LongestCloseDelay);
    if (auto picture = CreativeOf<ImageCreative>(campaign))
        return std::min(picture->ButtonCloseTimeout, LongestCloseDelay);
    auto bundle = CreativeOf<BundleCreative>(campaign);
    return bundle ? std::min(bundle->ButtonCloseTimeout, LongestCloseDelay) : 0;
}

} // namespace Corvanne::Core
