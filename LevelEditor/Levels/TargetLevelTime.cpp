/*
 * Stores a time with negative input raised to 0, so Time() returns 0 after ApplyLevelTime(-5) and
 * 90 after ApplyLevelTime(90).
 */
#include "LevelEditor/Levels/TargetLevelTime.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(TargetLevelTime);

void TargetLevelTime::Describe(MemberTable& table)
{
    table.Member("InputFieldTime", &TargetLevelTime::_inputFieldTime).Required();
}

void TargetLevelTime::ApplyLevelTime(int time)
{
    _time = std::max(time, 0);
    _inputFieldTime->Text = std::to_string(time);
}

} // namespace Corvanne::LevelEditor
