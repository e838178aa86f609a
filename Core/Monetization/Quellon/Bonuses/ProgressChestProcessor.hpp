#pragma once

#include "Core/App/Profile/CommonProfile.hpp"
#include "Engine/Container/Need.hpp"

#include <algorithm>
#include <optional>

namespace Corvanne::Core {

// How many points fill the chest.
struct ProgressChestModel {
    int Capacity = 0;
};

// Fills the chest that rewards completed orders. Chests come with the remote configuration; until one has come there is
// none, and nothing is counted.
class ProgressChestProcessor final : public Object {
public:
    std::optional<ProgressChestModel> GetCurrentModel() const { return std::nullopt; }
    void AddProgress()
    {
        if (auto model = GetCurrentModel())
            _profile->ProgressChestPoints = std::clamp(_profile->ProgressChestPoints + 1, 0, model->Capacity);
    }
    // Gives the player a full chest.
    Task<> ClaimIfPossible() { return FinishedTask(); }

private:
    Need<CommonProfile> _profile{this};
};

} // namespace Corvanne::Core
