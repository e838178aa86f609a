#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Game/Board/Cells/CellObject.hpp"
#include "Game/Board/Moving/MovingTypes.hpp"
#include "Rules/State/Move.hpp"

#include <span>

namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class BoardSettings;
class CellsContainer;
class MovingController;
struct IMergesSession;

// The hand of the player: it lifts tiles out of a box, carries them, and drops them on another box. What the rules say
// to the drop is decided here, on the views; a move that is possible goes to the game, everything else flies back.
class BaseMovingManager : public Object {
public:
    using Cells = std::vector<Handle<CellObject>>;

    const Subject<>& OnSelect() const { return _onSelect; } // tiles were lifted by a tap
    const Subject<>& OnDrag() const { return _onDrag; }     // tiles begin to follow the finger

    MovingState State() const { return _state; }
    const Cells& SelectedCells() const { return _selectedCells; } // the lifted tiles, from the open end of their box
    bool IsSelected(const CellObject& cell) const;
    bool IsCellMoving(Coord coord) const;

    // A tap: lifts the tiles of the touched box or, with tiles in the hand, drops them there. Answers whether that
    // worked.
    Task<bool> TrySelectItem(Handle<CellObject> cell, bool canAdditionalBox);
    // The finger moves; the first time it picks up what was lifted before, or the tiles of the pressed box.
    bool TryDragItem(CellObject* pressed, Vector2 finger);
    // The end of dragging: drops the tiles on the box of the target.
    Task<bool> TryApplyItem(Handle<CellObject> target, bool canAdditionalBox);
    // Puts everything back. It does no harm with an empty hand.
    virtual void TryCancel();

    // Whether the lifted tiles are those of this view's box, as the player touched it.
    bool IsCurrent(const CellObject* cell) const { return cell && _currentSelectedCell == cell; }
    // Another view stands for the same cell now.
    void TryChangeSelected(CellObject& next) { _currentSelectedCell = next; }

protected:
    // What a touch on a view lifts.
    virtual Cells GetSelectedCells(CellObject& cell) = 0;
    virtual MovingEffects Effects() const = 0;
    virtual void ApplyCells(std::span<const Gameplay::Move> moved, std::span<const Coord> reverted) = 0;
    // Sends tiles back to their cells.
    virtual void RevertCells(const Cells& cells) = 0;
    // The tiles were dropped on their own box.
    virtual void SelectCurrentBox(Coord box) = 0;
    virtual void ShowWrongAnim(Coord box);

    void FlyBack(const Cells& cells, bool isRelease);
    MovingItems GetMovingCells(const Cells& cells) const;

    Need<Gameplay::MergesGame> Game{this};
    Need<CellsContainer> CellsContainer{this};
    Need<BoardSettings> BoardSettings{this};
    Need<MovingController> MovingController{this};
    Need<IMergesSession> Session{this};

    void SetState(MovingState state) { _state = state; }
    Handle<CellObject> _currentSelectedCell; // whose box the lifted tiles come from
    bool _wereRefused = false;               // by the box on which they were dropped

private:
    Subject<> _onSelect;
    Subject<> _onDrag;

    bool TrySelectCells();
    bool TryDragCells(Vector2 finger);
    Task<bool> TryApplyCells(Handle<CellObject> cell, bool canAdditionalBox);

    MovingState _state = MovingState::None;
    Cells _selectedCells;
    int _drop = 0; // counts drops and cancellations, so that a drop that had to wait knows whether it still counts
};

} // namespace Corvanne::Pimbrel
