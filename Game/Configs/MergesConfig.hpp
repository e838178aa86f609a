#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Rules/Levels/LevelData.hpp"

namespace Corvanne::Pimbrel {

// Timings of the board's animations, the length of the undo history and the board that is shown without a level.
class MergesConfig final : public Core::ConfigSection {
public:
    float IceShakingDuration = 0.5f; // times are seconds
    float IceUndoDuration = 0.35f;
    float ShiftBoardMultiplier = 1.04f;
    float IterationTime = 0.1f;
    float ShuffleSpeed = 0.5f;
    float SpawnCellsTime = 0.3f;
    float MaxSpawnCellSize = 1.1f;
    float SpawnEffectsZPosition = -3;
    std::int16_t MinCellsToMerge = 3;
    std::int16_t MinCellsToShuffle = 2;
    std::int16_t MaxCellsDurability = 0;
    int RecordedStepsLimit = 5; // how many moves can be taken back, plus one
    int MaxCellsIndexSpeedBoost = 6;
    float AccelerationTime = 0.025f;
    float MovingTime = 0.25f;
    bool CellEnabledPerLevel = true;
    float EnvironmentMinDistance = 0.5f;
    float EnvironmentCoefficient = 10;
    std::int16_t StackCount = 7;
    std::int16_t RewardStackObjectsCount = 1;
    std::int16_t Columns = 6;
    std::int16_t Rows = 6;
    Gameplay::InitialGridData InitialValues;

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel
