#pragma once

#include "Game/Board/Moving/MovingTypes.hpp"

#include <map>
#include <memory>

namespace Corvanne::Pimbrel {

class BoardSettings;

// Moves the views of tiles and obstacles: lifts them, lets them follow the finger, flies them to other cells. It knows
// nothing of the rules. There is one movement at a time for each coordinate; a new one takes over where the views are.
class MovingController final : public Component {
public:
    // ---- Flights into cells. Each task ends when the last view has arrived.
    // Over the cells and, with isRelease, down into them.
    Task<> MoveItems(MovingItems items, MovingType type, bool isRelease);
    // Straight into the cells.
    Task<> ShiftItems(MovingItems items, MovingType type);
    // Out of an oven.
    Task<> SpawnItems(MovingItems items, MovingType type);

    // ---- In the player's hand
    // Lifts the views so that they hover over their cells.
    Task<> SelectItems(MovingItems items);
    // Lets the views follow the finger, one below the other, until they are released or moved.
    void SetupDrag(MovingItems items, Vector2 finger);
    void DragItems(Vector2 finger) { _dragPosition = finger; }
    // Leaves the dragged views under the finger.
    void ReleaseDrag();
    // Ends the dragging of views that have been sent elsewhere already.
    void ClearDragItems();

    // Ends a movement where the views are.
    void Terminate(Coord coord);
    bool IsMoving(Coord coord) const { return _movingItems.contains(coord); }
    bool IsAnyCellsMoving() const { return !_movingItems.empty(); }

    // Ovens at work are counted.
    void OvenSpawnStart() { ++_spawningOvensCount; }
    void OvenSpawnFinish() { --_spawningOvensCount; }
    bool IsSpawningOvensInProgress() const { return _spawningOvensCount > 0; }

    void Update() override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

private:
    struct Movement;
    using MovementPtr = std::shared_ptr<Movement>;
    using Record = MoveSettings AdvancedSettings::*;

    // Takes a coordinate over from whatever moves there.
    MovementPtr Begin(Coord coord);
    static void Stop(Movement& movement);
    bool IsCurrent(Coord coord, const MovementPtr& movement) const;
    void Retire(Coord coord, const MovementPtr& movement);
    // Ends with true when the views have arrived, with false when they were stopped on the way.
    Task<bool> Fly(const MovementPtr& movement, const MovingInfo& item, const MoveSettings& settings, Vector3 target,
                   float duration, float delay);
    void Start(Movement& movement, const MovingInfo& item, const MoveSettings& settings, Vector2 target, float duration,
               float delay);
    void Advance(Movement& movement);

    Task<> Lift(MovingInfo item, int index);
    Task<> Release(MovingInfo item, MovementPtr movement);
    Task<> FlyInto(MovingInfo item, const MoveSettings& settings, float delay);
    Task<> ShowSelectedInDrag(MovingInfo item, MovementPtr movement);
    void RestoreParent(const MovingInfo& item);

    Vector3 LiftedPosition(Coord coord) const;
    const MoveSettings& SettingsOf(MovingType type, Record record, const MoveSettings& common) const;

    Handle<Node> _cellsRoot;            // parent of lifted views
    Vector3 _selectedDelta{0, 0.4f, 0}; // from a cell to where its lifted tile hovers
    float _selectingApplyMod = 0.45f;   // part of the time of a lift that passes before the tile looks selected
    MoveSettings _selectingSettings;    // the first lift
    MoveSettings _reSelectingSettings;  // the lift of tiles that are still moving
    MoveSettings _releaseSettings;      // down into the cell
    MoveSettings _moveSettings;         // to another cell
    MoveSettings _shiftSettings;        // into the gap that another tile left
    MoveSettings _spawnSettings;        // out of an oven
    MoveSettings _dragSettings;         // until the tiles have caught up with the finger
    std::vector<AdvancedSettings> _advancedSettings;

    Need<BoardSettings> _boardSettings{this};
    std::map<Coord, MovementPtr> _movingItems;
    std::vector<MovementPtr> _advancing; // while they are being advanced
    MovingItems _dragItems;              // what follows the finger
    Vector2 _dragPosition;
    int _spawningOvensCount = 0;
};

} // namespace Corvanne::Pimbrel
