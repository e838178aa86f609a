#include "LevelEditor/Files/ManifestBuilder.hpp"

#include "Game/Levels/Manifest.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "Utilities/EncryptionUtils.hpp"

namespace Corvanne::LevelEditor {

void ManifestBuilder::BuildManifest(const std::vector<std::filesystem::path>& files,
                                    const std::filesystem::path& manifestPath)
{
    Pimbrel::Manifest manifest;
    for (auto& file : files) {
        auto text = SaveLoadUtils::ReadText(file);
        Pimbrel::DataHelper::DeserializeFromJson<LevelData>(text, file.string());
        manifest.Levels.push_back({Utilities::EncryptionUtils::CalculateMd5Hash(text)});
    }
    SaveLoadUtils::WriteIfChanged(manifestPath, manifest);
}

} // namespace Corvanne::LevelEditor
