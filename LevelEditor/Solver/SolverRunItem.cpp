#include "LevelEditor/Solver/SolverRunItem.hpp"

#include <algorithm>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(SolverRunItem);

void SolverRunItem::Describe(MemberTable& table)
{
    table.Member("ButtonImage", &SolverRunItem::_buttonImage).Required();
    table.Member("IterationText", &SolverRunItem::_iterationText).Required();
    table.Member("Button", &SolverRunItem::_button).Required();
    table.Member("SelectedColor", &SolverRunItem::_selectedColor);
}

void SolverRunItem::Created()
{
    _normalColor = _buttonImage->Color;
    UntilDestroyed() += _button->Clicked().Subscribe([this] { ShowRun(); });
}

void SolverRunItem::Initialize(int iteration, const SolverStepData& data)
{
    for (auto step = &data; step; step = step->Previous)
        _steps.push_back(step);
    std::ranges::reverse(_steps);
    _iterationText->Text = std::to_string(iteration);
}

void SolverRunItem::Select()
{
    _buttonImage->Color = _selectedColor;
    _currentIndex = 0;
}

void SolverRunItem::Unselect()
{
    _buttonImage->Color = _normalColor;
    _currentIndex = 0;
}

void SolverRunItem::IncIndex()
{
    if (_currentIndex < LastIndex())
        _onChangeIndex.Publish(++_currentIndex);
}

void SolverRunItem::DecIndex()
{
    if (_currentIndex > 0)
        _onChangeIndex.Publish(--_currentIndex);
}

} // namespace Corvanne::LevelEditor
