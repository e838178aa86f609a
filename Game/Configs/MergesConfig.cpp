/*
 * Links the board's settings to their keys, with bounds for some of the numbers. The defaults in
 * the header lie within these bounds, and a changed default should too.
 */
#include "Game/Configs/MergesConfig.hpp"

namespace Corvanne::Pimbrel {

const Utilities::MemberTable& MergesConfig::Members() const { return Utilities::TableOf<MergesConfig>(); }
void MergesConfig::Describe(Utilities::MemberTable& table)
{
    using C = MergesConfig;
    table.Member("IceShakingDuration", &C::IceShakingDuration);
    table.Member("IceUndoDuration", &C::IceUndoDuration);
    table.Member("ShiftBoardMultiplier", &C::ShiftBoardMultiplier).Range(1, 2);
    table.Member("IterationTime", &C::IterationTime).Range(0, 1);
    table.Member("ShuffleSpeed", &C::ShuffleSpeed).Range(0, 1);
    table.Member("SpawnCellsTime", &C::SpawnCellsTime).Range(0, 1);
    table.Member("MaxSpawnCellSize", &C::MaxSpawnCellSize).Range(1, 1.5);
    table.Member("SpawnEffectsZPosition", &C::SpawnEffectsZPosition);
    table.Member("MinCellsToMerge", &C::MinCellsToMerge).Range(2, 5);
    table.Member("MinCellsToShuffle", &C::MinCellsToShuffle).Range(2, 10);
    // The grid's durability brush wraps after this value, so at 0 it leaves painted cells without
    // durability.
    table.Member("MaxCellsDurability", &C::MaxCellsDurability).Range(0, 5);
    // The limit is one more than the moves that can be taken back: 1 allows none, the default of 5
    // allows four.
    table.Member("RecordedStepsLimit", &C::RecordedStepsLimit).Range(1, 100);
    table.Member("MaxCellsIndexSpeedBoost", &C::MaxCellsIndexSpeedBoost);
    table.Member("AccelerationTime", &C::AccelerationTime);
    table.Member("MovingTime", &C::MovingTime);
    // The only setting here with a remote name, which differs from its local key.
    table.Member("CellEnabledPerLevel", &C::CellEnabledPerLevel).Remote("cell_sub_level");
    table.Member("EnvironmentMinDistance", &C::EnvironmentMinDistance);
    table.Member("EnvironmentCoefficient", &C::EnvironmentCoefficient);
    table.Member("StackCount", &C::StackCount);
    table.Member("RewardStackObjectsCount", &C::RewardStackObjectsCount);
    // Columns and Rows set how many cells the drawer offers for InitialValues.
    table.Member("Columns", &C::Columns);
    table.Member("Rows", &C::Rows);
    table.Member("InitialValues", &C::InitialValues);
}

} // namespace Corvanne::Pimbrel
