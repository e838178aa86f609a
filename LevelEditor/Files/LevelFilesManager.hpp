#pragma once

#include <filesystem>
#include <string>
#include <utility>
#include <vector>

namespace Corvanne::LevelEditor {

// Lists and renumbers the level files of a folder. Stepping from a remembered last file needs a file chooser, which
// this system doesn't have: whatever starts from that file throws.
class LevelFilesManager {
public:
    using Paths = std::vector<std::filesystem::path>;
    static constexpr auto ManifestFileName = "Manifest.json";
    static constexpr auto LastFilePrefsKey = "LevelFilesManagerLastFile";

    // In the order in which people read the names.
    static Paths GetSortedFilesInDirectory(const std::filesystem::path& directory);
    // The first file becomes level shiftIndex + 1, and so on. Throws before it would overwrite another file.
    static void RenameFilesAccordingToPattern(const Paths& files, const std::filesystem::path& directory,
                                              int shiftIndex);

    std::filesystem::path LastFilePath() const;
    void SetLastFilePath(const std::filesystem::path& path);
    std::string OpenLevelFile();
    bool SaveLevelFile(const std::string& levelJson);

    std::filesystem::path LastDirectoryPath() const { return LastFilePath().parent_path(); }
    std::string LastFileName() const { return LastFilePath().filename(); }
    Paths GetSortedFiles() const { return GetSortedFilesInDirectory(LastDirectoryPath()); }
    // Where the last file stands in its folder, -1 if it doesn't, and how many there are.
    std::pair<int, int> GetIndexAndTotalNumberOfFiles() const;
    std::filesystem::path LoadFileWithIndex(int index);
    std::filesystem::path GetPrevFileInFolder();
    std::filesystem::path GetNextFileInFolder();
    void RenameFilesAccordingToPattern() { RenameFilesAccordingToPattern(GetSortedFiles(), LastDirectoryPath(), 0); }
};

} // namespace Corvanne::LevelEditor
