#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Rules/Cells/MergesCell.hpp"
#include "Rules/Cells/SkinType.hpp"

namespace Corvanne {
class Animator;
class SortingGroup;
} // namespace Corvanne

namespace Corvanne::Pimbrel {
using Gameplay::MergesCell;
using Gameplay::SkinType;

class BoardSettings;
class MergesConfig;
class ViewPool;

// What stands on a cell of the board and shows what happens to it: the base of tiles, slots and ovens (CellObject) and
// of the obstacles on them (FeatObject). Items come from pools, so an item that was taken away may already be another
// one: keep a Handle, and test it after every wait.
class BoardItem : public Component {
public:
    // How far a lifted item is drawn above resting ones. Boxes draw their back at order 0 and their front at 4; tiles
    // lie at 1, obstacles at 2.
    static constexpr int SelectedAdditionalOrder = 8;

    // Shows a cell from scratch; everything is up when the call returns.
    virtual void Initialize(const MergesCell& info, SkinType skin);
    // Back to the pool: the item's waits end, and every handle to it becomes empty.
    void Return();
    bool IsInitialized() const { return _isInitialized; }
    const MergesCell& Info() const { return _info; }
    Node& Root() const { return *_root; } // what can be seen of it

    // The rules have changed the cell in place. Ends when the change has been shown.
    virtual Task<> UpdateCell(MergesCell info);
    // Ends when the item may be taken away.
    virtual Task<> ShowDestroyEffect() { return FinishedTask(); }
    virtual void ShowIdleEffect() {}

    // ---- Moves. An item is raised once, however many effects ask for it.
    virtual void ShowSelectingEffect() { IncSortingOrder(); } // picked up
    virtual void ShowSelectedEffect() { IncSortingOrder(); }  // in the air already
    virtual void ReleaseSelectedEffect() { DecSortingOrder(); }
    virtual void ShowMovingEffect() { IncSortingOrder(); }
    virtual void ShowDragEffect() { IncSortingOrder(); }
    virtual void HideDragEffect() {}
    // The same with the mark of the shift booster.
    virtual void ShowShiftingEffect() {}
    virtual void ShowShiftedEffect() {}
    virtual void ReleaseShiftedEffect() {}
    void IncSortingOrder() { Raise(true); }
    void DecSortingOrder() { Raise(false); }

    // For whoever listens to the item while it is on the board: ends with Return.
    Disposables& UntilReturned() { return _untilReturned; }

    void Destroyed() override { _untilReturned.Dispose(); }
    static void Describe(MemberTable& table);

protected:
    // The item leaves the board.
    virtual void Dispose() {}
    // Cancelled when the item leaves the board or the board ends.
    std::stop_token Token() { return _untilReturned.Token(); }
    static void PlayAtOnce(Animator& animator, const std::string& state);
    // At once from "complete", which ends every state that plays once, else smoothly.
    static void PlayState(Animator& animator, const std::string& state);
    // Waits for "complete". An animator that never gets there is reported, and then counts as complete.
    Task<> WaitComplete(Handle<Animator> animator);
    void AddOrder(int order);

    MergesCell _info;
    Handle<Node> _root;
    Need<BoardSettings> _boardSettings{this};
    Need<MergesConfig> _mergesConfig{this};

private:
    friend class ViewPool;
    void Raise(bool raised);

    Handle<SortingGroup> _order; // none for what shows nothing
    ViewPool* _pool = nullptr;
    Disposables _untilReturned;
    bool _isInitialized = false;
    bool _isRaised = false;
};

} // namespace Corvanne::Pimbrel
