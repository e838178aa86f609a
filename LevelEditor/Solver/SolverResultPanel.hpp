#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "LevelEditor/Solver/SolverResultItem.hpp"
#include "LevelEditor/Solver/SolverRunItem.hpp"

namespace Corvanne::LevelEditor {

class EditorGameplayManager;
class GameplayPanel;

// The window after a level was solved: whether it can be won, how many lines win after how many moves, how easily one
// goes astray, and every winning line, to be stepped through on the board.
class SolverResultPanel final : public Component {
public:
    // Keeps the solver, by which the positions of a line are played again. It has followed lines of so many moves.
    void Show(std::shared_ptr<const AutoSolver> solver, std::shared_ptr<const LevelData> levelData, double totalTime,
              int limit, const std::string& name);
    void Hide();
    void ShowRun(SolverRunItem& item);
    void IncRunStep();
    void DecRunStep();

    void Created() override;
    static void Describe(MemberTable& table);

private:
    void ShowStatistic(const AutoSolver::StepsByDepth& winnable, double totalTime, int limit, const std::string& name);
    void ShowProbabilities(const AutoSolver::EntriesByDepth& probabilities);
    void ShowResults(const AutoSolver::StepsByDepth& winnable);
    void ShowRuns(const AutoSolver::StepsByDepth& winnable);
    // A bar in the chart and another one in its large view.
    template <class Count>
    void AddBar(const Handle<Node>& root, const Handle<Node>& maximizedRoot, int step, Count count, int maxCount);
    void ShowGameplay();
    void ShowRunNavigation();

    Handle<Button> _closeButton, _forwardButton, _backButton;
    std::string _resultItem, _probabilityItem, _maximizeResultItem, _maximizeProbabilityItem, _runItemTemplate;
    Handle<Node> _resultRoot, _probabilityRoot, _maximizeResultRoot, _maximizeProbabilityRoot;
    Handle<Label> _statisticTotalTimeText, _statisticTotalStepsText, _verdictText;
    Handle<Node> _root, _runNavigator, _gridSection, _settingsPanel;
    Handle<Node> _emptyField, _hint; // in place of the board until a line is chosen
    Handle<Label> _runStepIndex;
    Handle<Toggle> _maximizeToggle;
    Handle<Node> _maximizedCharts;
    Need<GameplayPanel> _gameplayPanel{this};
    Need<EditorGameplayManager> _gameplayManager{this};
    Need<Container> _container{this};

    std::shared_ptr<const AutoSolver> _solver;
    std::shared_ptr<const LevelData> _levelData;
    std::vector<Handle<Node>> _items; // bars and rows
    Handle<SolverRunItem> _currentRun;
};

} // namespace Corvanne::LevelEditor
