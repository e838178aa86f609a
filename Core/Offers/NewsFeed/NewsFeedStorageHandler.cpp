/*
 * Loads a picture by its URL and shares it with the caller, while _latest keeps the newest ones
 * loaded, the latest at the back.
 */
#include "Core/Offers/NewsFeed/NewsFeedStorageHandler.hpp"

#include "CampaignSdk/Features.hpp"
#include "CampaignSdk/Storage.hpp"
#include "Core/Base/Config/CommonConfig.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

Task<std::shared_ptr<const Sprite>> NewsFeedStorageHandler::Load(std::string url, std::stop_token token)
{
    auto content =
        OrbiskManager::Features::IsCurrentFeaturesParsed()
            ? co_await OrbiskManager::Storage::LoadImage(url, _commonConfig->NewsFeedCreativeLoadTimeout, token)
            : OrbiskManager::Storage::LoadImageFromStreamingAssets(url);
    if (!content.Value) {
        Log::Error(
            fmt::format("[NewsFeed]: Failed to load image with reason: {} {}", url, Utilities::EnumName(content.Code)));
        co_return nullptr;
    }
    // A sprite that is already held moves to the back instead of being held twice. With a limit of
    // 3 and a, b, c held, loading a gives b, c, a, and then d pushes out b.
    std::erase(_latest, content.Value);
    _latest.push_back(content.Value);
    if (std::ssize(_latest) > _commonConfig->NewsFeedStorageHandlerLimit)
        _latest.pop_front();
    co_return content.Value;
}

} // namespace Corvanne::Core
