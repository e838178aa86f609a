/*
 * Lists, copies and deletes the files of one folder; deleting builds on the listing with an empty
 * extension, which every path ends with.
 */
#include "Core/Base/Profile/ProfileMoqUtils.hpp"

namespace Corvanne::Core {

namespace fs = std::filesystem;

std::vector<fs::path> ProfileMoqUtils::GetFilesInPath(const fs::path& folder, std::string_view extension)
{
    std::vector<fs::path> files;
    for (auto& entry : fs::directory_iterator(folder))
        if (!entry.is_directory() && entry.path().native().ends_with(extension))
            files.push_back(entry.path());
    return files;
}

void ProfileMoqUtils::CopyFile(const fs::path& from, const fs::path& to)
{
    if (from != to && fs::exists(from))
        fs::copy_file(from, to, fs::copy_options::overwrite_existing);
}

void ProfileMoqUtils::DeleteAllFiles(const fs::path& folder)
{
    if (!fs::exists(folder))
        return;
    // The list is complete before the first removal, so the folder doesn't change while it is
    // iterated.
    for (auto& file : GetFilesInPath(folder, ""))
        DeleteFile(file);
}

} // namespace Corvanne::Core
