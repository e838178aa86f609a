/*
 * Draws a box from a list of pieces, one behind and one before the tiles for each cell, and plays
 * what happens to it. Initialize comes first, then AddBox for each cell. Both AddBox and ChangeBox
 * take a fresh copy of the list through Keys and lay out the whole frame from it. Touches on
 * pieces and on the add button leave through the same subjects as a BoxTouch. Completing and
 * hiding wait for the length of a clip, then check that the box still lives before they touch it.
 */
#include "Game/Board/Boxes/BoxObject.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/SortingGroup.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Widgets/TapGuard.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxBackgroundItem.hpp"
#include "Game/Board/Boxes/BoxButton.hpp"
#include "Game/Board/Boxes/BoxFxController.hpp"
#include "Game/Board/Boxes/BoxSeparatorsController.hpp"
#include "Game/Board/Boxes/BoxUtils.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/PimbrelSound.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoxObject);

void BoxObject::Describe(MemberTable& table)
{
    table.Member("Animator", &BoxObject::_animator).Required();
    table.Member("BackgroundRoot", &BoxObject::_backgroundRoot).Required();
    table.Member("BackgroundBase", &BoxObject::_backgroundBase);
    table.Member("CowerBase", &BoxObject::_coverBase); // templates spell it so
    table.Member("BackgroundContainer", &BoxObject::_backgroundContainer).Required();
    table.Member("CowerContainer", &BoxObject::_coverContainer).Required();
    table.Member("CellsContainer", &BoxObject::_cellsContainer).Required();
    table.Member("FeatContainer", &BoxObject::_featContainer).Required();
    table.Member("FxController", &BoxObject::_fxController).Required();
    table.Member("SeparatorsController", &BoxObject::_separatorsController).Required();
    table.Member("AddButton", &BoxObject::_addButton).Required();
    table.Member("Visibility", &BoxObject::_visibility).Required();
    table.Member("SortingGroup", &BoxObject::_sortingGroup).Required();
    table.Method("PlayCompleteSound", &BoxObject::PlayCompleteSound);
    table.Method("PlayHaptic", &BoxObject::PlayHaptic);
}

void BoxObject::Initialize(Pimbrel::BoardSettings& boardSettings, IPlates& plates, CellsContainer& cells,
                           std::stop_token cancellationToken, Core::AudioService& audioService)
{
    // Plain pointers are kept to the settings, plates, cells and audio, so these must outlive the
    // box or at least its Dispose.
    _boardSettings = &boardSettings;
    _plates = &plates;
    _cells = &cells;
    _cancellationToken = std::move(cancellationToken);
    _audioService = &audioService;
    _separatorsController->Initialize(boardSettings);
    _animator->SetBool("IsForceComplete", false);
    _sortingGroup->SetEnabled(false);
}

void BoxObject::Dispose()
{
    // The handlers capture this box, so they go before the pieces and the button that could still
    // raise them.
    _boxSubscribers.Clear();
    _buttonSubscribers.Clear();
    for (auto& item : _backgroundItems)
        for (auto tile : {item.Back.Get(), item.Cover.Get()})
            if (tile) {
                tile->Dispose();
                tile->GetNode().Destroy();
            }
    _backgroundItems.clear();
    _separatorsController->RemoveSeparators();
    _addButton->Dispose();
}

// ---- The frame

void BoxObject::AddBox(Coord coord, const Gameplay::MergesCell& cell)
{
    BoxBackgroundData data{coord, ToBackgroundType(cell.CellType)};
    auto keys = Keys();
    // A piece already listed with the same data is left alone, so a repeated call spawns nothing
    // twice.
    if (std::ranges::count(keys, data))
        return;
    _fxController->Setup(BoxUtils::GetBoxDirection(keys), static_cast<int>(keys.size()));
    _backgroundItems.push_back(
        {data, AddBackground(_backgroundBase, *_backgroundContainer), AddBackground(_coverBase, *_coverContainer)});

    // The first copy lacks the new piece, so the list is read again. All pieces are then placed
    // and set up, not just the new one, because the centre of the box may have moved and the
    // neighbours have changed.
    keys = Keys();
    PlacePieces(keys);
    for (auto& [key, back, cover] : _backgroundItems) {
        back->Setup(key, keys);
        cover->Setup(key, keys);
    }
    TryShowAddButton(keys);
}

BoxBackgroundItem& BoxObject::AddBackground(const std::string& prototype, Node& parent)
{
    auto& tile = Templates::Spawn(prototype, &parent).Require<BoxBackgroundItem>();
    // Only a locked slot has a button to be touched.
    _boxSubscribers += tile.OnTarget().Subscribe([this](const BoxBackgroundData& data, PointerEvent& pointer) {
        _onTargetBox({this, data.Coord, true, &pointer});
    });
    _boxSubscribers += tile.OnUnTarget().Subscribe([this](const BoxBackgroundData& data, PointerEvent& pointer) {
        _onUnTargetBox({this, data.Coord, true, &pointer});
    });
    _boxSubscribers += tile.OnSelect().Subscribe([this](const BoxBackgroundData& data, PointerEvent& pointer) {
        _audioService->Play(Core::CommonSounds::DefaultClick);
        _onIncreaseBox({this, data.Coord, true, &pointer});
    });
    _boxSubscribers += tile.OnBoosterTargetUpdated().Subscribe([this](Node* target) { SetBoosterTarget(target); });
    // Comes after the subscriptions, so that whatever the piece raises while it initializes is
    // already heard.
    tile.Initialize(*this);
    return tile;
}

std::vector<BoxBackgroundData> BoxObject::Keys() const
{
    std::vector<BoxBackgroundData> keys;
    for (auto& item : _backgroundItems)
        keys.push_back(item.Data);
    return keys;
}

const BoxObject::BackgroundItem* BoxObject::TryGetBackground(Coord coord) const
{
    // The result points into the vector: it holds only until the next AddBox or Dispose.
    auto found = std::ranges::find(_backgroundItems, coord, [](auto& item) { return item.Data.Coord; });
    return found == _backgroundItems.end() ? nullptr : &*found;
}

int BoxObject::AdditionalBoxCount() const
{
    return static_cast<int>(std::ranges::count(_backgroundItems, BoxBackgroundType::AdditionalBox,
                                               [](auto& item) { return item.Data.Type; }));
}

void BoxObject::PlaceItem(Node& item, Coord coord) const
{
    // The offset is taken from the centre, so _boxPosition must be up to date and the parent must
    // stand at the origin of the box. With the centre at (2, 1), a cell at (2, 3) gives (0, 2).
    item.SetLocalPosition((_boardSettings->GetCellPosition(coord) - _boxPosition).Flat());
}

void BoxObject::PlacePieces(const std::vector<BoxBackgroundData>& keys)
{
    auto moveTo = [](Node& node, Vector3 place) { node.SetWorldPosition({place.Flat(), node.WorldZ()}); };
    // The centre comes first, since PlaceItem subtracts it. The box moves before its pieces, since
    // moving a parent carries its children along and would shift pieces that were already in
    // place.
    _boxPosition = _boardSettings->GetCellPosition(BoxUtils::FindBoxCenter(keys));
    moveTo(GetNode(), _boxPosition);
    _separatorsController->ShowSeparators(keys);
    PlaceItem(_addButton->GetNode(), BoxUtils::GetClosedEnd(keys)); // on the slot that it opens
    for (auto& [key, back, cover] : _backgroundItems) {
        auto place = _boardSettings->GetCellPosition(key.Coord);
        moveTo(back->GetNode(), place);
        moveTo(cover->GetNode(), place);
    }
}

Task<> BoxObject::ChangeBox(Coord coord, Gameplay::MergesCell cell)
{
    // Both parameters are taken by value, so the coroutine keeps its own copies whatever becomes
    // of the caller's. A coordinate without a piece ends the task with nothing changed.
    auto changed = std::ranges::find(_backgroundItems, coord, [](auto& item) { return item.Data.Coord; });
    if (changed == _backgroundItems.end())
        co_return;
    changed->Data.Type = ToBackgroundType(cell.CellType);

    auto keys = Keys();
    // The mask is taken off while the pieces change and put back afterwards, so that old and new
    // ones rise by the same amount. Under a mask of 100, a picture at 105 falls to 5 and returns
    // to 105, and one added meanwhile at 7 ends at 107.
    int mask = _maskOrder;
    ClearMask();
    TryShowAddButton(keys);
    PlacePieces(keys);
    std::vector<Task<>> changes;
    for (auto& [key, back, cover] : _backgroundItems) {
        changes.push_back(back->Change(key, keys));
        changes.push_back(cover->Change(key, keys));
    }
    if (mask)
        ApplyMask(mask); // new pieces, too
    // The changes were all gathered before this wait, so they run side by side and the task ends
    // with the slowest.
    co_await WhenAll(std::move(changes));
}

// ---- The add button of a box that is locked altogether

void BoxObject::TryShowAddButton(const std::vector<BoxBackgroundData>& keys)
{
    if (!BoxUtils::IsNeedSeparators(keys)) {
        _buttonSubscribers.Clear();
        _addButton->Dispose();
    } else if (!_addButton->IsInitialized()) {
        // Reached only while the button is not initialized, so redrawing the box does not
        // subscribe to it a second time.
        _addButton->Initialize(*_boardSettings, *_plates);
        SetBoosterTarget(&_addButton->GetNode());
        ListenToButton();
    }
}

bool BoxObject::AllowsTap(const PointerEvent& press) const
{
    // Without an initialized button there is nothing to guard, and every press passes.
    return !_addButton->IsInitialized() || TapGuard::AllowsClick(_addButton->GetNode(), press);
}

void BoxObject::ListenToButton()
{
    auto touch = [this](PointerEvent& pointer) {
        // The slot is looked up at the moment of the touch, since the closed end moves as slots
        // are opened.
        return BoxTouch{this, BoxUtils::GetClosedEnd(Keys()), false, &pointer};
    };
    // A tutorial leaves only those boxes within reach that it has lifted above its darkening.
    auto isTouchable = [this] {
        return _maskOrder != 0 || TakesOnlyOwnPlates || !_boardSettings->CellLocker().IsLocked();
    };
    // Each handler copies the two local lambdas, which end with this method while the
    // subscriptions live on.
    _buttonSubscribers += _addButton->Entered().Subscribe([=, this](PointerEvent& pointer) {
        if (isTouchable())
            _onTargetBox(touch(pointer));
    });
    _buttonSubscribers += _addButton->Exited().Subscribe([=, this](PointerEvent& pointer) {
        if (isTouchable())
            _onUnTargetBox(touch(pointer));
    });
    _buttonSubscribers += _addButton->Clicked().Subscribe([=, this](PointerEvent& pointer) {
        if (!isTouchable())
            return;
        _onIncreaseBox(touch(pointer));
        _audioService->Play(Core::CommonSounds::DefaultClick);
    });
}

void BoxObject::SetBoosterTarget(Node* target)
{
    // Stored before it is announced, so that a listener who asks BoosterTarget gets the new node.
    _boosterTarget = target;
    _onBoosterTargetUpdated(target);
}

// ---- What happens to the box

Task<> BoxObject::CompleteBox(bool isForce)
{
    // Set before the trigger, so that the flag already holds when the animator reacts to it.
    _animator->SetBool("IsForceComplete", isForce);
    _animator->SetTrigger("Complete");
    // If the wait is cancelled or the box is gone, IsCompleted stays false and PrepareToComplete
    // is left as it was.
    if (!co_await TryDelay(_animator->ClipLength("complete_anim"), _cancellationToken) || !IsAlive())
        co_return;
    // Sibling order is brought into line with depth before the group starts to sort the box as a
    // whole.
    SortCells();
    _sortingGroup->SetEnabled(true);
    _isCompleted = true;
    PrepareToComplete = false;
}

void BoxObject::Appear(int order)
{
    // The clip begins with the longest wait.
    constexpr float wait = 0.4f, step = 0.05f;
    float length = _animator->ClipLength("appear_anim");
    // The start is a fraction of the clip, hence the division and the check for a length of 0.
    // Number 0 skips the first 0.4 s, number 2 skips 0.3 s and so drops 0.1 s later; from number 8
    // on nothing is skipped and all drop together.
    if (length > 0)
        _animator->Play("appearing", std::max(wait - step * static_cast<float>(order), 0.f) / length);
}

Task<> BoxObject::HideBox(bool isForce)
{
    if (!isForce) {
        _animator->SetTrigger("Hide");
        // The result is not looked at: unlike a completion, a hiding that is cancelled still ends
        // with the box hidden, provided it is alive.
        co_await TryDelay(_animator->ClipLength("hide_anim"), _cancellationToken);
    }
    if (!IsAlive())
        co_return;
    _visibility->Alpha = 0;
    GetNode().SetActive(false);
}

void BoxObject::ShowWrongAnim()
{
    if (!PrepareToComplete)
        _animator->SetTrigger("Wrong");
}

void BoxObject::PlayCompleteSound() { _boardSettings->InvokeSound(PimbrelSound::Complete); }
void BoxObject::PlayHaptic() { _boardSettings->InvokeHaptic(Core::HapticType::LightImpact); }

void BoxObject::SortCells()
{
    auto cells = _cellsContainer->Children();
    // Greater depth comes first, and the old index settles ties, as this sort alone would not keep
    // equal cells in order. Depths 2, 1, 2 at indices 0, 1, 2 end up in the order 0, 2, 1.
    std::ranges::sort(cells, {}, [](auto& cell) { return std::pair(-cell->WorldZ(), cell->SiblingIndex()); });
    for (int i = 0; i < std::ssize(cells); ++i)
        cells[static_cast<std::size_t>(i)]->SetSiblingIndex(i);
}

void BoxObject::HidePackagedParts(Vector3 packagedPoint)
{
    for (auto& [key, back, cover] : _backgroundItems) {
        // Both pieces are asked before the results are combined, so each updates itself. The view
        // of the tile goes only when both are hidden, and comes back as soon as one is not.
        bool isBackHidden = back->HideIfPackaged(packagedPoint), isCoverHidden = cover->HideIfPackaged(packagedPoint);
        if (auto cell = _cells->TryGetValue(key.Coord))
            cell->GetNode().SetActive(!isBackHidden || !isCoverHidden);
    }
}

float BoxObject::GetBoxHeight() const
{
    // An empty range has no minimum or maximum to take.
    if (_backgroundItems.empty())
        return 0;
    auto [low, high] = std::ranges::minmax(_backgroundItems, {}, [](auto& item) { return item.Data.Coord.Y; });
    auto height = [this](auto& item) { return _boardSettings->GetCellPosition(Coord{0, item.Data.Coord.Y}).y; };
    // Measured between cell positions, not outer edges: rows 1 to 3 standing 1.2 apart give 2.4.
    return height(high) - height(low);
}

void BoxObject::StandUp(float delay, float seconds)
{
    constexpr float turningPart = 0.6f; // of the way
    constexpr float depth = 4;          // how far its upper end sinks below the place that the box flies to
    // A single cell has no long side, and a box that spans several rows stands already.
    if (_backgroundItems.size() < 2 || GetBoxHeight() > 0)
        return;
    float length = _boardSettings->OffsetX() * static_cast<float>(_backgroundItems.size());
    auto& body = *_cellsContainer->Parent();
    Tweens::RotateTo(body, 90, seconds * turningPart).Ease(Ease::SineInOut).Delay(delay).Target(body);
    // The body is moved by its middle, so half the length is added to the depth. Three cells 1.2
    // wide make 3.6, the middle goes to -1.8 - 4 = -5.8, and the upper end comes to rest at -4.
    // The turn shares the delay but is over after 60% of the time.
    Tweens::MoveLocalTo(body, {0, -length / 2 - depth}, seconds).Ease(Ease::QuadIn).Delay(delay).Target(body);
}

// ---- A tutorial's mask

void BoxObject::ApplyMask(int order)
{
    // A box already raised stays as it is, so masks do not pile up.
    if (_maskOrder <= 0)
        RaiseOrder(order);
}

// Lowers by exactly what was added, which also makes a second call harmless: it raises by 0.
void BoxObject::ClearMask() { RaiseOrder(-_maskOrder); }

void BoxObject::RaiseOrder(int order)
{
    // What a group holds keeps its order within the group.
    auto raise = [order](this auto& self, Node& node) -> void {
        if (auto group = node.Get<SortingGroup>()) {
            group->SortingOrder += order;
            return;
        }
        if (auto picture = node.Get<SpriteRenderer>())
            picture->SortingOrder += order;
        for (auto& child : node.Children())
            self(*child);
    };
    raise(*_backgroundRoot);
    // Keeps the running sum that ClearMask takes back; pictures added under a mask without being
    // raised would end too low.
    _maskOrder += order;
}

} // namespace Corvanne::Pimbrel
