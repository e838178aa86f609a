#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"

#include <string>

namespace Corvanne::Core {

// One thing in a reward: its picture and "x3".
class BattlePassRewardItem final : public Component {
public:
    void SetIcon(Sprite icon);
    // Between this one and the one before it in its row.
    void SetPlusIcon(int index, int columns, float cellWidth, float spacing);
    void HidePlusIcon();
    void SetAmount(float amount); // hidden unless there is any
    static void Describe(MemberTable& table);

private:
    Handle<Image> _rewardIcon, _rewardPlusIcon;
    Handle<Label> _rewardAmountText;
    std::string _rewardAmountPrefix = "x";
};

} // namespace Corvanne::Core
