/*
 * Saving and restoring are one operation run in opposite directions: the source's JSON files are
 * copied into a staging folder, which then changes places with the target. Names are checked
 * before they become paths; saving logs a bad one and returns, while restoring and deleting throw.
 * Listing reads the folder afresh each time, so no index has to be kept in step.
 */
#include "Core/Base/Profile/ProfileMoqRepository.hpp"

#include "Core/Base/Profile/ProfileMoqUtils.hpp"
#include "Engine/Log.hpp"
#include "Utilities/StringExtensions.hpp"

#include <cerrno>
#include <cstdio>
#include <fcntl.h>
#include <fmt/format.h>
#include <stdexcept>
#include <system_error>

namespace Corvanne::Core {

namespace fs = std::filesystem;

namespace {

// A name with a separator, "." or ".." would lead out of the snapshot folder.
bool IsFolderName(std::string_view name)
{
    // The length 2 puts the zero character into the set; without it the view would end before it.
    // Empty and blank names fail the first test.
    return name.find_first_not_of(" \t") != name.npos && name != "." && name != ".." &&
           name.find_first_of(std::string_view("/\0", 2)) == name.npos;
}

// Makes the target hold copies of the source's JSON files and nothing else.
void ReplaceWithCopies(const fs::path& source, const fs::path& target, const fs::path& aside)
{
    // Files left by an interrupted run would otherwise mix with the new copies.
    fs::remove_all(aside);
    fs::create_directories(aside);
    if (fs::exists(source)) // a new player may have no profile yet
        for (auto& file : ProfileMoqUtils::GetFilesInPath(source, ".json"))
            ProfileMoqUtils::CopyFile(file, aside / file.filename());
    // An exchange needs both folders to exist, so a missing target starts out empty.
    fs::create_directories(target);
    if (renameat2(AT_FDCWD, aside.c_str(), AT_FDCWD, target.c_str(), RENAME_EXCHANGE) != 0)
        throw std::system_error(errno, std::generic_category(), "Can't replace " + target.string());
    // Since the swap, this path holds the target's old files.
    fs::remove_all(aside);
}

} // namespace

std::vector<std::string> ProfileMoqRepository::GetAllNames() const { return SearchMoq(""); }

std::vector<std::string> ProfileMoqRepository::SearchMoq(std::string_view text) const
{
    using Utilities::StringComparison;
    using Utilities::StringExtensions;
    std::vector<std::string> names;
    std::error_code missing;
    for (auto& entry : fs::directory_iterator(_moqFolder, missing)) {
        auto name = entry.path().filename().string();
        if (entry.is_directory() && StringExtensions::Contains(name, text, StringComparison::OrdinalIgnoreCase))
            names.push_back(std::move(name));
    }
    std::ranges::sort(names);
    return names;
}

void ProfileMoqRepository::CreateFromProfile(const std::string& name) const
{
    if (!IsFolderName(name))
        return Log::Warning(fmt::format("\"{}\" can't name a folder, so nothing is kept", name));
    // The staging folder lies beside the snapshot folder, so SearchMoq doesn't list it.
    ReplaceWithCopies(_profileFolder, GetPath(name), _moqFolder.string() + ".new");
}

void ProfileMoqRepository::LoadToProfile(const std::string& name) const
{
    MustExist(name);
    ReplaceWithCopies(GetPath(name), _profileFolder, _profileFolder.string() + ".new");
}

void ProfileMoqRepository::Delete(const std::string& name) const
{
    MustExist(name);
    fs::remove_all(GetPath(name));
}

void ProfileMoqRepository::MustExist(const std::string& name) const
{
    // For "" or "." the path would be the snapshot folder itself, and Delete would erase every
    // snapshot.
    if (!IsFolderName(name) || !fs::is_directory(GetPath(name)))
        throw std::invalid_argument("Unknown moq name: " + name);
}

} // namespace Corvanne::Core
