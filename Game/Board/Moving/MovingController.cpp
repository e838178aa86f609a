/*
 * Moves the views of tiles, with at most one Movement for each coordinate. Begin ends what went on
 * at a coordinate and registers a new Movement; Start or Fly gives it a course, and Update
 * advances it every frame. A flow that awaits a flight gets true on arrival and false when it was
 * stopped. Flows keep a pointer to their Movement, so that they can tell whether the coordinate
 * has passed to another flow, which then owns the views. Dragged tiles use the same movements, but
 * with a target that follows the finger and no arrival.
 */
#include "Game/Board/Moving/MovingController.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/BoxCollider.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Board/Cells/CellObject.hpp"
#include "Game/Board/PimbrelSound.hpp"

#include <ranges>

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(MovingController);

// What happens to the views of one coordinate. Between two flights it only marks the coordinate as moving.
struct MovingController::Movement {
    std::vector<std::pair<Handle<BoardItem>, Vector2>> Views; // with the places where they started
    // Not owned: points into the controller's settings, which must stay in place while the
    // movement runs. Start sets it before Show needs it.
    const MoveSettings* Settings = nullptr;
    Vector2 Target, Home; // where they fly, and the place of their coordinate
    float Duration = 0, Delay = 0, Elapsed = 0;
    std::optional<CompletionSource<bool>> Arrival; // while they fly
    std::optional<float> DragOffset;               // from the finger, while they follow it

    float Part() const
    {
        // Stays at 0 during the delay. With a delay of 0.1, a duration of 0.4 and 0.3 elapsed it
        // is 0.2 / 0.4 = 0.5. A duration of 0 jumps to 1 as soon as the delay is over.
        float passed = Elapsed - Delay;
        return passed >= Duration ? 1 : std::max(0.f, passed / Duration);
    }
    void Show(float part) const
    {
        // What a view gains in width it loses in height: a squash of 0.2 gives 1.2 by 0.8, before
        // ScaleMod is applied to both. The way runs from the fixed start to Target, which may
        // change between frames.
        float way = Settings->MovingCurve.Evaluate(part), squash = Settings->ScaleCurve.Evaluate(part);
        auto scale = Vector2{1 + squash, 1 - squash} * Settings->ScaleMod.Evaluate(part);
        for (auto& [view, start] : Views)
            if (view) {
                auto& node = view->GetNode();
                node.SetWorldPosition({Lerp(start, Target, way), node.WorldZ()});
                node.SetLocalScale(scale);
            }
    }
    // Whoever taps a cell means the tile that belongs there, even while it is lifted or still on its way.
    void KeepTouchable(Vector2 pitch) const
    {
        for (auto& [view, start] : Views) {
            auto cell = dynamic_cast<CellObject*>(view.Get());
            if (!cell)
                continue;
            auto& touch = cell->Collider();
            // Rounding to whole cells takes off the extra height that an earlier call added. That
            // extra is less than half a pitch, so with a pitch of 1 a height of 1.4 becomes 1
            // again and does not grow from frame to frame.
            float columns = std::max(1.f, std::round(touch.Size.x / pitch.x));
            float rows = std::max(1.f, std::round(touch.Size.y / pitch.y));
            auto away = Home - cell->GetNode().WorldPosition().Flat();
            bool isLifted = std::abs(away.x) < 0.1f && std::abs(away.y) < pitch.y / 2;
            // A tile lifted by 0.4 at a pitch of 1 gets a height of 1.4 and an offset of -0.2,
            // which covers both the tile and its cell. A tile farther away leaves its whole touch
            // area at home.
            touch.Size = Vector2{columns, rows} * pitch + Vector2{0, isLifted ? std::abs(away.y) : 0};
            touch.Offset = Vector2{(columns - 1) / 2, (1 - rows) / 2} * pitch + away * (isLifted ? 0.5f : 1);
        }
    }
};

namespace {

using Effect = void (BoardItem::*)();

void Call(const MovingInfo& item, Effect inHand, Effect withBooster)
{
    // Effects other than Select get the second effect. Callers that pass the same one twice make
    // no difference between them.
    for (auto& view : item.Views)
        if (view)
            ((*view).*(item.Effects == MovingEffects::Select ? inHand : withBooster))();
}
void ShowSelecting(const MovingInfo& item)
{
    Call(item, &BoardItem::ShowSelectingEffect, &BoardItem::ShowShiftingEffect);
}
void ShowSelected(const MovingInfo& item)
{
    Call(item, &BoardItem::ShowSelectedEffect, &BoardItem::ShowShiftingEffect);
}
void ShowReleased(const MovingInfo& item)
{
    Call(item, &BoardItem::ReleaseSelectedEffect, &BoardItem::ReleaseShiftedEffect);
}
void ShowMoving(const MovingInfo& item) { Call(item, &BoardItem::ShowMovingEffect, &BoardItem::ShowMovingEffect); }

// The longest way of a view to the target.
float Distance(const MovingInfo& item, Vector3 target)
{
    // Stays 0 if no view is left, which gives a flight without duration. Views of one item share
    // the time of the longest way, so the nearer ones fly slower.
    float distance = 0;
    for (auto& view : item.Views)
        if (view)
            distance = std::max(distance, (target - view->GetNode().WorldPosition()).Flat().Length());
    return distance;
}

} // namespace

// ---- One movement for each coordinate

MovingController::MovementPtr MovingController::Begin(Coord coord)
{
    // The flow of the old movement gets false before the new one is entered.
    Terminate(coord);
    return _movingItems[coord] = std::make_shared<Movement>();
}

void MovingController::Terminate(Coord coord)
{
    // It is gone before its flow goes on and asks.
    auto ended = _movingItems.extract(coord);
    if (ended.empty())
        return;
    Stop(*ended.mapped());
}

void MovingController::Stop(Movement& movement)
{
    // Its absence also tells ShowSelectedInDrag that the drag is over.
    movement.DragOffset.reset();
    // Cleared before the flow is told, because a flow that goes on may ask about this movement or
    // give it a new flight.
    if (auto arrival = std::exchange(movement.Arrival, {}))
        arrival->TrySet(false);
}

bool MovingController::IsCurrent(Coord coord, const MovementPtr& movement) const
{
    // The pointer is compared too: a coordinate may be moving, but for another flow.
    auto found = _movingItems.find(coord);
    return found != _movingItems.end() && found->second == movement;
}

void MovingController::Retire(Coord coord, const MovementPtr& movement)
{
    // A flow that ends late must not remove the movement of its successor.
    if (IsCurrent(coord, movement))
        _movingItems.erase(coord);
}

void MovingController::Start(Movement& movement, const MovingInfo& item, const MoveSettings& settings, Vector2 target,
                             float duration, float delay)
{
    movement.Views.clear();
    // The start is wherever the view stands now, so a flight that was interrupted continues
    // without a jump.
    for (auto& view : item.Views)
        if (view)
            movement.Views.emplace_back(view, view->GetNode().WorldPosition().Flat());
    movement.Settings = &settings;
    movement.Target = target;
    movement.Home = _boardSettings->GetCellPosition(item.Coord).Flat();
    movement.Duration = duration;
    movement.Delay = delay;
    movement.Elapsed = 0;
    // Shown at once and not in the next frame. Without delay and duration this already puts the
    // views on the target, so Fly needs no Arrival in that case.
    movement.Show(movement.Part());
    movement.KeepTouchable({_boardSettings->OffsetX(), _boardSettings->OffsetY()});
}

Task<bool> MovingController::Fly(const MovementPtr& movement, const MovingInfo& item, const MoveSettings& settings,
                                 Vector3 target, float duration, float delay)
{
    Start(*movement, item, settings, target.Flat(), duration, delay);
    if (duration + delay <= 0)
        return FinishedTask(true);
    return movement->Arrival.emplace().GetTask();
}

void MovingController::Update()
{
    // Whoever arrives may start other movements; those begin in the next frame.
    for (auto& movement : _movingItems | std::views::values)
        _advancing.push_back(movement);
    // Runs over copies of the pointers: a flow that goes on after an arrival may insert or erase
    // entries of _movingItems, which would break an iteration over the map. The copies also keep a
    // retired movement alive until its Advance has returned.
    for (auto& movement : _advancing)
        Advance(*movement);
    _advancing.clear();
}

void MovingController::Advance(Movement& movement)
{
    // Nothing to do between two flights, or for a movement that was stopped earlier in the same
    // round.
    if (!movement.Arrival && !movement.DragOffset)
        return;
    // Until Part reaches 1 the views catch up with the finger; from then on they keep to it.
    if (movement.DragOffset)
        movement.Target = _dragPosition + Vector2{0, *movement.DragOffset};
    movement.Elapsed += Time::Delta();
    movement.Show(movement.Part());
    if (!movement.DragOffset)
        movement.KeepTouchable({_boardSettings->OffsetX(), _boardSettings->OffsetY()});
    // Emptied before TrySet, as in Stop: MoveItems may go on to Release, which puts a new Arrival
    // into the same movement.
    if (movement.Arrival && movement.Part() == 1)
        std::exchange(movement.Arrival, {})->TrySet(true);
}

// The outer loop catches movements that the stopped flows may begin while they end.
void MovingController::Destroyed()
{
    // All together: tiles that have arrived must not go down into a board that is gone when others are stopped.
    while (!_movingItems.empty())
        for (auto& movement : std::exchange(_movingItems, {}) | std::views::values)
            Stop(*movement);
}

// ---- Flights into cells

const MoveSettings& MovingController::SettingsOf(MovingType type, Record record, const MoveSettings& common) const
{
    // The first entry for the type wins; record picks its move, shift or spawn settings. The
    // result refers to the controller's own data and is no copy.
    auto special = std::ranges::find(_advancedSettings, type, &AdvancedSettings::MovingType);
    return special == _advancedSettings.end() ? common : (*special).*record;
}

Vector3 MovingController::LiftedPosition(Coord coord) const
{
    return _boardSettings->GetCellPosition(coord) + _selectedDelta;
}

Task<> MovingController::MoveItems(MovingItems items, MovingType type, bool isRelease)
{
    std::vector<MovementPtr> movements;
    // All coordinates are taken over before the first flight starts, so the former flows have lost
    // every one of them by then.
    for (auto& item : items)
        movements.push_back(Begin(item.Coord));
    auto& settings = SettingsOf(type, &AdvancedSettings::MoveSettings, _moveSettings);
    std::vector<Task<bool>> flights;
    for (std::size_t i = 0; i < items.size(); ++i) {
        auto target = LiftedPosition(items[i].Coord);
        ShowMoving(items[i]);
        // MovingSpeed counts seconds per unit of distance here: 0.05 over a way of 4 takes 0.2
        // seconds. Each item starts one MovingDelay after the one before.
        flights.push_back(Fly(movements[i], items[i], settings, target,
                              settings.MovingSpeed * Distance(items[i], target),
                              settings.MovingDelay * static_cast<float>(i)));
    }
    // The results are ignored, because a stopped item is sorted out below by IsCurrent, in Release
    // or Retire.
    for (auto& flight : flights)
        co_await flight;

    if (isRelease && type == MovingType::Revert) {
        // Needs at least one item; FlyBack does not call with an empty list.
        if (items.front().WasRefused)
            _boardSettings->Silence(PimbrelSound::PutBack, 0.1f);
        else
            _boardSettings->InvokeSound(PimbrelSound::PutBack, 0.1f);
    }
    std::vector<Task<>> releases;
    for (std::size_t i = 0; i < items.size(); ++i) {
        if (isRelease)
            releases.push_back(Release(items[i], movements[i]));
        else
            Retire(items[i].Coord, movements[i]);
    }
    co_await WhenAll(std::move(releases));
}

Task<> MovingController::Release(MovingInfo item, MovementPtr movement)
{
    if (!IsCurrent(item.Coord, movement))
        co_return; // the views belong to whoever has taken over
    // Held until the coroutine ends, so that the coordinate is given up on every way out.
    Subscription retire([=, this] { Retire(item.Coord, movement); });
    ShowReleased(item);
    // Here MovingSpeed is the duration itself, so all tiles of a group settle in the same time. A
    // stopped flight skips RestoreParent, since the views have a new owner.
    if (co_await Fly(movement, item, _releaseSettings, _boardSettings->GetCellPosition(item.Coord),
                     _releaseSettings.MovingSpeed, 0))
        RestoreParent(item);
}

void MovingController::RestoreParent(const MovingInfo& item)
{
    for (auto& view : item.Views)
        if (view) {
            // Lift put the views under the common _cellsRoot; this hands them back to their box,
            // cells and other items under different roots.
            auto& box = _boardSettings->GetBox(item.Coord + view->Info().BoxCell);
            bool isCell = dynamic_cast<CellObject*>(view.Get()) != nullptr;
            view->GetNode().SetParent(isCell ? &box.CellsRoot() : &box.FeatsRoot());
            box.PlaceItem(view->GetNode(), item.Coord);
            view->GetNode().SetLocalScale({1, 1}); // the box may just be squashed
        }
}

Task<> MovingController::ShiftItems(MovingItems items, MovingType type)
{
    auto& settings = SettingsOf(type, &AdvancedSettings::ShiftSettings, _shiftSettings);
    std::vector<Task<>> flights;
    for (std::size_t i = 0; i < items.size(); ++i) {
        ShowMoving(items[i]);
        // The last item leaves first: with three items and a MovingDelay of 0.1 the delays are
        // 0.2, 0.1 and 0.
        flights.push_back(FlyInto(items[i], settings, settings.MovingDelay * static_cast<float>(items.size() - 1 - i)));
    }
    return WhenAll(std::move(flights));
}

Task<> MovingController::SpawnItems(MovingItems items, MovingType type)
{
    auto& settings = SettingsOf(type, &AdvancedSettings::SpawnSettings, _spawnSettings);
    std::vector<Task<>> flights;
    for (auto& item : items)
        flights.push_back(FlyInto(item, settings, settings.MovingDelay));
    // Spawned items share one delay and so start together, unlike moved or shifted ones.
    return WhenAll(std::move(flights));
}

Task<> MovingController::FlyInto(MovingInfo item, const MoveSettings& settings, float delay)
{
    auto movement = Begin(item.Coord);
    Subscription retire([=, this] { Retire(item.Coord, movement); });
    // The target is the cell itself and not the lifted place, so no separate release has to
    // follow.
    auto target = _boardSettings->GetCellPosition(item.Coord);
    if (co_await Fly(movement, item, settings, target, settings.MovingSpeed * Distance(item, target), delay)) {
        Call(item, &BoardItem::ReleaseSelectedEffect, &BoardItem::ReleaseSelectedEffect);
        RestoreParent(item);
    }
}

// ---- In the player's hand

Task<> MovingController::SelectItems(MovingItems items)
{
    std::vector<Task<>> lifts;
    for (int i = 0; auto& item : items)
        lifts.push_back(Lift(item, i++));
    return WhenAll(std::move(lifts));
}

Task<> MovingController::Lift(MovingInfo item, int index)
{
    // Asked before Begin, which would make the answer true for every tile.
    bool isAgain = IsMoving(item.Coord);
    auto movement = Begin(item.Coord);
    Subscription retire([=, this] { Retire(item.Coord, movement); });
    ShowSelecting(item);
    for (auto& view : item.Views)
        if (view)
            view->GetNode().SetParent(_cellsRoot);

    auto& settings = isAgain ? _reSelectingSettings : _selectingSettings;
    auto target = LiftedPosition(item.Coord);
    float seconds = settings.MovingSpeed * Distance(item, target);
    // A tile caught in motion is lifted in at most MovingSpeed seconds. With 0.2, a distance of 3
    // would take 0.6 and is cut to 0.2, while a distance of 0.5 keeps its 0.1.
    float duration = isAgain ? std::min(settings.MovingSpeed, seconds) : seconds;
    // IsCurrent is asked again after the delay, because a movement without a flight has nobody to
    // tell when it is stopped. Until then the coordinate still counts as moving.
    if (co_await Fly(movement, item, settings, target, duration, settings.MovingDelay * static_cast<float>(index)) &&
        co_await TryDelay(seconds * _selectingApplyMod, DestroyToken()) && IsCurrent(item.Coord, movement))
        ShowSelected(item);
}

void MovingController::SetupDrag(MovingItems items, Vector2 finger)
{
    _dragPosition = finger;
    for (int i = 0, count = static_cast<int>(items.size()); i < count; ++i) {
        auto& item = items[static_cast<std::size_t>(i)];
        auto movement = Begin(item.Coord);
        Call(item, &BoardItem::ShowDragEffect, &BoardItem::ShowDragEffect);
        Start(*movement, item, _dragSettings, finger, _dragSettings.MovingSpeed, 0);
        // Centres the group on the finger: three tiles get -1, 0 and 1 times OffsetY, two get -0.5
        // and 0.5. Set after Start, which aims at the finger itself; Advance then corrects the
        // target in each frame.
        movement->DragOffset = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * _boardSettings->OffsetY();
        Detach(ShowSelectedInDrag(item, movement));
        // Moved only now, as the lines above still read the item.
        _dragItems.push_back(std::move(item));
    }
}

Task<> MovingController::ShowSelectedInDrag(MovingInfo item, MovementPtr movement)
{
    // The offset disappears when the drag ends or another flow takes the coordinate, and then the
    // effect is left out.
    if (co_await TryDelay(_dragSettings.MovingSpeed * _selectingApplyMod, DestroyToken()) && movement->DragOffset)
        ShowSelected(item);
}

void MovingController::ReleaseDrag()
{
    for (auto& item : _dragItems)
        if (auto found = _movingItems.find(item.Coord); found != _movingItems.end() && found->second->DragOffset) {
            auto& movement = *found->second;
            // Computed anew, since the finger may have moved after the last Update.
            movement.Target = _dragPosition + Vector2{0, *movement.DragOffset};
            movement.Show(1); // even if it had not caught up with the finger yet
        }
    ClearDragItems();
}

void MovingController::ClearDragItems()
{
    for (auto& item : std::exchange(_dragItems, {})) {
        // Another flow may have taken the coordinate since, and its movement has no DragOffset and
        // must go on. The drag effect is hidden either way.
        if (auto found = _movingItems.find(item.Coord); found != _movingItems.end() && found->second->DragOffset)
            Terminate(item.Coord);
        Call(item, &BoardItem::HideDragEffect, &BoardItem::HideDragEffect);
    }
}

// ---- Scene data

void MoveSettings::Describe(MemberTable& table)
{
    // The strings name the members in the scene data, so they must stay the same when a field is
    // renamed in the code.
    table.Member("MovingSpeed", &MoveSettings::MovingSpeed);
    table.Member("MovingDelay", &MoveSettings::MovingDelay);
    table.Member("ScaleMod", &MoveSettings::ScaleMod);
    table.Member("ScaleCurve", &MoveSettings::ScaleCurve);
    table.Member("MovingCurve", &MoveSettings::MovingCurve);
}

void AdvancedSettings::Describe(MemberTable& table)
{
    // The type is the key by which SettingsOf finds the entry, and an entry replaces the common
    // settings for all three kinds of flight.
    table.Member("MovingType", &AdvancedSettings::MovingType);
    table.Member("MoveSettings", &AdvancedSettings::MoveSettings);
    table.Member("ShiftSettings", &AdvancedSettings::ShiftSettings);
    table.Member("SpawnSettings", &AdvancedSettings::SpawnSettings);
}

void MovingController::Describe(MemberTable& table)
{
    // Lift makes this node the parent of the lifted views.
    table.Member("CellsRoot", &MovingController::_cellsRoot).Required();
    table.Member("SelectedDelta", &MovingController::_selectedDelta);
    table.Member("SelectingApplyMod", &MovingController::_selectingApplyMod);
    table.Member("SelectingSettings", &MovingController::_selectingSettings);
    table.Member("ReSelectingSettings", &MovingController::_reSelectingSettings);
    // For release and drag MovingSpeed is a duration in seconds; for move, shift and spawn it is
    // multiplied by the distance. Values cannot simply be copied from one to the other.
    table.Member("ReleaseSettings", &MovingController::_releaseSettings);
    table.Member("MoveSettings", &MovingController::_moveSettings);
    table.Member("ShiftSettings", &MovingController::_shiftSettings);
    table.Member("SpawnSettings", &MovingController::_spawnSettings);
    table.Member("DragSettings", &MovingController::_dragSettings);
    table.Member("AdvancedSettings", &MovingController::_advancedSettings);
}

} // namespace Corvanne::Pimbrel
