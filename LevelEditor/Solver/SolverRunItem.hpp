#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Rules/Solver/AutoSolver.hpp"

namespace Corvanne::LevelEditor {

using namespace Gameplay;

// A winning line: its positions from the start to the win, and the one that is shown now.
class SolverRunItem final : public Component {
public:
    const Subject<SolverRunItem&>& OnShow() const { return _onShow; }
    const Subject<int>& OnChangeIndex() const { return _onChangeIndex; }
    int CurrentIndex() const { return _currentIndex; }
    int LastIndex() const { return static_cast<int>(_steps.size()) - 1; }
    const SolverStepData& CurrentStep() const { return *_steps[static_cast<std::size_t>(_currentIndex)]; }

    void Initialize(int iteration, const SolverStepData& data);
    void Select();
    void Unselect();
    void IncIndex();
    void DecIndex();
    void ShowRun() { _onShow.Publish(*this); }

    void Created() override;
    static void Describe(MemberTable& table);

private:
    Handle<Image> _buttonImage;
    Handle<Label> _iterationText;
    Handle<Button> _button;
    Color _selectedColor, _normalColor;
    int _currentIndex = 0;
    std::vector<const SolverStepData*> _steps;
    Subject<SolverRunItem&> _onShow;
    Subject<int> _onChangeIndex;
};

} // namespace Corvanne::LevelEditor
