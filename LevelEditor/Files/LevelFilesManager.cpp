/*
 * Listing and renaming are static and work on the folder and files that they are given. The
 * stepping methods first ask for the place of the last file, then choose a neighbour by its index
 * in the sorted list. They pass through LastFilePath, and so end in a logic_error.
 */
#include "LevelEditor/Files/LevelFilesManager.hpp"

#include "LevelEditor/Files/LexicographicStringComparer.hpp"
#include "LevelEditor/Files/SaveLoadUtils.hpp"

namespace Corvanne::LevelEditor {

namespace fs = std::filesystem;

namespace {

[[noreturn]] void FailUnsupported() { throw std::logic_error("The editor has no file chooser"); }

} // namespace

LevelFilesManager::Paths LevelFilesManager::GetSortedFilesInDirectory(const fs::path& directory)
{
    Paths files;
    for (auto& entry : fs::directory_iterator(directory)) {
        auto name = entry.path().filename().string();
        if (name.ends_with(".json") && name.contains(SaveLoadUtils::LevelsPattern))
            files.push_back(entry.path());
    }
    // A directory is listed in no particular order. Whole paths are compared, but they share the
    // folder, so the names decide.
    std::ranges::sort(files, [](const fs::path& a, const fs::path& b) {
        return LexicographicStringComparer::Comparison(a.string(), b.string()) < 0;
    });
    return files;
}

void LevelFilesManager::RenameFilesAccordingToPattern(const Paths& files, const fs::path& directory, int shiftIndex)
{
    auto target = [&](std::size_t i) {
        // Files count from 0 and levels from 1: with shiftIndex 4, the first two files become
        // levels 5 and 6.
        return SaveLoadUtils::LevelPath(directory, shiftIndex + static_cast<int>(i) + 1);
    };
    // All targets are checked before the first rename, so a refusal leaves the folder as it was. A
    // target that is itself in the list may exist, since it moves away. Paths are compared as they
    // are written, so the list should spell the folder as the directory argument does.
    for (std::size_t i = 0; i < files.size(); ++i)
        if (fs::exists(target(i)) && std::ranges::find(files, target(i)) == files.end())
            throw std::runtime_error(target(i).string() + " exists already");
    // By way of names that no level has, since one file's new name may be another's old one.
    auto between = [&](std::size_t i) { return target(i).string() + ".renamed"; };
    // Every file has to leave its old name before any gets its new one. With a shift of 1, level 1
    // would otherwise replace level 2 before that had become level 3.
    for (std::size_t i = 0; i < files.size(); ++i)
        fs::rename(files[i], between(i));
    for (std::size_t i = 0; i < files.size(); ++i)
        fs::rename(between(i), target(i));
}

fs::path LevelFilesManager::LastFilePath() const { FailUnsupported(); }
void LevelFilesManager::SetLastFilePath(const fs::path&) { FailUnsupported(); }
std::string LevelFilesManager::OpenLevelFile() { FailUnsupported(); }
bool LevelFilesManager::SaveLevelFile(const std::string&) { FailUnsupported(); }

std::pair<int, int> LevelFilesManager::GetIndexAndTotalNumberOfFiles() const
{
    auto files = GetSortedFiles();
    auto found =
        std::ranges::find(files, LastFileName(), [](const fs::path& path) { return path.filename().string(); });
    return {found == files.end() ? -1 : static_cast<int>(found - files.begin()), static_cast<int>(files.size())};
}

fs::path LevelFilesManager::LoadFileWithIndex(int index)
{
    // A negative index turns into a huge number here, so at() throws for it as it does for one
    // past the end.
    auto path = GetSortedFiles().at(static_cast<std::size_t>(index));
    SetLastFilePath(path);
    return path;
}

fs::path LevelFilesManager::GetPrevFileInFolder()
{
    auto [index, total] = GetIndexAndTotalNumberOfFiles();
    // Wraps around: before index 0 comes the last file, and a file that isn't found, with index
    // -1, leads there too.
    return LoadFileWithIndex(index > 0 ? index - 1 : total - 1);
}

fs::path LevelFilesManager::GetNextFileInFolder()
{
    auto [index, total] = GetIndexAndTotalNumberOfFiles();
    return LoadFileWithIndex(index + 1 < total ? index + 1 : 0);
}

} // namespace Corvanne::LevelEditor
