#pragma once

#include "Game/Levels/DataHelper.hpp"
#include "LevelEditor/Rules.hpp"
#include "Utilities/SafeFile.hpp"

#include <filesystem>
#include <string>
#include <vector>

namespace Corvanne::LevelEditor {

// Reads and writes the folder of a level pack: one file for each level, "Level_1.json" and so on. Every file is
// replaced as a whole, and only if it says something else than before: a pack that was only looked at stays as it is. A
// pack that can't be written whole is not written at all.
class SaveLoadUtils {
public:
    static constexpr std::string_view LevelsPattern = "Level_";

    // Also removes what a longer list has left there.
    static void SaveLevels(const std::vector<LevelData>& levels, const std::filesystem::path& rootDirectoryPath,
                           const std::string& directoryName);
    // The same in two steps. Answers the texts of the levels.
    static std::vector<std::string> AddLevels(Utilities::SafeFile::Set& files, const std::vector<LevelData>& levels,
                                              const std::filesystem::path& directory);
    static void DeleteSurplusLevels(const std::filesystem::path& directory, std::size_t count);
    // In level order. Faulty boards are read, too, so that they can be repaired; throws for a file that isn't a level.
    static std::vector<LevelData> GetLevels(const std::filesystem::path& pathDirectory);
    static std::filesystem::path LevelPath(const std::filesystem::path& directory, int position);

    // The files of a folder by the last number in their names, then those without one.
    static std::vector<std::filesystem::path> GetOrderedEntries(const std::filesystem::path& pathDirectory);
    static std::vector<std::string> GetLevelsTextFromDirectory(const std::filesystem::path& pathDirectory);
    static void DeleteLevelsFilesInDirectory(const std::filesystem::path& pathDirectory);
    // Removes one folder below the root with all that is in it; refuses names that lead anywhere else.
    static void DeleteDirectory(const std::filesystem::path& rootDirectoryPath, const std::string& directoryName);
    // Replaces a file of that name; a failure is logged.
    static void CopyFile(const std::filesystem::path& sourceFolderPath,
                         const std::filesystem::path& destinationFolderPath, const std::string& fileName);

    // The whole text of a file, without a byte-order mark.
    static std::string ReadText(const std::filesystem::path& path);
    // Adds data as JSON unless the file says the same already. Answers what the file will say.
    template <class T>
    static std::string AddIfChanged(Utilities::SafeFile::Set& files, const std::filesystem::path& path, const T& data)
    {
        auto text = Pimbrel::DataHelper::SerializeToJson(data);
        if (Says<T>(path, text))
            return ReadText(path);
        files.Add(path, text);
        return text;
    }
    template <class T>
    static void WriteIfChanged(const std::filesystem::path& path, const T& data)
    {
        Utilities::SafeFile::Set file;
        AddIfChanged(file, path, data);
        file.Replace();
    }

private:
    template <class T>
    static bool Says(const std::filesystem::path& path, const std::string& text)
    try {
        return std::filesystem::exists(path) &&
               Pimbrel::DataHelper::SerializeToJson(
                   Pimbrel::DataHelper::DeserializeFromJson<T>(ReadText(path), path.string())) == text;
    } catch (const std::exception&) { // what can't be read is written anew
        return false;
    }
};

} // namespace Corvanne::LevelEditor
