/*
 * Keeps a level and the input fields of its row in step. Typed moves and offsets are parsed into
 * LevelData at once, while a level that is put into the row writes its fields silently, so that
 * they don't echo back. Order number and difficulty are kept beside the level, because they belong
 * to the place in the list. Clicks are published with the row itself, and the panel that made the
 * row decides what follows.
 */
#include "LevelEditor/Levels/LevelButton.hpp"

#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"
#include "LevelEditor/Panels/UiHelper.hpp"
#include "LevelEditor/Solver/AutoSolverManager.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(LevelButton);

namespace {

// Stands in the field of a renewed row, and steps in when the field gives no number above 0.
constexpr int DefaultSolveLimit = 100;
constexpr float MinRowsOffset = 1.5f, MinColumnsOffset = 2;

} // namespace

void LevelButton::Describe(MemberTable& table)
{
    // The fields of the base class are described there, and Created relies on them.
    BaseLevelButton::Describe(table);
    table.Member("LevelsGroup", &LevelButton::_levelsGroup).Required();
    table.Member("Moves", &LevelButton::_moves).Required();
    table.Member("SolveLimit", &LevelButton::_solveLimit).Required();
    table.Member("RowsOffset", &LevelButton::_rowsOffset).Required();
    table.Member("ColumnOffset", &LevelButton::_columnOffset).Required();
    table.Member("Root", &LevelButton::_root).Required();
    table.Member("Lesson", &LevelButton::_lesson).Required();
}

// To be called once for a row, since it adds subscriptions that last until the row is destroyed.
// For another level in the same row there are UpdateLevelButton and Renew.
void LevelButton::InitializeLevelButton(Gameplay::LevelData levelData, int position)
{
    UpdateLevelButton(std::move(levelData), position);
    UntilDestroyed() += _moves->Text.SubscribeChanges([this](auto& text) { OnMoveChange(text); });
    for (auto& field : {_rowsOffset, _columnOffset})
        UntilDestroyed() += field->Text.SubscribeChanges([this](auto&) { OnOffsetsChange(); });
}

// The fields are set silently on purpose. Otherwise the new rows offset would call OnOffsetsChange
// while the column field still shows the former level, and that old value would be written into
// the new one.
void LevelButton::UpdateLevelButton(Gameplay::LevelData levelData, int position)
{
    UpdateLevelButtonPosition(position);
    LevelData = std::move(levelData);
    _moves->Text.SetSilently(std::to_string(LevelData.Moves));
    _rowsOffset->Text.SetSilently(fmt::format("{}", LevelData.RowsOffset));
    _columnOffset->Text.SetSilently(fmt::format("{}", LevelData.ColumnsOffset));
}

void LevelButton::UpdateLevelButtonPosition(int position)
{
    SetInfoText(fmt::format("Level_{}", position));
    // A lesson hangs on the pack and the place, not on the board, so the mark is asked for again
    // whenever the place changes.
    _lesson->SetActive(LevelPanelUtils::HasLesson(_levelsPanel->CurrentModesType(), position));
}

// Also resets what UpdateLevelButton leaves alone: order number, difficulty and solve limit. The
// Id is left to the caller.
void LevelButton::Renew(Gameplay::LevelData levelData, int position)
{
    UpdateLevelButton(std::move(levelData), position);
    SetLevelGroupNumber(1);
    GroupDifficulty = LevelDifficultyType::Low;
    _solveLimit->Text = std::to_string(DefaultSolveLimit);
}

void LevelButton::SaveGridSize(GridSize size)
{
    LevelData.Rows = size.Rows;
    LevelData.Columns = size.Columns;
}

// ---- The fields

void LevelButton::OnMoveChange(const std::string&) { TryGetMoves(LevelData.Moves); }

// Answers true in all cases: text that can't be read counts as 1 move, and 0 becomes -1.
// OnMoveChange passes LevelData.Moves itself, so the result lands in the level directly.
bool LevelButton::TryGetMoves(int& moves) const
{
    if (!UiHelper::TryParseValue(*_moves, 0, moves))
        moves = 1;
    else if (moves == 0)
        moves = -1; // as many as the player likes
    return true;
}

void LevelButton::OnOffsetsChange()
{
    float rows = 0, columns = 0;
    // Both offsets are taken or neither: while one field holds a half-typed number, the level
    // keeps its former pair.
    if (!TryGetOffsets(rows, columns))
        return;
    LevelData.RowsOffset = rows;
    LevelData.ColumnsOffset = columns;
}

bool LevelButton::TryGetOffsets(float& rowsOffset, float& columnsOffset) const
{
    constexpr float most = 100;
    // The second field isn't parsed if the first one fails, so the results count only when the
    // answer is true.
    return UiHelper::TryParseValue(_rowsOffset->Text.Value(), MinRowsOffset, most, rowsOffset) &&
           UiHelper::TryParseValue(_columnOffset->Text.Value(), MinColumnsOffset, most, columnsOffset);
}

void LevelButton::SetLevelGroupNumber(int number) { _levelsGroup->Text = std::to_string(number); }

bool LevelButton::TryGetLevelGroup(int& number) const
{
    bool isNumber = UiHelper::TryParseValue(*_levelsGroup, 0, number);
    if (!isNumber)
        Log::Error("Wrong group number on " + InfoText());
    return isNumber;
}

void LevelButton::TakeOrderOf(const LevelButton& other)
{
    _levelsGroup->Text = other._levelsGroup->Text.Value();
    GroupDifficulty = other.GroupDifficulty;
}

void LevelButton::SwapOrders(LevelButton& other)
{
    // Kept aside first, because TakeOrderOf overwrites this row's own values.
    auto number = _levelsGroup->Text.Value();
    auto difficulty = GroupDifficulty;
    TakeOrderOf(other);
    other._levelsGroup->Text = number;
    other.GroupDifficulty = difficulty;
}

// ---- What the other panels write

void LevelButton::SaveRewardsData(const std::vector<RewardData>& rewards)
{
    // A level without rewards stays without them when the list is empty, instead of getting an
    // empty list that would make it differ from the saved one.
    if (LevelData.Rewards || !rewards.empty())
        LevelData.Rewards = rewards;
}

void LevelButton::SaveRandomSkinsData(const std::vector<RandomSkinData>& randomSkins)
{
    LevelData.RandomSkinsTypes.clear();
    for (auto& random : randomSkins)
        LevelData.RandomSkinsTypes.push_back(random.SkinType);
}

void LevelButton::ChangeSkinsData(SkinType oldSkin, SkinType newSkin)
{
    for (auto& slot : LevelData.SkinsParams)
        if (slot.SkinType == oldSkin)
            slot.SkinType = newSkin;
}

void LevelButton::SaveLocalDropData(Coord oven, std::vector<CellType> cellTypes)
{
    if (!LevelData.LocalDropParams)
        LevelData.LocalDropParams.emplace();
    (*LevelData.LocalDropParams)[oven] = std::move(cellTypes);
}

bool LevelButton::TryGetSkinsFromOven(Coord oven, std::vector<SkinType>& skins) const
{
    // Emptied before the search, so the caller gets no old pictures even when the answer is false.
    skins.clear();
    auto queue = LevelData.LocalDropParams ? LevelData.LocalDropParams->Find(oven) : nullptr;
    if (!queue)
        return false;
    for (auto cellType : *queue)
        skins.push_back(CellUtilities::GetSkinType(cellType, LevelData));
    return true;
}

void LevelButton::OnClickLevel()
{
    // The highlight comes first; the panel that hears the click then resets the row that was
    // selected before.
    BaseLevelButton::OnClickLevel();
    _click.Publish(*this);
}

void LevelButton::TrySolveLevel()
{
    // Stays 0 or becomes 0 when the field is of no use, and then the default is taken: "0" means
    // 100 here, not no attempts.
    int limit = 0;
    UiHelper::TryParseValue(*_solveLimit, 0, limit);
    _solver->TrySolveLevel(LevelData, limit > 0 ? limit : DefaultSolveLimit, InfoText());
}

void LevelButton::CheckPosition()
{
    auto& node = GetNode();
    auto corners = node.WorldCorners();
    // Shown as long as some part lies between the anchors: the lower edge below the top one and
    // the upper edge above the bottom one. Just _root is switched, so the row's own node can be
    // measured again in the next frame.
    _root->SetActive(corners[0].y < _levelsPanel->TopAnchor().WorldPosition().y &&
                     corners[1].y > _levelsPanel->BottomAnchor().WorldPosition().y);
}

} // namespace Corvanne::LevelEditor
