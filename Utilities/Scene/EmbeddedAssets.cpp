/*
 * Fetches files under StreamingAssets through the web layer and, on request, copies them to disk.
 * A failed fetch is logged and gives no value; extraction then writes nothing and tells its caller
 * nothing.
 */
#include "Utilities/Scene/EmbeddedAssets.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Log.hpp"
#include "Engine/Web.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Utilities {

using namespace Engine;

Task<std::optional<std::string>> EmbeddedAssets::LoadTextFileFromStreamingAssets(std::string fileName,
                                                                                 std::stop_token token)
{
    auto reply = co_await Web::Get(Assets::PathOf("StreamingAssets/" + fileName).string(), 0, token);
    if (reply.IsSuccess())
        co_return std::move(reply.content);
    Log::Error("LoadTextFileFromStreamingAssets Error loading file at path " + fileName + ". More information -> " +
               reply.error);
    co_return std::nullopt;
}

Task<> EmbeddedAssets::ExtractFileFromStreamingAssets(std::string fileName, std::filesystem::path destination)
{
    // Tests for a value, not for text, so an empty file is written too. SafeFile makes missing
    // folders and throws if it can't write.
    if (auto content = co_await LoadTextFileFromStreamingAssets(std::move(fileName)))
        SafeFile::Write(destination, *content);
}

} // namespace Corvanne::Utilities
