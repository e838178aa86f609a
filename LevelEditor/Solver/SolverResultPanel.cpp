/*
 * Shows a finished search as a verdict, two bar charts and a list of winning lines, and replays a
 * chosen line on the board. Show takes shared ownership of the report and the level, opens the
 * node, then fills the parts in turn. The list asks back for its rows through GetCellView, and a
 * button in a row calls ShowRun, which collects the steps that IncRunStep and DecRunStep move
 * through. Rows and steps both read from _report, so Hide detaches the list and drops the steps
 * before it lets the report go.
 */
#include "LevelEditor/Solver/SolverResultPanel.hpp"

#include "Engine/Flows/Aside.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Widgets/Layout.hpp"
#include "LevelEditor/Preview/EditorGameplayManager.hpp"
#include "LevelEditor/Preview/GameplayPanel.hpp"
#include "Rules/Levels/LevelValidator.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(SolverResultPanel);

namespace {

constexpr float ChartHeight = 0.75f; // the share of a chart that the highest bar may fill

} // namespace

void SolverResultPanel::Describe(MemberTable& table)
{
    table.Member("CloseButton", &SolverResultPanel::_closeButton).Required();
    table.Member("ForwardButton", &SolverResultPanel::_forwardButton).Required();
    table.Member("BackButton", &SolverResultPanel::_backButton).Required();
    table.Member("ResultItem", &SolverResultPanel::_resultItem);
    table.Member("ResultRoot", &SolverResultPanel::_resultRoot).Required();
    table.Member("MaximizeResultItem", &SolverResultPanel::_maximizeResultItem);
    table.Member("MaximizeResultRoot", &SolverResultPanel::_maximizeResultRoot).Required();
    table.Member("ProbabilityItem", &SolverResultPanel::_probabilityItem);
    table.Member("ProbabilityRoot", &SolverResultPanel::_probabilityRoot).Required();
    table.Member("MaximizeProbabilityItem", &SolverResultPanel::_maximizeProbabilityItem);
    table.Member("MaximizeProbabilityRoot", &SolverResultPanel::_maximizeProbabilityRoot).Required();
    table.Member("StatisticTotalTimeText", &SolverResultPanel::_statisticTotalTimeText).Required();
    table.Member("StatisticTotalStepsText", &SolverResultPanel::_statisticTotalStepsText).Required();
    table.Member("VerdictText", &SolverResultPanel::_verdictText).Required();
    table.Member("Runs", &SolverResultPanel::_runs).Required();
    table.Member("RunsRowTemplate", &SolverResultPanel::_runsRowTemplate);
    table.Member("RunNavigator", &SolverResultPanel::_runNavigator).Required();
    table.Member("RunStepIndex", &SolverResultPanel::_runStepIndex).Required();
    table.Member("GridSection", &SolverResultPanel::_gridSection).Required();
    table.Member("SettingsPanel", &SolverResultPanel::_settingsPanel).Required();
    table.Member("MaximizeToggle", &SolverResultPanel::_maximizeToggle).Required();
    table.Member("MaximizedCharts", &SolverResultPanel::_maximizedCharts).Required();
    table.Member("EmptyField", &SolverResultPanel::_emptyField).Required();
    table.Member("Hint", &SolverResultPanel::_hint).Required();
}

void SolverResultPanel::Created()
{
    UntilDestroyed() += _closeButton->Clicked().Subscribe([this] { Hide(); });
    UntilDestroyed() += EventSystem::KeyDown().Subscribe([this](Key key) {
        if (key == Key::Back && GetNode().IsActive())
            Hide();
    });
    UntilDestroyed() += _forwardButton->Clicked().Subscribe([this] { IncRunStep(); });
    UntilDestroyed() += _backButton->Clicked().Subscribe([this] { DecRunStep(); });
    UntilDestroyed() += _maximizeToggle->IsOn.Subscribe([this](bool isOn) { _maximizedCharts->SetActive(isOn); });
}

void SolverResultPanel::Destroyed()
{
    // The list was given this panel as its source and must not ask it for rows once it is gone.
    if (_runs)
        _runs->SetSource(nullptr);
}

void SolverResultPanel::Show(std::shared_ptr<const SolverReport> report, std::shared_ptr<const LevelData> levelData,
                             double totalTime, const std::string& name)
{
    // The old bars, steps and session go first. The new report is held by value, so it survives
    // this even if it is the one already shown.
    if (_report)
        Hide();
    if (_gameplayPanel->GetNode().IsActive())
        _gameplayPanel->OnHideClick(); // the preview ends
    _report = std::move(report);
    _levelData = std::move(levelData);
    GetNode().SetActive(true);
    Layout::Rebuild(GetNode()); // the charts are measured
    ShowStatistic(totalTime, name);
    ShowProbabilities();
    ShowResults();
    ShowRuns();
}

void SolverResultPanel::ShowStatistic(double totalTime, const std::string& name)
{
    auto& solver = *_report->Solver;
    auto lines = _report->Wins.size();
    _statisticTotalTimeText->Text = fmt::format("{:.2f}", totalTime);
    _statisticTotalStepsText->Text =
        fmt::format("{}{}", solver.TotalProgress(), solver.IsCanceled() ? ", stopped" : "");
    // The order of the cases matters: a win counts even if the search was stopped, and a stopped
    // search says nothing about the limit. Only a search that was neither stopped nor cut off may
    // say that the level can't be won at all. The first of Wins is named as the shortest, so it
    // has to be that.
    auto verdict = [&]() -> std::string {
        if (lines > 0) {
            int shortest = _report->Wins.front()->Iterations;
            return fmt::format("Can be won: {} line{}, the shortest in {} move{}", lines, lines == 1 ? "" : "s",
                               shortest, shortest == 1 ? "" : "s");
        }
        if (solver.IsCanceled())
            return "No win found before the search was stopped";
        if (_report->IsCutOff)
            return fmt::format("Can't be won in {} moves; {}", _report->Limit,
                               _report->Limit == _levelData->Moves ? "the board allows no more" : "search deeper");
        return "Can't be won";
    }();
    if (auto faults = LevelValidator::FindFaults(*_levelData); lines == 0 && !faults.empty())
        verdict += ": " + faults.front();
    _verdictText->Text = name.empty() ? verdict : name + ": " + verdict;
}

template <class Count>
void SolverResultPanel::AddBar(const Handle<Node>& root, const Handle<Node>& maximizedRoot, int step, Count count,
                               int maxCount)
{
    // Whole counts and chances share this code. The type of Count picks the template and also the
    // overload of Setup, so 3 is shown as 3 and 0.5 as 0.50.
    bool isProbability = std::is_same_v<Count, float>;
    for (auto& [parent, path] :
         {std::pair(root, isProbability ? _probabilityItem : _resultItem),
          std::pair(maximizedRoot, isProbability ? _maximizeProbabilityItem : _maximizeResultItem)}) {
        auto& bar = Templates::Spawn(path, parent, _container).Require<SolverResultItem>();
        bar.Setup(step, count);
        bar.SetSize(maxCount, ChartHeight * parent->LocalRect().height);
        _bars.emplace_back(bar.GetNode());
    }
}

void SolverResultPanel::ShowProbabilities()
{
    for (auto& [moves, chance] : _report->Chances)
        AddBar(_probabilityRoot, _maximizeProbabilityRoot, moves, chance, 1);
}

void SolverResultPanel::ShowResults()
{
    auto& wins = _report->WinsByMoves;
    if (wins.empty())
        return;
    int most = std::ranges::max(wins | std::views::values);
    // Move counts without a win get a bar of zero, which keeps the axis even: wins at 5 and 8
    // moves give bars for 5, 6, 7 and 8. With most + 1 as the scale, the highest bar stays below
    // its limit, at 4 / 5 of it when most is 4.
    for (int moves = wins.begin()->first; moves <= wins.rbegin()->first; ++moves) {
        auto found = wins.find(moves);
        AddBar(_resultRoot, _maximizeResultRoot, moves, found == wins.end() ? 0 : found->second, most + 1);
    }
}

void SolverResultPanel::Hide()
{
    for (auto& bar : std::exchange(_bars, {}))
        if (bar)
            bar->Destroy();
    // The list counts its cells from _report, so it is detached while the report is still held.
    _runs->SetSource(nullptr);
    _run = -1;
    // These are plain pointers into the report and must not outlive it.
    _steps.clear();
    _gameplayPanel->GetNode().SetActive(false);
    _runNavigator->SetActive(false);
    _settingsPanel->SetActive(true);
    _gridSection->SetActive(true);
    GetNode().SetActive(false);
    _gameplayManager->EndSession();
    _levelData.reset();
    // The panel's share of the report is let go inside the job given to Aside. The exchange
    // empties _report at once, which is how Show knows that nothing is open.
    Detach(Aside::Do([report = std::exchange(_report, nullptr)]() mutable { report.reset(); }));
}

// ---- The winning lines

void SolverResultPanel::ShowRuns()
{
    _gridSection->SetActive(false);
    _settingsPanel->SetActive(false);
    _gameplayPanel->ShowMasks(false);
    _gameplayPanel->GetNode().SetActive(true);
    _emptyField->SetActive(true);
    _hint->SetActive(!_report->Wins.empty());
    _runs->SetSource(this);
    ShowRunNavigation();
}

int SolverResultPanel::RunsPerRow() const { return std::ssize(_runsRowTemplate.Example<SolverRunsRow>().Items()); }

int SolverResultPanel::GetNumberOfCells() const
{
    int perRow = RunsPerRow();
    // Rounds up, so that a last row that is not full still counts: 10 lines in rows of 4 give (10
    // + 3) / 4 = 3 rows.
    return (static_cast<int>(_report->Wins.size()) + perRow - 1) / perRow;
}

float SolverResultPanel::GetCellViewSize(int) const { return _runsRowTemplate.Height(); }

Core::IRecycledCellView* SolverResultPanel::GetCellView(Core::RecyclingList& list, int index)
{
    auto& row = list.GetRow<SolverRunsRow>(_runsRowTemplate);
    FillRow(row, index);
    return &row;
}

void SolverResultPanel::FillRow(SolverRunsRow& row, int index) const
{
    auto run = static_cast<std::size_t>(index * RunsPerRow());
    for (auto item : row.Items()) {
        item->GetNode().SetActive(run < _report->Wins.size());
        if (run < _report->Wins.size())
            item->Show(static_cast<int>(run), _report->Wins[run]->Iterations, static_cast<int>(run) == _run);
        ++run;
    }
}

void SolverResultPanel::MarkRun(int run)
{
    // _run changes before the rows are filled, as FillRow compares with it. Only the rows of the
    // old and the new choice are redone; one that is out of sight gets its mark when GetCellView
    // fills it.
    int before = std::exchange(_run, run);
    for (int changed : {before, run})
        if (auto index = changed / RunsPerRow(); auto row = _runs->RowAt<SolverRunsRow>(index))
            FillRow(*row, index);
}

// ---- Replay

void SolverResultPanel::ShowRun(int run)
{
    MarkRun(run);
    _steps.clear();
    // Steps are linked from the win back to the start, so they are collected backwards and then
    // turned round. The run indexes Wins directly and has to be a valid place in it.
    for (auto step = _report->Wins[static_cast<std::size_t>(run)]; step; step = step->Previous)
        _steps.push_back(step);
    std::ranges::reverse(_steps);
    _step = 0;
    ShowGameplay();
}

void SolverResultPanel::ShowGameplay()
{
    _emptyField->SetActive(false);
    // Each step starts a session from its own state, so going back needs no undoing of moves.
    _gameplayManager->StartSession(_levelData, _report->Solver->StateOf(*_steps[_step]));
    ShowRunNavigation();
}

void SolverResultPanel::ShowRunNavigation()
{
    _runNavigator->SetActive(!_steps.empty());
    if (!_steps.empty())
        _runStepIndex->Text = fmt::format("{} / {}", _step, _steps.size() - 1);
}

void SolverResultPanel::IncRunStep()
{
    // Adding on the left avoids size() - 1, which would wrap around while no line is chosen.
    if (_step + 1 < _steps.size()) {
        ++_step;
        ShowGameplay();
    }
}

void SolverResultPanel::DecRunStep()
{
    if (_step > 0) {
        --_step;
        ShowGameplay();
    }
}

} // namespace Corvanne::LevelEditor
