#pragma once

#include "LevelEditor/Rules.hpp"
#include "Rules/Levels/LevelsGroupsData.hpp"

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
    LevelsGroupsData SavedOrders; // older editors named none
    std::vector<int> Origins;     // which of the saved boards each kept one was, -1 for a new one

    static std::vector<std::string> HashesOf(const std::vector<LevelData>& levels);

    // Whether the pack stands as it did when the work began.
    bool Fits(const std::vector<LevelData>& saved, const LevelsGroupsData& orders) const;
    // Which board is which: its places among those that are saved now, in this work, and when it began; -1 for none.
    struct Board {
        int Saved = -1, Kept = -1, Begun = -1;
        bool IsChanged = false, IsChangedByOthers = false; // since then; a new one counts as changed

        bool IsOwn() const { return IsChanged && !IsChangedByOthers; } // else it looks as it is saved
        bool operator==(const Board&) const = default;
    };
    // This work together with what others have saved since. A board that both have changed stands there twice, this
    // work's at the end. What one side has deleted stays only if the other has changed it.
    std::vector<Board> Merge(const std::vector<LevelData>& saved, const std::vector<LevelData>& kept) const;
    // A board stays in the order in which it is saved, unless this work has given it another one.
    const LevelsGroupsData::Order* OrderOf(const Board& board, const LevelsGroupsData& saved,
                                           const LevelsGroupsData& kept) const;

    // The folders that belong to a pack, the oldest first.
    static std::vector<std::filesystem::path> Find(const std::string& tag, const std::filesystem::path& pack);
    static std::filesystem::path NewFolder(const std::string& tag);
    static KeptWork Read(const std::filesystem::path& folder);
    void Write(const std::filesystem::path& folder) const;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::LevelEditor
