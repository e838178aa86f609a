#pragma once

#include "Core/Offers/BattlePass/BattlePassInfo.hpp"
#include "Core/Offers/BattlePass/BattlePassRewardItem.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Widgets/GridLayout.hpp"

namespace Corvanne::Core {

class CommonConfig;

// On which side of the screen the bubble points at something, and whether it hangs from there or stands on it.
enum class TooltipPivotType { None = -1, LeftBottom, LeftTop, RightBottom, RightTop };
constexpr auto EnumTable(TooltipPivotType) { return Utilities::OwnNames<TooltipPivotType>(); }

struct TooltipPivotData {
    TooltipPivotType PivotType = TooltipPivotType::None;
    float XPos = 0.5f, YPosOneRow = 0, YPosTwoRows = 0; // the bubble's pivot, by its rows of rewards
    Handle<Node> ImageObject;                           // its pointer
    static void Describe(MemberTable& table);
};

// The one speech bubble of a pass's panel. It says something about a reward, or shows what is in it.
class BattlePassTooltipItem final : public Component, public IPointerClick {
public:
    // Points at an element, wherever that goes.
    void Show(const std::string& text, Node& element, TooltipPivotType pivotType = TooltipPivotType::None,
              bool canBeClosedInternally = true);
    void Show(const std::vector<BattlePassStageRewardItem>& rewards, Node& element);
    void Hide();
    bool IsVisible() const { return GetNode().IsActive(); }
    // By a tap on it.
    bool IsHiddenInternally() const { return _isHiddenInternally; }

    void LateUpdate() override { Follow(); }
    void OnPointerClick(PointerEvent& event) override;
    static void Describe(MemberTable& table);

private:
    int GetNumberOfRows(int rewards) const { return rewards < _minToEnableSecondRow ? 1 : 2; }
    int GetNumberOfColumns(int rewards) const { return rewards < _minToEnableSecondRow ? rewards : 3; }
    TooltipPivotType GetTooltipPivotType(Vector2 place) const;
    void Open(Vector2 size, Node& element, int rows, TooltipPivotType pivotType, bool canBeClosedInternally);
    void Follow();
    void AddRewards(const std::vector<BattlePassStageRewardItem>& rewards, int count);

    Vector2 _minSize{500, 150};
    Vector2 _sizeModifier{1, 1};
    int _maxRewardsCount = 6, _minToEnableSecondRow = 6;
    float _maxTopPosition = 1; // above it the bubble hangs
    bool _isPlusIconRequired = false;
    Handle<Label> _label;
    Handle<GridLayout> _gridLayout;
    std::string _rewardItemTemplate;
    std::vector<TooltipPivotData> _tooltipPivots;
    Handle<Node> _element, _pointer;
    std::vector<Handle<BattlePassRewardItem>> _rewards; // used again and again
    bool _isHiddenInternally = false, _canBeClosedInternally = false;
    Need<CommonConfig> _commonConfig{this};
    Need<Container> _diContainer{this};
};

} // namespace Corvanne::Core
