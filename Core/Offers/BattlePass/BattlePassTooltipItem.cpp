/*
 * Shows one tooltip beside a scene element, with either a text or a grid of rewards. Both ways to
 * show it first hide what was there, then fill in the content and end in Open, which picks a
 * pivot, sizes the node and places it. Reward cells are kept and reused between showings.
 */
#include "Core/Offers/BattlePass/BattlePassTooltipItem.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassTooltipItem);

void TooltipPivotData::Describe(MemberTable& table)
{
    table.Member("PivotType", &TooltipPivotData::PivotType);
    table.Member("XPos", &TooltipPivotData::XPos);
    table.Member("YPosOneRow", &TooltipPivotData::YPosOneRow);
    table.Member("YPosTwoRows", &TooltipPivotData::YPosTwoRows);
    // Hide and Open use the image of a pivot without checking it.
    table.Member("ImageObject", &TooltipPivotData::ImageObject).Required();
}

void BattlePassTooltipItem::Describe(MemberTable& table)
{
    using I = BattlePassTooltipItem;
    table.Member("MinSize", &I::_minSize);
    table.Member("SizeModifier", &I::_sizeModifier);
    table.Member("MaxRewardsCount", &I::_maxRewardsCount);
    table.Member("MinToEnableSecondRow", &I::_minToEnableSecondRow);
    table.Member("MaxTopPosition", &I::_maxTopPosition);
    table.Member("IsPlusIconRequired", &I::_isPlusIconRequired);
    table.Member("Label", &I::_label).Required();
    table.Member("GridLayout", &I::_gridLayout).Required();
    table.Member("RewardItemTemplate", &I::_rewardItemTemplate);
    table.Member("TooltipPivots", &I::_tooltipPivots);
}

void BattlePassTooltipItem::Show(const std::string& text, Node& element, TooltipPivotType pivotType,
                                 bool canBeClosedInternally)
{
    Hide();
    _label->GetNode().SetActive(true);
    _label->Text = text;
    Open(_minSize, element, 1, pivotType, canBeClosedInternally);
}

void BattlePassTooltipItem::Show(const std::vector<BattlePassStageRewardItem>& rewards, Node& element)
{
    Hide();
    _label->GetNode().SetActive(false);
    int count = std::min(static_cast<int>(rewards.size()), _maxRewardsCount), rows = GetNumberOfRows(count);
    _gridLayout->Constraint = GridConstraint::FixedRowCount;
    _gridLayout->ConstraintCount = rows;
    AddRewards(rewards, count);
    auto columns = static_cast<float>(GetNumberOfColumns(count));
    auto& padding = _gridLayout->Padding;
    // Width counts one spacing per column: 3 columns of 100 with spacing 10 and padding 20 give
    // 350. Height takes the minimum height for each row, not the cell's.
    Vector2 size{(_gridLayout->CellSize.x + _gridLayout->Spacing.x) * columns + padding.Sum(Axis::Horizontal),
                 _minSize.y * static_cast<float>(rows) + padding.Sum(Axis::Vertical)};
    Open({size.x * _sizeModifier.x, size.y * _sizeModifier.y}, element, rows, TooltipPivotType::None, true);
}

void BattlePassTooltipItem::AddRewards(const std::vector<BattlePassStageRewardItem>& rewards, int count)
{
    // Cells are only ever added. After 5 rewards, a showing of 3 turns on the first three again,
    // and the other two stay off because Hide ran before.
    while (std::ssize(_rewards) < count)
        _rewards.emplace_back(Templates::Spawn(_rewardItemTemplate, &_gridLayout->GetNode(), _diContainer)
                                  .Require<BattlePassRewardItem>());
    for (int i = 0; i < count; ++i) {
        auto& cell = *_rewards[i];
        auto settings = _commonConfig->GetCurrencySettings(rewards[i].Type);
        cell.SetIcon(settings ? settings->DefaultIcon.RuntimeKey() : "");
        cell.SetAmount(rewards[i].Quantity);
        if (_isPlusIconRequired)
            cell.SetPlusIcon(i, GetNumberOfColumns(count), _gridLayout->CellSize.x, _gridLayout->Spacing.x);
        cell.GetNode().SetActive(true);
    }
}

// Splits by the sign of x and by the top limit. With a limit of 2, (-1, 3) gives LeftTop and (0,
// 2) gives RightBottom, as both borders fall to the right and bottom.
TooltipPivotType BattlePassTooltipItem::GetTooltipPivotType(Vector2 place) const
{
    using enum TooltipPivotType;
    if (place.x < 0)
        return place.y > _maxTopPosition ? LeftTop : LeftBottom;
    return place.y > _maxTopPosition ? RightTop : RightBottom;
}

void BattlePassTooltipItem::Open(Vector2 size, Node& element, int rows, TooltipPivotType pivotType,
                                 bool canBeClosedInternally)
{
    // None means that the element's place decides; any other type is taken as given.
    if (pivotType == TooltipPivotType::None)
        pivotType = GetTooltipPivotType(element.WorldPosition().Flat());
    auto pivot = std::ranges::find(_tooltipPivots, pivotType, &TooltipPivotData::PivotType);
    // Thrown before the node is turned on, so the tooltip stays hidden after the Hide in Show.
    if (pivot == _tooltipPivots.end())
        throw std::logic_error(Place() + " has no pivot " + Utilities::EnumName(pivotType));
    _isHiddenInternally = false;
    _canBeClosedInternally = canBeClosedInternally;
    auto& node = GetNode();
    node.Rect().Size = size;
    // Any count of rows but one uses the position for two.
    node.Rect().Pivot = {pivot->XPos, rows == 1 ? pivot->YPosOneRow : pivot->YPosTwoRows};
    node.SetActive(true);
    _element = element;
    _pointer = pivot->ImageObject;
    _pointer->SetActive(true);
    Follow();
}

// Does nothing until Open has set both the element and the pointer. Open calls it once they are
// set, and it can run again when the element moves.
void BattlePassTooltipItem::Follow()
{
    if (!_element || !_pointer)
        return;
    auto place = _element->WorldPosition().Flat();
    GetNode().SetWorldPosition({place, 0});
    // Read after the tooltip has moved, so the pointer keeps the height and depth it has there;
    // only its x is lined up with the element.
    auto pointerPlace = _pointer->WorldPosition();
    _pointer->SetWorldPosition({place.x, pointerPlace.y, pointerPlace.z});
}

void BattlePassTooltipItem::Hide()
{
    // Turns off every pivot's image, since the last showing may have used another one than the
    // next will.
    for (auto& pivot : _tooltipPivots)
        pivot.ImageObject->SetActive(false);
    for (auto& reward : _rewards)
        reward->GetNode().SetActive(false);
    GetNode().SetActive(false);
}

void BattlePassTooltipItem::OnPointerClick(PointerEvent&)
{
    if (!_canBeClosedInternally)
        return;
    // Set only for a click that closes the tooltip. A direct call to Hide leaves it alone, and
    // Open clears it.
    _isHiddenInternally = true;
    Hide();
}

} // namespace Corvanne::Core
