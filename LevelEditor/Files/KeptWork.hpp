#pragma once

#include "Game/Levels/DataHelper.hpp"
#include "LevelEditor/Rules.hpp"
#include "Utilities/EncryptionUtils.hpp"

#include <filesystem>
#include <string>
#include <vector>

namespace Corvanne::LevelEditor {

// Boards that were not saved, as they are kept in the data folder: in "common", "common-2" and so on. Each such folder
// belongs to one copy of the pack, and knows with which saved boards the work began.
struct KeptWork {
    std::string Pack; // the folder that it is to be saved in
    // What was saved there, a hash for each board. Nothing if these boards are the whole pack, whatever stands there.
    std::vector<std::string> Begun;
    std::string Orders; // a hash of those that were saved; older editors named none

    template <class T>
    static std::string HashOf(const T& data)
    {
        return Utilities::EncryptionUtils::CalculateMd5Hash(Pimbrel::DataHelper::SerializeToJson(data));
    }
    static std::vector<std::string> HashesOf(const std::vector<LevelData>& levels);

    // The folders that belong to a pack, the oldest first.
    static std::vector<std::filesystem::path> Find(const std::string& tag, const std::filesystem::path& pack);
    static std::filesystem::path NewFolder(const std::string& tag);
    static KeptWork Read(const std::filesystem::path& folder);
    void Write(const std::filesystem::path& folder) const;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::LevelEditor
