/*
 * Shows one winning line as a button with its move count, and on a click hands the line's place to
 * the panel's ShowRun, which starts the replay and has the button marked.
 */
#include "LevelEditor/Solver/SolverRunItem.hpp"

#include "LevelEditor/Solver/SolverResultPanel.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(SolverRunItem);
SCENE_COMPONENT(SolverRunsRow);

void SolverRunItem::Describe(MemberTable& table)
{
    table.Member("ButtonImage", &SolverRunItem::_buttonImage).Required();
    table.Member("IterationText", &SolverRunItem::_iterationText).Required();
    table.Member("Button", &SolverRunItem::_button).Required();
    table.Member("SelectedColor", &SolverRunItem::_selectedColor);
}

void SolverRunItem::Created()
{
    // Taken before Show paints over it, so that a reused button can get its plain colour back.
    _normalColor = _buttonImage->Color;
    UntilDestroyed() += _button->Clicked().Subscribe([this] { Press(); });
}

void SolverRunItem::Show(int run, int moves, bool isSelected)
{
    _run = run;
    _iterationText->Text = std::to_string(moves);
    _buttonImage->Color = isSelected ? _selectedColor : _normalColor;
}

void SolverRunItem::Press() const { _panel->ShowRun(_run); }

} // namespace Corvanne::LevelEditor
