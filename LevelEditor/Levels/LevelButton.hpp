#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Widgets/InputField.hpp"
#include "LevelEditor/Grid/GridUtils.hpp"
#include "LevelEditor/Levels/BaseLevelButton.hpp"
#include "LevelEditor/Pictures/SkinSettingsData.hpp"

namespace Corvanne::LevelEditor {

class AutoSolverManager;
class LevelsPanel;

// A row of the level list. It owns its level, and its fields show what of it isn't painted.
class LevelButton final : public BaseLevelButton {
public:
    Gameplay::LevelData LevelData;
    LevelDifficultyType GroupDifficulty = LevelDifficultyType::Low;
    int GroupTime = 0;
    int Id = 0; // tells the board from all others, wherever it goes and whatever is painted

    const Subject<LevelButton&>& LevelButtonClick() const { return _click; }
    const Subject<LevelButton&>& LevelButtonUp() const { return _up; }
    const Subject<LevelButton&>& LevelButtonDown() const { return _down; }
    const Subject<LevelButton&>& LevelButtonDelete() const { return _delete; }
    const Subject<LevelButton&>& LevelButtonCopy() const { return _copy; }

    void InitializeLevelButton(Gameplay::LevelData levelData, int position);
    void UpdateLevelButton(Gameplay::LevelData levelData, int position);
    void UpdateLevelButtonPosition(int position);
    void Renew(Gameplay::LevelData levelData, int position); // as if it had just been made

    GridSize Size() const { return {LevelData.Rows, LevelData.Columns}; }
    void SaveGridSize(GridSize size);

    // ---- The fields
    void OnMoveChange(const std::string& text);
    bool TryGetMoves(int& moves) const;
    void OnOffsetsChange();
    bool TryGetOffsets(float& rowsOffset, float& columnsOffset) const;
    void SetLevelGroupNumber(int number);
    // False after an error if the field holds no number.
    bool TryGetLevelGroup(int& number) const;
    const std::string& OrderNumber() const { return _levelsGroup->Text.Value(); } // as typed
    void SetOrderNumber(const std::string& number) { _levelsGroup->Text = number; }
    // Orders belong to places: a level that comes to another one belongs to the order there.
    void TakeOrderOf(const LevelButton& other);
    void SwapOrders(LevelButton& other);

    // ---- What the other panels write
    void SaveRewardsData(const std::vector<RewardData>& rewards);
    void SaveRandomSkinsData(const std::vector<RandomSkinData>& randomSkins);
    void ChangeSkinsData(SkinType oldSkin, SkinType newSkin);
    void SaveLocalDropData(Coord oven, std::vector<CellType> cellTypes);
    bool TryGetSkinsFromOven(Coord oven, std::vector<SkinType>& skins) const;

    void OnClickLevel() override;
    void OnClickUp() override { _up.Publish(*this); }
    void OnClickDown() override { _down.Publish(*this); }
    void OnClickDelete() override { _delete.Publish(*this); }
    void OnClickCopyLevel() override { _copy.Publish(*this); }
    void TrySolveLevel() override;

    void LateUpdate() override { CheckPosition(); }
    static void Describe(MemberTable& table);

private:
    // Rows out of view keep their place in the list and show nothing.
    void CheckPosition();

    Handle<InputField> _levelsGroup, _moves, _solveLimit, _rowsOffset, _columnOffset;
    Handle<Node> _root, _lesson;
    Need<LevelsPanel> _levelsPanel{this};
    Need<AutoSolverManager> _solver{this};
    Subject<LevelButton&> _click, _up, _down, _delete, _copy;
};

} // namespace Corvanne::LevelEditor
