#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "LevelEditor/Solver/SolverReport.hpp"
#include "LevelEditor/Solver/SolverResultItem.hpp"
#include "LevelEditor/Solver/SolverRunItem.hpp"

namespace Corvanne::LevelEditor {

class EditorGameplayManager;
class GameplayPanel;

// The window after a level was solved: whether it can be won, how many lines win after how many moves, how easily one
// goes astray, and every winning line, to be stepped through on the board.
class SolverResultPanel final : public Component, public Core::IListSource {
public:
    void Show(std::shared_ptr<const SolverReport> report, std::shared_ptr<const LevelData> levelData, double totalTime,
              const std::string& name);
    void Hide();
    // Shows the start of a winning line, by its place among all of them.
    void ShowRun(int run);
    void IncRunStep();
    void DecRunStep();

    int GetNumberOfCells() const override;
    float GetCellViewSize(int index) const override;
    Core::IRecycledCellView* GetCellView(Core::RecyclingList& list, int index) override;

    void Created() override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

private:
    void ShowStatistic(double totalTime, const std::string& name);
    void ShowProbabilities();
    void ShowResults();
    void ShowRuns();
    // A bar in the chart and another one in its large view.
    template <class Count>
    void AddBar(const Handle<Node>& root, const Handle<Node>& maximizedRoot, int step, Count count, int maxCount);
    int RunsPerRow() const;
    void FillRow(SolverRunsRow& row, int index) const;
    void MarkRun(int run);
    void ShowGameplay();
    void ShowRunNavigation();

    Handle<Button> _closeButton, _forwardButton, _backButton;
    std::string _resultItem, _probabilityItem, _maximizeResultItem, _maximizeProbabilityItem;
    Core::RowTemplate _runsRowTemplate;
    Handle<Node> _resultRoot, _probabilityRoot, _maximizeResultRoot, _maximizeProbabilityRoot;
    Handle<Label> _statisticTotalTimeText, _statisticTotalStepsText, _verdictText;
    Handle<Core::RecyclingList> _runs;
    Handle<Node> _runNavigator, _gridSection, _settingsPanel;
    Handle<Node> _emptyField, _hint; // in place of the board until a line is chosen
    Handle<Label> _runStepIndex;
    Handle<Toggle> _maximizeToggle;
    Handle<Node> _maximizedCharts;
    Need<GameplayPanel> _gameplayPanel{this};
    Need<EditorGameplayManager> _gameplayManager{this};
    Need<Container> _container{this};

    std::shared_ptr<const SolverReport> _report;
    std::shared_ptr<const LevelData> _levelData;
    std::vector<Handle<Node>> _bars;
    int _run = -1;                             // the chosen line, -1 for none
    std::vector<const SolverStepData*> _steps; // of that line, from the start to the win
    std::size_t _step = 0;                     // the one that is shown
};

} // namespace Corvanne::LevelEditor
