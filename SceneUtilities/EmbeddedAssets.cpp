/*
 * Reads shipped files through the web client, either into a string or on to a place on disk. Both
 * ways go through Read, which throws on failure, and both turn standard exceptions into log
 * entries. Only the loader tells its caller of a failure, by nullopt.
 */
#include "SceneUtilities/EmbeddedAssets.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Log.hpp"
#include "Engine/Web.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Utilities {

namespace {

// Throws when there is no such file.
Task<std::string> Read(std::string fileName, std::stop_token token)
{
    auto reply = co_await Web::Get(Assets::PathOf("StreamingAssets/" + fileName).string(), 0, token);
    if (!reply.IsSuccess())
        throw std::runtime_error(reply.error);
    co_return std::move(reply.content);
}

} // namespace

Task<std::optional<std::string>> EmbeddedAssets::LoadTextFileFromStreamingAssets(std::string fileName,
                                                                                 std::stop_token token)
{
    std::string problem;
    try {
        // An empty file gives an empty string, so test for nullopt and not for emptiness.
        co_return co_await Read(fileName, token);
    } catch (const std::exception& error) {
        problem = error.what();
    }
    Log::Error("LoadTextFileFromStreamingAssets Error loading file at path " + fileName + ". More information -> " +
               problem);
    co_return std::nullopt;
}

Task<> EmbeddedAssets::ExtractFileFromStreamingAssets(std::string fileName, std::filesystem::path destination)
{
    try {
        // The read is awaited before Write is called, so a failed read leaves the destination
        // untouched. The empty token means that the copying can't be cancelled.
        SafeFile::Write(destination, co_await Read(fileName, {}));
    } catch (const std::exception& error) {
        Log::Error("ExtractFileFromStreamingAssets Error extracting file " + fileName + " at path " +
                   destination.string() + ". " + error.what());
    }
}

} // namespace Corvanne::Utilities
