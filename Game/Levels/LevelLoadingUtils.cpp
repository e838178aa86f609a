/*
 * Wraps assets, cached files and web requests so that each hands over a plain text.
 */
#include "Game/Levels/LevelLoadingUtils.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Web.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Pimbrel::LevelLoadingUtils {

std::string LoadFromResources(const std::string& path) { return Assets::Text(path + ".json"); }

std::optional<std::string> TryLoadCached(const std::filesystem::path& path) { return Utilities::SafeFile::Read(path); }

Task<std::optional<std::string>> TryMakeWebRequest(std::string url, std::stop_token token)
{
    auto reply = co_await Web::Get(std::move(url), RequestTimeout, std::move(token));
    // The cause of a failed request is given up here: callers learn only that nothing came, which
    // is enough for them to ask again.
    co_return reply.IsSuccess() ? std::optional(std::move(reply.content)) : std::nullopt;
}

} // namespace Corvanne::Pimbrel::LevelLoadingUtils
