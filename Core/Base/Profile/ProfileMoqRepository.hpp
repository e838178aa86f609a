#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Core {

// Named copies of the profile folder, one folder each, so that testers can return to a saved moment of the game. Both
// saving and restoring copy aside first and then swap folders: whatever stops them, the old files are still whole.
class ProfileMoqRepository {
public:
    ProfileMoqRepository(std::filesystem::path moqFolder, std::filesystem::path profileFolder)
        : _moqFolder(std::move(moqFolder)), _profileFolder(std::move(profileFolder))
    {
    }

    std::vector<std::string> GetAllNames() const; // sorted
    // Those that contain the text, whatever its case.
    std::vector<std::string> SearchMoq(std::string_view text) const;
    std::filesystem::path GetPath(std::string_view name) const { return _moqFolder / name; }

    // Replaces a snapshot of the same name. A name that can't be a folder's is passed over.
    void CreateFromProfile(const std::string& name) const;
    // These two throw std::invalid_argument for an unknown name.
    void LoadToProfile(const std::string& name) const;
    void Delete(const std::string& name) const;

private:
    void MustExist(const std::string& name) const;

    std::filesystem::path _moqFolder;
    std::filesystem::path _profileFolder;
};

} // namespace Corvanne::Core
