// Boards as text, so that a test shows what it plays. Every text is one vertical box from its closed to its open end:
//
//     A…P  tiles of a kind    *  a random tile    .  a free slot    #  a locked slot    O2  an oven with two bakes
//
// In front of a cell: ? hidden (?? under two covers), 1 2 3 layers of ice, ! can never be lifted, ^ second half of the
// two-cell tile above it, - packed away or spent.
#pragma once

#include "Rules/MergesGame.hpp"
#include "Rules/Moving/MovingUtils.hpp"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace Corvanne::Gameplay {

using Boxes = std::vector<std::string>;

inline std::vector<CellData> ReadBox(const std::string& text)
{
    std::vector<CellData> cells;
    CellData cell;
    for (std::size_t i = 0; i < text.size(); ++i) {
        char sign = text[i];
        if (sign == '?' || (sign >= '1' && sign <= '3')) {
            cell.FeatType = sign == '?' ? FeatType::SecretItem : FeatType::Ice;
            cell.FeatDurability += sign == '?' ? 1 : sign - '0';
            continue;
        }
        if (sign == '!' || sign == '^') {
            cell.IsDirty |= sign == '!';
            cell.ParentCell.Y |= sign == '^';
            continue;
        }
        if (sign == '.' || sign == '#') {
            cell.CellType = sign == '.' ? CellType::Empty : CellType::AdditionalBox;
        } else if (sign == 'O') {
            cell.CellType = CellType::Oven;
            cell.CellDurability = static_cast<std::uint16_t>(text[++i] - '0');
            cell.CellDirection = CellDirection::Bottom;
        } else {
            cell.CellType = sign == '*' ? CellType::AnyCell : static_cast<CellType>(11 + sign - 'A');
            cell.CellDurability = 1;
        }
        cell.BoxCell.Y = static_cast<std::int16_t>(cells.size());
        cells.push_back(cell);
        cell = {};
    }
    return cells;
}

// One column for each box, all closed ends in the top row. What is left below belongs to no box.
inline std::shared_ptr<LevelData> MakeLevel(const Boxes& boxes)
{
    auto level = std::make_shared<LevelData>();
    level->Version = LevelData::CurrentVersion;
    level->Columns = static_cast<int>(boxes.size());
    level->SkinsParams.resize(16, {SkinType::Cake01});
    std::vector<std::vector<CellData>> columns;
    for (auto& box : boxes) {
        columns.push_back(ReadBox(box));
        level->Rows = std::max(level->Rows, static_cast<int>(columns.back().size()));
    }
    for (auto& column : columns) {
        column.resize(static_cast<std::size_t>(level->Rows), {.CellType = CellType::Void});
        std::ranges::reverse(column);
    }
    level->InitialValues = {std::move(columns)};
    return level;
}

inline std::string DrawCell(const MergesCell& cell)
{
    std::string text = cell.IsActive ? "" : "-";
    text += cell.FeatType == FeatType::SecretItem ? std::string(cell.FeatDurability, '?') : "";
    text += cell.FeatType == FeatType::Ice ? std::to_string(cell.FeatDurability) : "";
    text += cell.IsDirty ? "!" : "";
    text += cell.ParentCell != CellOffset() ? "^" : "";
    switch (cell.CellType) {
    case CellType::Empty:
        return text + ".";
    case CellType::AdditionalBox:
        return text + "#";
    case CellType::AnyCell:
        return text + "*";
    case CellType::Oven:
        return text + "O" + std::to_string(cell.CellDurability);
    default:
        return text + static_cast<char>('A' + std::to_underlying(cell.CellType) - 11);
    }
}

inline Boxes Draw(const MergesState& state)
{
    Boxes boxes;
    for (int x = 0; x < state.Columns(); ++x) {
        boxes.emplace_back();
        for (int y = state.Rows() - 1; y >= 0; --y)
            boxes.back() += state[{x, y}].IsVoid() ? "" : DrawCell(state[{x, y}]);
    }
    return boxes;
}

// A game on such a board that is played as a hand would play it: lift what a box gives, drop it on another box.
class TestGame : public MergesGame {
public:
    explicit TestGame(const Boxes& boxes, std::uint64_t seed = 1) : TestGame(MakeLevel(boxes), seed) {}
    explicit TestGame(std::shared_ptr<const Gameplay::LevelData> level, std::uint64_t seed = 1) : MergesGame(seed)
    {
        Initialize(std::move(level));
        Verdict = InitializeGame(true, true);
    }

    const Box& BoxAt(int column) const { return State()->BoxOf({column, State()->Rows() - 1}); }
    Boxes Board() const { return Draw(*State()); }

    ContinueGameState Play(int from, int to)
    {
        BoardReader board(*State());
        auto run = MovingUtils::GetSelectedCoords(BoxAt(from), board);
        auto plan = run.empty() ? std::nullopt : MovingUtils::TryApplyCells(run, BoxAt(to), false, board);
        if (!plan || plan->MoveCells.empty())
            throw std::logic_error("There is no move from box " + std::to_string(from) + " to " + std::to_string(to));
        return Verdict = MoveCells(plan->MoveCells, plan->RevertCells, true);
    }

    ContinueGameState Verdict = ContinueGameState::Continue;
};

} // namespace Corvanne::Gameplay
