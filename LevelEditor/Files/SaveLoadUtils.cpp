/*
 * Keeps a list of levels and a folder of numbered JSON files in step. Saving gathers the changed
 * files in one set, replaces them together and then removes level files that the list no longer
 * covers. Loading goes the other way: the folder is listed, sorted by number, filtered by name and
 * extension, and read file by file. The place of a level in the list is carried by the file name
 * alone.
 */
#include "LevelEditor/Files/SaveLoadUtils.hpp"

#include "Engine/Log.hpp"
#include "Game/Levels/LevelLoader.hpp"
#include "LevelEditor/Panels/UiHelper.hpp"

#include <fmt/format.h>

#include <limits>

namespace Corvanne::LevelEditor {

namespace fs = std::filesystem;

namespace {

// "Level_" may stand anywhere in the name, so "MyLevel_3.json" counts, while a leading "_" takes a
// file out of both loading and deletion. The extension isn't looked at here, so that
// "Level_3.json.tmp" can still be cleared away.
bool IsLevelFile(const fs::path& path)
{
    auto name = path.filename().string();
    return name.find(SaveLoadUtils::LevelsPattern) != name.npos && !name.starts_with('_');
}

// What a killed program left half written isn't a level.
bool IsReadable(const fs::path& path) { return IsLevelFile(path) && path.extension() == ".json"; }

// The last part between "_" and "." that is a number; files without one come last.
int NumberOf(const fs::path& path)
{
    auto name = path.filename().string();
    int number = std::numeric_limits<int>::max();
    // "Level_12.json" gives the parts "Level", "12" and "json", and so 12. A name that ends in a
    // separator yields one last empty part, as begin may equal the size.
    for (std::size_t begin = 0; begin <= name.size();) {
        auto end = std::min(name.find_first_of("_.", begin), name.size());
        if (int value = 0; UiHelper::TryParseValue(name.substr(begin, end - begin), value))
            number = value;
        begin = end + 1;
    }
    return number;
}

bool ExistsOrReport(const fs::path& directory)
{
    bool exists = fs::is_directory(directory);
    if (!exists)
        Log::Error("That path doesnt exists.");
    return exists;
}

} // namespace

fs::path SaveLoadUtils::LevelPath(const fs::path& directory, int position)
{
    return directory / fmt::format("{}{}.json", LevelsPattern, position);
}

void SaveLoadUtils::SaveLevels(const std::vector<LevelData>& levels, const fs::path& rootDirectoryPath,
                               const std::string& directoryName)
{
    auto directory = rootDirectoryPath / directoryName;
    fs::create_directories(directory);
    Utilities::SafeFile::Set files;
    AddLevels(files, levels, directory);
    files.Replace();
    // Comes after Replace, so that an exception while writing leaves the old files of the folder
    // undeleted.
    DeleteSurplusLevels(directory, levels.size());
}

std::vector<std::string> SaveLoadUtils::AddLevels(Utilities::SafeFile::Set& files, const std::vector<LevelData>& levels,
                                                  const fs::path& directory)
{
    std::vector<std::string> texts;
    for (auto& level : levels)
        texts.push_back(AddIfChanged(files, LevelPath(directory, static_cast<int>(texts.size()) + 1), level));
    return texts;
}

void SaveLoadUtils::DeleteSurplusLevels(const fs::path& directory, std::size_t count)
{
    for (auto& path : GetOrderedEntries(directory)) {
        auto number = NumberOf(path);
        // Number and path must both fit: with a count of 5, "Level_3.json" stays but
        // "Level_03.json" goes, as its path isn't the one LevelPath builds. A count of 0 keeps
        // none.
        bool isKept = number >= 1 && static_cast<std::size_t>(number) <= count && path == LevelPath(directory, number);
        if (IsLevelFile(path) && !isKept)
            fs::remove(path);
    }
}

std::vector<LevelData> SaveLoadUtils::GetLevels(const fs::path& pathDirectory)
{
    std::vector<LevelData> levels;
    if (!ExistsOrReport(pathDirectory))
        return levels;
    // Gaps close up here: "Level_1.json" and "Level_3.json" become the first and second level, and
    // saving them to the same folder writes "Level_2.json" and removes "Level_3.json".
    for (auto& path : GetOrderedEntries(pathDirectory))
        if (IsReadable(path))
            levels.push_back(Pimbrel::LevelLoader::ParseLevel(ReadText(path), path.string()));
    return levels;
}

std::vector<fs::path> SaveLoadUtils::GetOrderedEntries(const fs::path& pathDirectory)
{
    std::vector<fs::path> paths;
    for (auto& entry : fs::directory_iterator(pathDirectory))
        if (entry.is_regular_file())
            paths.push_back(entry.path());
    // The path breaks ties between equal numbers, so the order doesn't depend on how the system
    // lists the folder.
    std::ranges::sort(paths, {}, [](const fs::path& path) { return std::pair(NumberOf(path), path); });
    return paths;
}

std::vector<std::string> SaveLoadUtils::GetLevelsTextFromDirectory(const fs::path& pathDirectory)
{
    std::vector<std::string> texts;
    if (!ExistsOrReport(pathDirectory))
        return texts;
    for (auto& path : GetOrderedEntries(pathDirectory))
        if (IsReadable(path))
            texts.push_back(ReadText(path));
    return texts;
}

void SaveLoadUtils::DeleteLevelsFilesInDirectory(const fs::path& pathDirectory)
{
    if (ExistsOrReport(pathDirectory))
        DeleteSurplusLevels(pathDirectory, 0);
}

void SaveLoadUtils::DeleteDirectory(const fs::path& rootDirectoryPath, const std::string& directoryName)
{
    // An empty name or "." would hand the root itself to remove_all, and ".." its parent.
    if (directoryName.empty() || directoryName == "." || directoryName == ".." || directoryName.contains('/'))
        throw std::invalid_argument(
            fmt::format("\"{}\" is not a folder in {}", directoryName, rootDirectoryPath.string()));
    fs::remove_all(rootDirectoryPath / directoryName);
}

void SaveLoadUtils::CopyFile(const fs::path& sourceFolderPath, const fs::path& destinationFolderPath,
                             const std::string& fileName)
try {
    auto content = Utilities::SafeFile::Read(sourceFolderPath / fileName);
    if (!content)
        throw std::runtime_error("there is no file " + (sourceFolderPath / fileName).string());
    if (!fs::is_directory(destinationFolderPath))
        throw std::runtime_error("there is no folder " + destinationFolderPath.string());
    Utilities::SafeFile::Write(destinationFolderPath / fileName, *content);
} catch (const std::exception& error) {
    Log::Error(fmt::format("{} can't be copied: {}", fileName, error.what()));
}

std::string SaveLoadUtils::ReadText(const fs::path& path)
{
    auto text = Utilities::SafeFile::Read(path);
    if (!text)
        throw std::runtime_error("There is no file " + path.string());
    constexpr std::string_view mark = "\xEF\xBB\xBF";
    return text->starts_with(mark) ? text->substr(mark.size()) : *text;
}

} // namespace Corvanne::LevelEditor
