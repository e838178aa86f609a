#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Pimbrel {

enum class TaskBoosterSelectionState { Unselected, Selected, NoCharge, Locked };
constexpr auto EnumTable(TaskBoosterSelectionState) { return Utilities::OwnNames<TaskBoosterSelectionState>(); }

// How a booster that can be chosen looks: free, chosen, used up or not yet known.
class TaskBoosterSelector final : public Component {
public:
    void SetState(TaskBoosterSelectionState state);

    void Created() override { SetState(_state); }
    static void Describe(MemberTable& table);

private:
    Handle<Node> _unselectedBg, _selectedBg;
    Handle<Node> _boosterImage, _lockImage;
    Handle<Node> _unselectedBadgeBg, _selectedBadgeBg;
    Handle<Node> _counter, _checkmark, _plus; // in the badge
    TaskBoosterSelectionState _state = TaskBoosterSelectionState::Unselected;
};

} // namespace Corvanne::Pimbrel
