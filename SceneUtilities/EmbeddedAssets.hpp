#pragma once

#include "Engine/Flows/Task.hpp"

#include <filesystem>
#include <optional>
#include <stop_token>
#include <string>

namespace Corvanne::Utilities {

// Files that are shipped with the game as they are, in Assets/StreamingAssets/.
class EmbeddedAssets {
public:
    // Nothing, and an error in the log, if the file can't be read or the token is cancelled.
    static Task<std::optional<std::string>> LoadTextFileFromStreamingAssets(std::string fileName,
                                                                            std::stop_token token = {});
    // Copies the file to a place of its own. If that fails, the log says so and a file that was there stays as it was.
    static Task<> ExtractFileFromStreamingAssets(std::string fileName, std::filesystem::path destination);
};

} // namespace Corvanne::Utilities
