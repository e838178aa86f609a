#pragma once

#include "Engine/Flows/Task.hpp"

#include <filesystem>
#include <optional>
#include <stop_token>
#include <string>

namespace Corvanne::Pimbrel {

// The three places from which texts of a level pack come.
namespace LevelLoadingUtils {

constexpr double RequestTimeout = 30; // seconds

// Built into the game; `path` is without its ending. Throws for a missing file.
std::string LoadFromResources(const std::string& path);
// From an earlier download; none when there is no such file.
std::optional<std::string> TryLoadCached(const std::filesystem::path& path);
// One request. Every failure answers none, only cancellation throws.
Task<std::optional<std::string>> TryMakeWebRequest(std::string url, std::stop_token token);

} // namespace LevelLoadingUtils

} // namespace Corvanne::Pimbrel
