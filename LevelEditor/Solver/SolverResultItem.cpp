/*
 * Fills one bar of a chart: Setup sets its texts and keeps the count, and SetSize, which must come
 * after it, turns that count into the height of the body.
 */
#include "LevelEditor/Solver/SolverResultItem.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(SolverResultItem);

void SolverResultItem::Describe(MemberTable& table)
{
    table.Member("StepsText", &SolverResultItem::_stepsText).Required();
    table.Member("CountText", &SolverResultItem::_countText);
    table.Member("Body", &SolverResultItem::_body).Required();
}

void SolverResultItem::Setup(int step, int count) { Setup(step, static_cast<float>(count), std::to_string(count)); }
void SolverResultItem::Setup(int step, float count) { Setup(step, count, fmt::format("{:.2f}", count)); }

void SolverResultItem::Setup(int step, float count, const std::string& text)
{
    _count = count;
    _stepsText->Text = std::to_string(step);
    if (!_countText)
        return;
    _countText->Text = text;
    _countText->GetNode().SetActive(count > 0);
}

void SolverResultItem::SetSize(int maxCount, float height)
{
    _body->SetActive(_count > 0);
    // The bar gets its share of the height: a count of 3 with maxCount 6 and height 150 gives 75.
    // A zero bar is hidden, so its size stays as it was.
    if (_count != 0)
        _body->Rect().Size.y = _count / static_cast<float>(maxCount) * height;
}

} // namespace Corvanne::LevelEditor
