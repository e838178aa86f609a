#pragma once

#include <filesystem>
#include <string_view>
#include <vector>

namespace Corvanne::Core {

// Works on the files that lie directly in a folder, as those of a profile do; what lies in its sub-folders is left
// alone.
class ProfileMoqUtils {
public:
    // Those whose names end so. A missing folder is an error.
    static std::vector<std::filesystem::path> GetFilesInPath(const std::filesystem::path& folder,
                                                             std::string_view extension);
    // Replaces the target. Does nothing when there is no source, or when both are the same path.
    static void CopyFile(const std::filesystem::path& from, const std::filesystem::path& to);
    static void DeleteFile(const std::filesystem::path& path) { std::filesystem::remove(path); }
    // A missing folder has no files.
    static void DeleteAllFiles(const std::filesystem::path& folder);
};

} // namespace Corvanne::Core
