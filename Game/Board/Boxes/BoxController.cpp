/*
 * Creates and keeps the views of the boxes, each under the coordinates of its anchor cell, and
 * runs the opening of locked slots. Touches on a box come in through its subjects; a tap goes to
 * SelectBox and on to TryIncreaseBox, which takes a plate, or offers one first, and then tells the
 * rules. IncreaseBox is the other half: it shows a slot that has changed and may offer new plates.
 * One flag lets a single purchase run at a time, and the press and the waiter tell others how it
 * ends.
 */
#include "Game/Board/Boxes/BoxController.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxBackgroundItem.hpp"
#include "Game/Board/Boxes/IPlates.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/IBoardSession.hpp"
#include "Game/Board/ViewAssetsContainer.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoxController);

// Finished from the start, so that a wait before the first tap is answered at once.
BoxController::BoxController() { _increaseBoxWaiter.TrySet(false); }

namespace {

// The anchor of the box that a cell belongs to.
Coord BoxOf(Coord coord, const Gameplay::MergesCell& cell) { return coord + cell.BoxCell; }

} // namespace

void BoxController::Describe(MemberTable& table) { table.Member("Root", &BoxController::_root).Required(); }

// ---- The boxes

void BoxController::Initialize() { _disposables.Clear(); }

void BoxController::Dispose()
{
    // Ended first, so the boxes can't call back while they are taken down.
    _disposables.Clear();
    for (auto& [coord, box] : _boxes)
        if (box) {
            box->Dispose();
            box->GetNode().Destroy();
        }
    _boxes.clear();
    // The target may lie in a box that has just been destroyed.
    _boosterPosition = nullptr;
}

void BoxController::SetRootState(bool state) { _root->SetActive(state); }

void BoxController::UpdateBox(Coord coord, const Gameplay::MergesCell& cell)
{
    // BoxCell is the step from the cell to its anchor: a cell at (3, 2) with the step (-1, 0)
    // belongs to the box at (2, 2). The first cell seen of a box creates its view.
    auto anchor = BoxOf(coord, cell);
    auto box = TryGetBox(anchor);
    (box ? *box : CreateBox(anchor)).AddBox(coord, cell);
}

BoxObject& BoxController::CreateBox(Coord coord)
{
    auto& node = Templates::Spawn(_viewAssets->GetBoxView(_session->CurrentMode()), _root, _container);
    node.Name = fmt::format("box_{}_{}", coord.X, coord.Y);
    auto& box = node.Require<BoxObject>();
    box.Initialize(*_boardSettings, *_plates, *_cellsContainer, DestroyToken(), *_audioService);
    _boxes.emplace_back(coord, box);
    _disposables += box.OnBoosterTargetUpdated().Subscribe([this](Node* target) { UpdateBoosterTarget(target); });
    _disposables += box.OnIncreaseBox().Subscribe([this](const BoxTouch& touch) { Detach(SelectBox(touch)); });
    _disposables += box.OnTargetBox().Subscribe([this](auto& touch) { _onTargetBox(touch.Item, *touch.Pointer); });
    _disposables += box.OnUnTargetBox().Subscribe([this](auto& touch) { _onUnTargetBox(touch.Item, *touch.Pointer); });
    return box;
}

BoxObject* BoxController::TryGetBox(Coord box) const
{
    auto found = std::ranges::find(_boxes, box, [](auto& entry) { return entry.first; });
    return found == _boxes.end() ? nullptr : found->second.Get();
}

BoxObject& BoxController::GetBox(Coord box) const
{
    if (auto found = TryGetBox(box))
        return *found;
    throw std::out_of_range("There is no box at " + ToText(box));
}

// Skips boxes whose handle has become empty. The result holds plain pointers, so don't keep it
// across a wait.
template <class Test>
std::vector<BoxController::Box> BoxController::BoxesThat(Test test) const
{
    std::vector<Box> boxes;
    for (auto& [coord, box] : _boxes)
        if (box && test(*box))
            boxes.emplace_back(coord, box.Get());
    return boxes;
}

std::vector<BoxController::Box> BoxController::GetUncompletedBoxes() const
{
    return BoxesThat([](auto& box) { return !box.IsCompleted(); });
}

std::vector<BoxController::Box> BoxController::GetCompletedBoxes() const
{
    return BoxesThat([](auto& box) { return box.IsCompleted(); });
}

std::vector<BoxController::Box> BoxController::GetAdditionalBoxes() const
{
    return BoxesThat([](auto& box) { return box.IsAdditionalBox(); });
}

std::optional<BoxController::Box> BoxController::TryGetAdditionalBox(int minValue) const
{
    // The boxes are tried in the order in which they were created, and the first with enough slots
    // is taken.
    for (auto& box : GetAdditionalBoxes())
        if (box.second->AdditionalBoxCount() >= minValue)
            return box;
    return {};
}

bool BoxController::IsBoxVisible(const CellObject* cell) const
{
    auto coord = cell ? _cellsContainer->TryGetCoord(*cell) : std::nullopt;
    if (!coord)
        return false;
    if (cell->Info().CellType != Gameplay::CellType::AdditionalBox)
        return true;
    auto anchor = BoxOf(*coord, cell->Info());
    // A locked anchor means that the whole box is still locked, and such a box is seen as a whole.
    auto first = _cellsContainer->TryGetValue(anchor);
    if (first && first->Info().CellType == Gameplay::CellType::AdditionalBox)
        return true;
    auto item = GetBox(anchor).TryGetBackground(*coord);
    // In a box that is partly open, a locked slot counts as seen only if it carries the add button
    // or has been purchased.
    return (item && item->Back->GetPartType() == BackgroundPartType::Button) || cell->Info().IsPurchased;
}

void BoxController::PrepareToComplete(Coord box) { GetBox(box).PrepareToComplete = true; }
void BoxController::CompleteBox(Coord box, bool isForce) { Detach(GetBox(box).CompleteBox(isForce)); }

// ---- Locked slots

Task<> BoxController::SelectBox(BoxTouch touch)
{
    // A handle, because the box may go while the purchase waits.
    Handle<BoxObject> box = touch.Box;
    CompletionSource<bool> waiter;
    // A tap during another purchase is refused at once; whoever asks later still means that purchase.
    auto earlier = std::exchange(_increaseBoxWaiter, waiter);
    // Comes after the exchange, so a listener that calls WaitIncreaseBox from here waits for this
    // very tap.
    _onSelectBox(touch.Item, *touch.Pointer);
    bool isOpened = false;
    try {
        isOpened = co_await TryIncreaseBox(box, touch.Item, touch.IsPart);
    } catch (...) {
        // Logged and not passed on, so that the waiter below still gets its answer, false, and
        // nobody waits for ever.
        Log::Exception(std::current_exception(), "The extra slot at " + ToText(touch.Item) + " could not be opened");
    }
    // Puts back the purchase that this tap interrupted; one that has ended meanwhile is not
    // brought back.
    if (!earlier.IsFinished())
        _increaseBoxWaiter = earlier;
    waiter.TrySet(isOpened);
}

Task<bool> BoxController::WaitIncreaseBox() const
{
    // Between taps the answer is false, whatever the last tap brought.
    return _increaseBoxWaiter.IsFinished() ? FinishedTask(false) : _increaseBoxWaiter.GetTask();
}

bool BoxController::AllowsTap(const CellObject& cell, const PointerEvent& press) const
{
    auto coord = _cellsContainer->TryGetCoord(cell);
    auto box = coord ? TryGetBox(BoxOf(*coord, cell.Info())) : nullptr;
    // A cell that is off the board or has no box is not held back by this test.
    return !box || box->AllowsTap(press);
}

void BoxController::TryIncreaseBox(Coord coord)
{
    auto cell = _cellsContainer->TryGetValue(coord);
    if (cell && cell->Info().CellType == Gameplay::CellType::AdditionalBox)
        Detach(TryIncreaseBox(*cell));
}

Task<bool> BoxController::TryIncreaseBox(CellObject& cell)
{
    auto coord = _cellsContainer->TryGetCoord(cell);
    if (!coord)
        return FinishedTask(false);
    return TryIncreaseBox(Handle<BoxObject>(GetBox(BoxOf(*coord, cell.Info()))), *coord, true);
}

bool BoxController::CanIncrease(Coord item) const
{
    return !_game->IsCompleted() && (*_game->State())[item].CellType == Gameplay::CellType::AdditionalBox;
}

Task<bool> BoxController::TryIncreaseBox(Handle<BoxObject> box, Coord item, bool isPart)
{
    // A box that takes only owned plates is refused here, before the press begins, so it never
    // leads to an offer.
    if (_isBuying || !CanIncrease(item) || (box->TakesOnlyOwnPlates && _plates->Count() < 1))
        co_return false;
    _isBuying = true;
    // Clears the flag on every way out, the early returns and exceptions included.
    Subscription end([this] { _isBuying = false; });

    _press.Begin(BaseCurrencyType::AdditionalBox, DestroyToken());
    if (_plates->Count() < 1) {
        UpdateBoosterTarget(&TargetOf(*box, isPart));
        if (!co_await RunBoosterBuyFlow() || !co_await _plates->WaitForRewards(DestroyToken()))
            co_return false;
        // Meanwhile the board may have changed, and an accepted offer need not have brought a plate.
        if (_plates->Count() < 1 || !box || !CanIncrease(item))
            co_return false;
    }
    // The wait is handed out before the press finishes; the other way round it would find nothing
    // pending. After a purchase the press has already ended with BuySuccess, and Finish changes
    // nothing.
    _onBoosterUsed(_press.WaitForEnd());
    _press.Finish(BoosterClickResult::Used);
    _plates->Use();
    _game->IncreaseBox(item, false);
    co_return true;
}

Task<bool> BoxController::RunBoosterBuyFlow()
{
    bool isBought = co_await _plates->OfferWhenTapped(DestroyToken());
    // A wait cut short by the end of this component is not a refusal, so the press gets no
    // BuyFail.
    if (DestroyToken().stop_requested())
        co_return false;
    _press.Finish(isBought ? BoosterClickResult::BuySuccess : BoosterClickResult::BuyFail);
    co_return isBought;
}

Task<> BoxController::IncreaseBox(Gameplay::CellInfo info, bool isRevive)
{
    auto anchor = BoxOf(info.Coord, info.Cell);
    // ChangeBox takes time, so the box is held by handle and tested again afterwards.
    Handle<BoxObject> box = TryGetBox(anchor);
    if (!box)
        throw std::runtime_error("Can't Increase box! Box " + ToText(anchor) + " not found!");
    co_await box->ChangeBox(info.Coord, info.Cell);
    // New plates are offered only when none is left, and not after a revive.
    if (isRevive || _plates->Count() > 0 || !box)
        co_return;
    UpdateBoosterTarget(&TargetOf(*box, true));
    co_await _plates->OfferWhenEmpty(DestroyToken());
    co_await _plates->WaitForRewards(DestroyToken());
}

Node& BoxController::TargetOf(BoxObject& box, bool isPart) const
{
    // Falls back to the middle of the box when it is no additional box or has no target of its
    // own.
    auto target = isPart && box.IsAdditionalBox() ? box.BoosterTarget() : nullptr;
    return target ? *target : box.GetNode();
}

void BoxController::LateUpdate()
{
    // Converted anew on each update, so the target in the interface keeps up when the camera or
    // the box moves.
    if (auto target = _boosterPosition ? _session->FlexBoxTarget() : nullptr)
        target->SetWorldPosition(_cameraController->ConvertToUIPosition(_boosterPosition->WorldPosition()));
}

} // namespace Corvanne::Pimbrel
