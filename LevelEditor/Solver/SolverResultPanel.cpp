#include "LevelEditor/Solver/SolverResultPanel.hpp"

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
    table.Member("Root", &SolverResultPanel::_root).Required();
    table.Member("RunItemTemplate", &SolverResultPanel::_runItemTemplate);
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

void SolverResultPanel::Show(std::shared_ptr<const AutoSolver> solver, std::shared_ptr<const LevelData> levelData,
                             double totalTime, int limit, const std::string& name)
{
    if (_solver)
        Hide();
    if (_gameplayPanel->GetNode().IsActive())
        _gameplayPanel->OnHideClick(); // the preview ends
    _solver = std::move(solver);
    _levelData = std::move(levelData);
    GetNode().SetActive(true);
    Layout::Rebuild(GetNode()); // the charts are measured
    auto winnable = _solver->GetStates(SolveStepResult::Win);
    std::erase_if(winnable, [](auto& entry) { return entry.second.empty(); });
    ShowStatistic(winnable, totalTime, limit, name);
    ShowProbabilities(_solver->CalcProbabilities());
    ShowResults(winnable);
    ShowRuns(winnable);
}

void SolverResultPanel::ShowStatistic(const AutoSolver::StepsByDepth& winnable, double totalTime, int limit,
                                      const std::string& name)
{
    // Positions at the limit may lead on.
    auto open = _solver->GetStates(SolveStepResult::Continue);
    bool isCutOff = open.contains(limit) && !open[limit].empty();
    bool isCanceled = _solver->IsCanceled();
    _statisticTotalTimeText->Text = fmt::format("{:.2f}", totalTime);
    _statisticTotalStepsText->Text = fmt::format("{}{}", _solver->TotalProgress(), isCanceled ? ", stopped" : "");
    std::size_t lines = 0;
    for (auto& [depth, wins] : winnable)
        lines += wins.size();
    auto verdict = lines > 0
                       ? fmt::format("Can be won: {} line{}, the shortest in {} move{}", lines, lines == 1 ? "" : "s",
                                     winnable.begin()->first, winnable.begin()->first == 1 ? "" : "s")
                   : isCanceled ? "No win found before the search was stopped"
                   : isCutOff   ? fmt::format("Can't be won in {} moves; {}", limit,
                                            limit == _levelData->Moves ? "the board allows no more" : "search deeper")
                                : "Can't be won";
    if (auto faults = LevelValidator::FindFaults(*_levelData); lines == 0 && !faults.empty())
        verdict += ": " + faults.front();
    _verdictText->Text = name.empty() ? verdict : name + ": " + verdict;
}

template <class Count>
void SolverResultPanel::AddBar(const Handle<Node>& root, const Handle<Node>& maximizedRoot, int step, Count count,
                               int maxCount)
{
    bool isProbability = std::is_same_v<Count, float>;
    for (auto& [parent, path] :
         {std::pair(root, isProbability ? _probabilityItem : _resultItem),
          std::pair(maximizedRoot, isProbability ? _maximizeProbabilityItem : _maximizeResultItem)}) {
        auto& bar = Templates::Spawn(path, parent, _container).Require<SolverResultItem>();
        bar.Setup(step, count);
        bar.SetSize(maxCount, ChartHeight * parent->LocalRect().height);
        _items.emplace_back(bar.GetNode());
    }
}

void SolverResultPanel::ShowProbabilities(const AutoSolver::EntriesByDepth& probabilities)
{
    for (auto& [depth, entries] : probabilities) {
        auto wins = std::ranges::count(entries, SolveStepResult::Win, &SolverEntry::Result);
        AddBar(_probabilityRoot, _maximizeProbabilityRoot, depth,
               static_cast<float>(wins) / static_cast<float>(entries.size()), 1);
    }
}

void SolverResultPanel::ShowResults(const AutoSolver::StepsByDepth& winnable)
{
    if (winnable.empty())
        return;
    int most = 0;
    for (auto& [depth, wins] : winnable)
        most = std::max(most, static_cast<int>(wins.size()));
    for (int depth = winnable.begin()->first; depth <= winnable.rbegin()->first; ++depth) {
        auto wins = winnable.find(depth);
        AddBar(_resultRoot, _maximizeResultRoot, depth,
               wins == winnable.end() ? 0 : static_cast<int>(wins->second.size()), most + 1);
    }
}

// ---- Replay

void SolverResultPanel::ShowRuns(const AutoSolver::StepsByDepth& winnable)
{
    _gridSection->SetActive(false);
    _settingsPanel->SetActive(false);
    _gameplayPanel->ShowMasks(false);
    _gameplayPanel->GetNode().SetActive(true);
    _emptyField->SetActive(true);
    _hint->SetActive(!winnable.empty());
    for (auto& [depth, wins] : winnable)
        for (auto win : wins) {
            auto& run = Templates::Spawn(_runItemTemplate, _root, _container).Require<SolverRunItem>();
            run.UntilDestroyed() += run.OnChangeIndex().Subscribe([this](int) {
                ShowGameplay();
                ShowRunNavigation();
            });
            run.UntilDestroyed() += run.OnShow().Subscribe([this](SolverRunItem& shown) { ShowRun(shown); });
            run.Initialize(depth, *win);
            _items.emplace_back(run.GetNode());
        }
    ShowRunNavigation();
}

void SolverResultPanel::ShowRun(SolverRunItem& item)
{
    if (_currentRun)
        _currentRun->Unselect();
    _currentRun = item;
    item.Select();
    ShowGameplay();
    ShowRunNavigation();
}

void SolverResultPanel::ShowGameplay()
{
    _emptyField->SetActive(false);
    _gameplayManager->StartSession(_levelData, _solver->StateOf(_currentRun->CurrentStep()));
}

void SolverResultPanel::ShowRunNavigation()
{
    _runNavigator->SetActive(static_cast<bool>(_currentRun));
    if (_currentRun)
        _runStepIndex->Text = fmt::format("{} / {}", _currentRun->CurrentIndex(), _currentRun->LastIndex());
}

void SolverResultPanel::IncRunStep()
{
    if (_currentRun)
        _currentRun->IncIndex();
}

void SolverResultPanel::DecRunStep()
{
    if (_currentRun)
        _currentRun->DecIndex();
}

void SolverResultPanel::Hide()
{
    for (auto& item : std::exchange(_items, {}))
        if (item)
            item->Destroy();
    _gameplayPanel->GetNode().SetActive(false);
    _runNavigator->SetActive(false);
    _settingsPanel->SetActive(true);
    _gridSection->SetActive(true);
    GetNode().SetActive(false);
    _gameplayManager->EndSession();
    _solver.reset();
    _levelData.reset();
}

} // namespace Corvanne::LevelEditor
