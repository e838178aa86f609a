#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Scene/Node.hpp"
#include "Game/Board/Boxes/BoxTypes.hpp"
#include "Game/Board/IMaskable.hpp"

#include <utility>
#include <vector>

namespace Corvanne {
class Animator;
class CanvasGroup;
class SortingGroup;
struct PointerEvent;
} // namespace Corvanne

namespace Corvanne::Gameplay {
struct MergesCell;
}

namespace Corvanne::Core {
class AudioService;
}

namespace Corvanne::Pimbrel {

class BoardSettings;
class BoxBackgroundItem;
class BoxButton;
class BoxFxController;
class BoxObject;
class BoxSeparatorsController;
class CellsContainer;
struct IPlates;

// A touch on a locked extra slot of a box.
struct BoxTouch {
    BoxObject* Box;
    Coord Item;
    bool IsPart; // it met the slot itself, not the add button of the whole box
    PointerEvent* Pointer;
};

// What a box hands to its pieces.
struct IBoxObject {
    virtual ~IBoxObject() = default;
    virtual IPlates& Plates() const = 0;
    virtual Pimbrel::BoardSettings& BoardSettings() const = 0;
    virtual std::stop_token CancellationToken() const = 0;
};

// One box of the board: its frame, drawn cell by cell behind and before the tiles, and what happens to it. The views of
// its tiles and obstacles stand under its containers and fade with it.
class BoxObject final : public Component, public IBoxObject, public IMaskable {
public:
    struct BackgroundItem {
        BoxBackgroundData Data;
        Handle<BoxBackgroundItem> Back, Cover;
    };

    void Initialize(Pimbrel::BoardSettings& boardSettings, IPlates& plates, CellsContainer& cells,
                    std::stop_token cancellationToken, Core::AudioService& audioService);
    void Dispose();

    // Adds a cell and draws the box anew.
    void AddBox(Coord coord, const Gameplay::MergesCell& cell);
    // The rules have changed a cell, such as a locked slot that was opened.
    Task<> ChangeBox(Coord coord, Gameplay::MergesCell cell);
    // Closes the box; forced for one that is complete from the start.
    Task<> CompleteBox(bool isForce);
    Task<> HideBox(bool isForce);
    // Drops in, a moment after those with a lower number.
    void Appear(int order);
    // Refuses a move; a box about to complete does not care.
    void ShowWrongAnim();

    bool IsCompleted() const { return _isCompleted; }
    bool PrepareToComplete = false;                  // its completion is on the way
    bool TakesOnlyOwnPlates = false;                 // one more slot can't help: none is sold, but two may do
    bool AllowsTap(const PointerEvent& press) const; // false if it came too early to mean the add button of the box
    int AdditionalBoxCount() const;                  // how many locked slots it has
    bool IsAdditionalBox() const { return AdditionalBoxCount() > 0; }
    const std::vector<BackgroundItem>& BackgroundItems() const { return _backgroundItems; }
    const BackgroundItem* TryGetBackground(Coord coord) const;
    Node& CellsRoot() const { return *_cellsContainer; } // parent of the views of its tiles
    Node& FeatsRoot() const { return *_featContainer; }  // parent of the views of its obstacles
    // Puts a view that stands in the box over its cell. Placed by world coordinates, it would come to rest beside it
    // whenever the box happens to shake.
    void PlaceItem(Node& item, Coord coord) const;
    Vector3 BoxPosition() const { return _boxPosition; }   // its centre
    Node* BoosterTarget() const { return _boosterTarget; } // where a plate for it flies to

    // Puts the views of its tiles into the order of their depth.
    void SortCells();
    // While it sinks into a package: hides what lies below this point.
    void HidePackagedParts(Vector3 packagedPoint);
    // From its lowest row to its highest; 0 for a single one.
    float GetBoxHeight() const;
    // A box that lies on its side is broader than its package: on the way there it stands up and goes in end first.
    void StandUp(float delay, float seconds);

    // The finger tapped, came to or left a locked slot.
    Subject<const BoxTouch&>& OnIncreaseBox() { return _onIncreaseBox; }
    Subject<const BoxTouch&>& OnTargetBox() { return _onTargetBox; }
    Subject<const BoxTouch&>& OnUnTargetBox() { return _onUnTargetBox; }
    Subject<Node*>& OnBoosterTargetUpdated() { return _onBoosterTargetUpdated; }

    // Called by the clips.
    void PlayCompleteSound();
    void PlayHaptic();

    IPlates& Plates() const override { return *_plates; }
    Pimbrel::BoardSettings& BoardSettings() const override { return *_boardSettings; }
    std::stop_token CancellationToken() const override { return _cancellationToken; }
    int MaskOrder() const override { return _maskOrder; }
    void ApplyMask(int order) override;
    void ClearMask() override;

    static void Describe(MemberTable& table);

private:
    BoxBackgroundItem& AddBackground(const std::string& prototype, Node& parent);
    std::vector<BoxBackgroundData> Keys() const;
    // Moves the box to the middle of its cells, and each piece to its own cell.
    void PlacePieces(const std::vector<BoxBackgroundData>& keys);
    void TryShowAddButton(const std::vector<BoxBackgroundData>& keys);
    void ListenToButton();
    void SetBoosterTarget(Node* target);
    void RaiseOrder(int order);

    Handle<Animator> _animator;
    Handle<Node> _backgroundRoot;            // what a mask raises
    std::string _backgroundBase, _coverBase; // templates of the pieces behind and before the tiles
    Handle<Node> _backgroundContainer, _coverContainer, _cellsContainer, _featContainer;
    Handle<BoxFxController> _fxController;
    Handle<BoxSeparatorsController> _separatorsController;
    Handle<BoxButton> _addButton;
    Handle<CanvasGroup> _visibility;    // clips fade the box by it
    Handle<SortingGroup> _sortingGroup; // holds the box together once it is complete

    Pimbrel::BoardSettings* _boardSettings = nullptr;
    IPlates* _plates = nullptr;
    CellsContainer* _cells = nullptr;
    Core::AudioService* _audioService = nullptr;
    std::stop_token _cancellationToken;

    std::vector<BackgroundItem> _backgroundItems;
    Subject<const BoxTouch&> _onIncreaseBox, _onTargetBox, _onUnTargetBox;
    Subject<Node*> _onBoosterTargetUpdated;
    Disposables _boxSubscribers, _buttonSubscribers;
    Vector3 _boxPosition;
    Handle<Node> _boosterTarget;
    bool _isCompleted = false;
    int _maskOrder = 0;
};

} // namespace Corvanne::Pimbrel
