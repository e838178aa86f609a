#pragma once

#include "Engine/Widgets/InputField.hpp"

namespace Corvanne::LevelEditor {

// A time in whole seconds with the field that shows it.
class TargetLevelTime final : public Component {
public:
    InputField& InputFieldTime() const { return *_inputFieldTime; }
    int Time() const { return _time; }
    void ApplyLevelTime(int time);
    static void Describe(MemberTable& table);

private:
    Handle<InputField> _inputFieldTime;
    int _time = 0;
};

} // namespace Corvanne::LevelEditor
