#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Widgets/ContentFitter.hpp"
#include "Engine/Widgets/Dropdown.hpp"
#include "LevelEditor/Levels/LevelButton.hpp"
#include "LevelEditor/Levels/PackHistory.hpp"
#include "Rules/Levels/LevelsGroupsData.hpp"

#include <filesystem>
#include <set>

namespace Corvanne::LevelEditor {

class EditorGameplayManager;
class GameplayPanel;
class RandomSkinPanel;
class RewardsDropPanel;
class ScreenShotsSaverPanel;
class SkinSettingsPanel;
class Validator;

// The levels of the pack in hand, one row each. The selected row's level is what all other panels show and edit.
//
// Packs are the game's own, in Assets/Levels. Opening another one or closing the window never loses a board: what was
// not saved is kept in LevelEditor/<pack> in the data folder, and is there again when the pack is opened. If the saved
// boards have changed meanwhile, both are brought together.
class LevelsPanel final : public Component, public IInitializable, public IDisposable {
public:
    const std::vector<Handle<LevelButton>>& LevelButtons() const { return _levelButtons; }
    LevelButton* CurrentLevelButton() const { return _currentLevelButton; }
    // Every selection, that of the selected row included.
    const Subject<LevelButton&>& LevelSelect() const { return _onLevelSelect; }
    ModesType CurrentModesType() const { return _currentModesType; }
    Node& TopAnchor() const { return *_topAnchor; }
    Node& BottomAnchor() const { return *_bottomAnchor; }
    // The folder of the pack that the dropdown names.
    std::filesystem::path PackFolder() const;

    void Initialize() override;
    void Dispose() override;
    void LateUpdate() override;
    static void Describe(MemberTable& table);

    // ---- Files
    void OpenLevels();
    void SaveLevels();
    void SaveLevelsGroup(const std::string& packName, const std::filesystem::path& levelsPath) const;
    void OpenGroupLevelFile(const std::string& packName, const std::filesystem::path& levelsPath);
    void FillLevelsGroup(const LevelsGroupsData& levelsGroupsData);

    // ---- Rows
    void AddLevel();
    LevelButton& InstantiateLevelButton(LevelData levelData);
    void DestroyLevelButton(LevelButton& row);
    void GenerateLevelButtons(const std::vector<LevelData>& levels);
    void ClearLevelButtons(std::size_t kept); // but for the first ones
    void OnLevelSelect(LevelButton& row);
    void ShowLevel(int position); // selected and in view
    void OnLevelUp(LevelButton& row);
    void OnLevelDown(LevelButton& row);
    void SwapLevelsPositions(LevelButton& first, LevelButton& second, int firstPosition, int secondPosition);
    void OnLevelDelete(LevelButton& row);
    void OnLevelCopy(LevelButton& row);
    void ChangeLevelPosition();
    void UpdateLevelsInfoText();
    void RecalculateContainer();

    // ---- Orders and stars
    void InitializeLevelsCategoryDropDown();
    void OnChangeLevelsCategoryDropDown(int option);
    void OnChangeGroupDifficultyDropdown(int option);
    void ApplyGroupData(const LevelButton& row);
    void FillGroupsNumber();
    void FillStars();

    // Takes back the latest change of the pack, whatever made it.
    void Undo();

    void ShowGameplay();

    // Told while pictures of boards are taken.
    void UpdateScreenShotProgress(int index, int count);
    void HideScreenShotProgress();

private:
    int PlaceOf(const LevelButton& row) const;
    std::vector<LevelData> Levels() const;
    LevelsGroupsData Groups() const;
    PackState State() const;
    void ShowState(const PackState& state, std::size_t selected);
    bool MaySave() const;
    void RememberSaved();
    // The origins say which of the saved boards each one is, -1 for none.
    void ShowPack(const std::vector<LevelData>& levels, const std::vector<int>& origins = {});
    bool ShowKeptWork(const std::filesystem::path& folder); // false if the saved boards changed meanwhile
    std::filesystem::path PackFolder(ModesType mode) const;
    bool KeepUnsavedWork(); // whether there was any
    void ForgetKeptWork();
    void KeepWhileSaving(bool isWholePack);
    LevelsGroupsData ReadGroups(const std::string& packName, const std::filesystem::path& levelsPath) const;
    void WarnOfLessons();
    Task<> KeepWorkNowAndThen();
    Task<> RecalculateContainerAsync();
    Task<> BringIntoView(LevelButton& row);
    void HideGameplay();

    Handle<Button> _showGameplayButton, _openLevelsButton, _saveLevelsButton, _addLevelButton, _changeLevelPosition,
        _fillGroupNumberButton, _fillStarsButton, _undoButton;
    Handle<InputField> _changeLevelPositionInputField, _groupSizeInputField, _starsValueInputField;
    Handle<Dropdown> _levelsCategoryDropdown, _groupDifficultyDropdown;
    Handle<Node> _levelsRoot, _topAnchor, _bottomAnchor, _gridSection;
    Handle<ScreenShotsSaverPanel> _screenShotsSaverPanel;
    Handle<Label> _selectedName;
    std::string _levelTemplate;

    Need<Container> _container{this};
    Need<RewardsDropPanel> _rewardsDropPanel{this};
    Need<RandomSkinPanel> _randomSkinPanel{this};
    Need<SkinSettingsPanel> _skinSettingsPanel{this};
    Need<EditorGameplayManager> _gameplayManager{this};
    Need<GameplayPanel> _gameplayPanel{this};
    Need<Validator> _validator{this};

    std::vector<Handle<LevelButton>> _levelButtons;
    Handle<LevelButton> _currentLevelButton;
    ContentFitter* _contentSizeFitter = nullptr;
    Subject<LevelButton&> _onLevelSelect;
    ModesType _currentModesType = ModesType::Common;
    std::optional<ModesType> _openedModesType;
    int _lastId = 0;
    std::vector<int> _savedIds;
    std::vector<LevelData> _savedLevels;
    LevelsGroupsData _savedGroups;
    // The opened pack as this editor has last read or written it; nothing while it is written.
    struct SavedPack {
        std::vector<LevelData> Levels;
        LevelsGroupsData Groups;
        bool operator==(const SavedPack& other) const { return Levels == other.Levels && Groups.Compare(other.Groups); }
    };
    SavedPack ReadPack() const;
    std::optional<SavedPack> _onDisk;
    std::filesystem::path _workFolder; // where the boards in hand are kept; empty if they are the saved ones
    PackHistory _history;
    std::set<int> _changedLessons;
    Subscription _gameplaySubscriber, _quitting, _cancelScreenShotsSaveSubscriber;
    bool _cancelScreenShotsSaving = false;
};

} // namespace Corvanne::LevelEditor
