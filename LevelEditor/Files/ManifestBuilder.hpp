#pragma once

#include "Game/Levels/Manifest.hpp"

#include <filesystem>
#include <vector>

namespace Corvanne::LevelEditor {

// Writes the list by which the game knows the levels of a pack: one hash for each file.
class ManifestBuilder {
public:
    static Pimbrel::Manifest ManifestOf(const std::vector<std::string>& levels); // their texts
    // Throws before anything is written if one of the files isn't a level.
    static void BuildManifest(const std::vector<std::filesystem::path>& files,
                              const std::filesystem::path& manifestPath);
};

} // namespace Corvanne::LevelEditor
