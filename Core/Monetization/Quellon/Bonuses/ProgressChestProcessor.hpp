#pragma once

#include "Core/App/Profile/CommonProfile.hpp"

#include <algorithm>
#include <optional>

namespace Corvanne::Core {

// How many points fill the chest.
struct ProgressChestModel {
    int Capacity = 0;
};

// Fills the chest that rewards completed orders. Chests come with the remote configuration; until one has come there is
// none, and nothing is counted.
class ProgressChestProcessor final : public Engine::Object {
public:
    void Construct(CommonProfile& profile) { _profile = &profile; }

    std::optional<ProgressChestModel> GetCurrentModel() const { return std::nullopt; }
    void AddProgress()
    {
        if (auto model = GetCurrentModel())
            _profile->ProgressChestPoints = std::clamp(_profile->ProgressChestPoints + 1, 0, model->Capacity);
    }
    // Gives the player a full chest.
    Engine::Task<> ClaimIfPossible() { return Engine::FinishedTask(); }

private:
    CommonProfile* _profile = nullptr;
};

} // namespace Corvanne::Core
