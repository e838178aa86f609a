/*
 * Compares the state of the game with the views on the board and describes each mismatch in a line
 * of text. FindDifferences walks the playable cells and hands each to a Comparison, which checks
 * kind, parent, place, scale and picture. Afterwards it searches the other way, for views that the
 * state doesn't account for. It doesn't check for rest itself: during a move, views may rightly be
 * elsewhere, so callers ask IsAtRest first.
 */
#include "Game/Board/BoardCheck.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/FeatsContainer.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

namespace {

// Serves both as the text of a message and as the thing compared, so a cover whose durability has
// changed counts as another kind.
std::string KindOf(const MergesCell& cell)
{
    auto text = Utilities::EnumName(cell.CellType);
    return cell.HasFeat() ? fmt::format("{} under {} {}", text, Utilities::EnumName(cell.FeatType), cell.FeatDurability)
                          : text;
}

class Comparison {
public:
    explicit Comparison(const MergesBoard& board) : _board(board) {}

    std::vector<std::string> Differences;

    // Used for cells and for feats alike; root names the node of the box under which that sort of
    // view belongs.
    template <class T>
    void Compare(const ItemContainer<T>& container, Coord coord, const MergesCell& cell,
                 Node& (BoxObject::*root)() const)
    {
        auto view = container.TryGetValue(coord);
        if (!view)
            return Add(coord, "nothing stands for a " + KindOf(cell));
        // Durability of the cell and its parent are not part of KindOf's text, so they are
        // compared on their own.
        if (auto& info = view->Info(); KindOf(info) != KindOf(cell) || info.CellDurability != cell.CellDurability ||
                                       info.ParentCell != cell.ParentCell)
            Add(coord, fmt::format("a {} is seen instead of a {}", KindOf(info), KindOf(cell)));
        auto& node = view->GetNode();
        auto& box = _board.BoardSettings().GetBox(coord + cell.BoxCell);
        // Ends here, because a local position under another parent can't be measured against the
        // box.
        if (node.Parent() != &(box.*root)())
            return Add(coord, "the view stands under " + node.Parent()->Path() + ", not in its box");
        // Within the box, which may be small because it is packed.
        auto place = _board.BoardSettings().GetCellPosition(coord) - box.BoxPosition();
        // If the cell lies at 3 and its box at 2, the view belongs at 1; at 1.25 it is reported as
        // 0.25 to the right. Deviations up to 0.01 are let pass as rounding.
        if (auto away = (node.LocalPosition() - place).Flat(); away.Length() > 0.01f)
            Add(coord, fmt::format("the view is {:.2f} to the right and {:.2f} above", away.x, away.y));
        if ((node.LocalScale() - Vector2{1, 1}).Length() > 0.01f)
            Add(coord, fmt::format("the view is {:.2f} times as broad", node.LocalScale().x));
    }
    void ComparePicture(Coord coord, const MergesCell& cell)
    {
        auto view = _board.CellsContainer().TryGetValue(coord);
        auto skin = _board.Session().GetSkinType(cell.CellType);
        // A missing view is passed over here, since Compare has already reported it.
        if (view && cell.IsTile() && view->Skin() != skin)
            Add(coord, fmt::format("it looks like {}, not like {}", Utilities::EnumName(view->Skin()),
                                   Utilities::EnumName(skin)));
        // A two-cell tile has its picture on the first cell, and a covered one shows none.
        bool isDrawn = cell.ParentCell == Gameplay::CellOffset{} && !cell.IsHidden();
        if (view && cell.IsTile() && view->Root().IsActive() != isDrawn)
            Add(coord, isDrawn ? "the tile can't be seen" : "the tile is drawn twice, or through its cover");
    }
    void Add(Coord coord, const std::string& difference) { Differences.push_back(ToText(coord) + ": " + difference); }

private:
    const MergesBoard& _board;
};

} // namespace

std::vector<std::string> BoardCheck::FindDifferences(const MergesBoard& board)
{
    Comparison comparison(board);
    auto& state = *board.Game().State();
    std::size_t cells = 0;
    for (auto coord : state.GetPlayableCoords()) {
        ++cells;
        comparison.Compare(board.CellsContainer(), coord, state[coord], &BoxObject::CellsRoot);
        comparison.ComparePicture(coord, state[coord]);
        if (!state[coord].HasFeat())
            continue;
        comparison.Compare(board.FeatsContainer(), coord, state[coord], &BoxObject::FeatsRoot);
    }
    // The loop above skips cells without a feat, so a view left behind on one is found only from
    // the container's side.
    for (auto feat : board.FeatsContainer().Items())
        if (auto coord = board.FeatsContainer()[*feat]; !state[coord].HasFeat())
            comparison.Add(coord, "an obstacle has stayed: " + KindOf(feat->Info()));
    // Only a surplus is reported: a missing cell already has its own line. With 40 playable cells,
    // 41 views give one line and 39 give none here.
    if (auto seen = board.CellsContainer().Items().size(); seen > cells)
        comparison.Differences.push_back(fmt::format("{} cells are seen instead of {}", seen, cells));
    // A member of a local object isn't moved by itself on return; without std::move the list would
    // be copied.
    return std::move(comparison.Differences);
}

bool BoardCheck::IsAtRest(const MergesBoard& board)
{
    return !board.Visualizing && !board.MovingController().IsAnyCellsMoving() &&
           !board.MovingController().IsSpawningOvensInProgress() && board.MovingManager().State() == MovingState::None;
}

} // namespace Corvanne::Pimbrel
