#pragma once

#include "LevelEditor/Rules.hpp"
#include "Rules/Levels/LevelsGroupsData.hpp"

#include <optional>
#include <string>
#include <vector>

namespace Corvanne::LevelEditor {

// All that is edited of a pack.
struct PackState {
    struct Row {
        int Id = 0;
        std::string OrderNumber; // as typed
        LevelDifficultyType Difficulty{};
        bool operator==(const Row&) const = default;
    };
    std::vector<LevelData> Levels;
    std::vector<Row> Rows; // of each level
    bool operator==(const PackState&) const = default;
};

// How the pack stood before each of the latest changes. Whoever makes a change needs to know nothing of it.
class PackHistory {
public:
    // What was before can't be taken back any more.
    void Begin(PackState state);
    // True if it differs from what was noted last.
    bool Note(PackState state);
    // The pack before the latest change; nothing if there was none.
    std::optional<PackState> TakeBack();
    // The same change, as it looks now that it is shown.
    void Settle(PackState state) { _present = std::move(state); }

private:
    PackState _present;
    std::vector<PackState> _past;
};

} // namespace Corvanne::LevelEditor
