/*
 * Turns a list of level files into a manifest of MD5 hashes, in the order of the files.
 */
#include "LevelEditor/Files/ManifestBuilder.hpp"

#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "Utilities/EncryptionUtils.hpp"

namespace Corvanne::LevelEditor {

void ManifestBuilder::BuildManifest(const std::vector<std::filesystem::path>& files,
                                    const std::filesystem::path& manifestPath)
{
    std::vector<std::string> levels;
    for (auto& file : files) {
        levels.push_back(SaveLoadUtils::ReadText(file));
        // The result isn't needed: parsing is there to throw for a text that isn't a level.
        Pimbrel::DataHelper::DeserializeFromJson<LevelData>(levels.back(), file.string());
    }
    SaveLoadUtils::WriteIfChanged(manifestPath, ManifestOf(levels));
}

Pimbrel::Manifest ManifestBuilder::ManifestOf(const std::vector<std::string>& levels)
{
    Pimbrel::Manifest manifest;
    for (auto& text : levels)
        manifest.Levels.push_back({Utilities::EncryptionUtils::CalculateMd5Hash(text)});
    return manifest;
}

} // namespace Corvanne::LevelEditor
