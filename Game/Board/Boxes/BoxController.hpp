#pragma once

#include "Game/Board/BoosterPress.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"

#include <optional>
#include <utility>
#include <vector>

namespace Corvanne::Gameplay {
class MergesGame;
struct CellInfo;
} // namespace Corvanne::Gameplay

namespace Corvanne::Core {
class AudioService;
}

namespace Corvanne::Pimbrel {

class BoardSettings;
class CameraController;
class CellObject;
class CellsContainer;
class ViewAssetsContainer;
struct IBoardSession;
struct IPlates;

// Owns the boxes of the board on the screen, each under the coordinate of its anchor cell, and opens locked extra slots
// for plates. Its own node is the root of all boxes.
class BoxController final : public Component {
public:
    BoxController();

    using Box = std::pair<Coord, BoxObject*>;

    // A press on a plate begins; a press that is still pending is not raised again.
    const Subject<BaseCurrencyType, const WaitBoosterClick&>& OnBoosterClick() const { return _press.OnBegin(); }
    const Subject<const WaitBoosterClick&>& OnBoosterUsed() const { return _onBoosterUsed; }
    // The finger came to, left or tapped the add button of a locked slot.
    const Subject<Coord, PointerEvent&>& OnTargetBox() const { return _onTargetBox; }
    const Subject<Coord, PointerEvent&>& OnUnTargetBox() const { return _onUnTargetBox; }
    const Subject<Coord, PointerEvent&>& OnSelectBox() const { return _onSelectBox; }

    // ---- One board: Initialize, UpdateBox for every cell, …, Dispose
    void Initialize();
    void Dispose();
    // Shows or hides everything that lies in boxes.
    void SetRootState(bool state);
    // Adds a cell to its box, which is made if need be.
    void UpdateBox(Coord coord, const Gameplay::MergesCell& cell);

    BoxObject* TryGetBox(Coord box) const; // none if there is no such box
    // In the order in which the boxes came.
    std::vector<Box> GetUncompletedBoxes() const;
    std::vector<Box> GetCompletedBoxes() const;
    std::vector<Box> GetAdditionalBoxes() const; // those with locked slots
    // The first box with at least so many locked slots.
    std::optional<Box> TryGetAdditionalBox(int minValue) const;
    // Whether a cell may be touched: of the locked slots only those that can be bought now.
    bool IsBoxVisible(const CellObject* cell) const;

    void PrepareToComplete(Coord box);
    void CompleteBox(Coord box, bool isForce);

    // ---- Locked slots
    // A box that is locked altogether opens wherever it is tapped, but no sooner than its add button would answer.
    bool AllowsTap(const CellObject& cell, const PointerEvent& press) const;
    // Does what a tap on the slot would do; nothing for any other cell.
    void TryIncreaseBox(Coord coord);
    // Answers whether the slot was opened.
    Task<bool> TryIncreaseBox(CellObject& cell);
    // Shows a slot that the rules have opened, then the offer that follows the last plate.
    Task<> IncreaseBox(Gameplay::CellInfo info, bool isRevive);
    // The end of the purchase that the latest tap started; false at once when there is none.
    Task<bool> WaitIncreaseBox() const;

    void LateUpdate() override;
    static void Describe(MemberTable& table);

private:
    Subject<const WaitBoosterClick&> _onBoosterUsed;
    Subject<Coord, PointerEvent&> _onTargetBox, _onUnTargetBox, _onSelectBox;

    BoxObject& CreateBox(Coord coord);
    BoxObject& GetBox(Coord box) const; // throws if there is none
    template <class Test>
    std::vector<Box> BoxesThat(Test test) const;

    Task<> SelectBox(BoxTouch touch);
    // Takes a plate, offering one to a player who has none, and asks the rules to open the slot. One purchase at a
    // time.
    Task<bool> TryIncreaseBox(Handle<BoxObject> box, Coord item, bool isPart);
    bool CanIncrease(Coord item) const;
    Task<bool> RunBoosterBuyFlow();
    void UpdateBoosterTarget(Node* target) { _boosterPosition = target; }
    Node& TargetOf(BoxObject& box, bool isPart) const;

    Handle<Node> _root;
    Need<Gameplay::MergesGame> _game{this};
    Need<BoardSettings> _boardSettings{this};
    Need<IPlates> _plates{this};
    Need<IBoardSession> _session{this};
    Need<CameraController> _cameraController{this};
    Need<CellsContainer> _cellsContainer{this};
    Need<Core::AudioService> _audioService{this};
    Need<ViewAssetsContainer> _viewAssets{this};
    Need<Container> _container{this};

    std::vector<std::pair<Coord, Handle<BoxObject>>> _boxes;
    Disposables _disposables;
    BoosterPress _press;
    CompletionSource<bool> _increaseBoxWaiter; // of the purchase that a tap has started
    bool _isBuying = false;
    Handle<Node> _boosterPosition; // where bought plates are to fly
};

} // namespace Corvanne::Pimbrel
