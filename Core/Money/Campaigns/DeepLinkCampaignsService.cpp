/*
 * Takes links from the application or from direct calls and keeps the latest one that is neither
 * blank nor excluded.
 */
#include "Core/Money/Campaigns/DeepLinkCampaignsService.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Engine/Application.hpp"
#include "Utilities/StringExtensions.hpp"

namespace Corvanne::Core {

Task<> DeepLinkCampaignsService::InitializeAsync(std::stop_token)
{
    AddDisposer(Application::Link().Subscribe([this](const std::string& link) { OnDeepLinkActivated(link); }));
    return FinishedTask();
}

void DeepLinkCampaignsService::OnDeepLinkActivated(std::string_view link)
{
    // Trimmed before the lookup, so surrounding spaces can't hide an excluded link. A rejected
    // link leaves the previous one in place.
    std::string clean(Utilities::StringExtensions::Trimmed(link));
    auto& excluded = _config->DeepLinkExcludeList;
    if (!clean.empty() && !(excluded && excluded->contains(clean)))
        _deepLink = clean;
}

} // namespace Corvanne::Core
