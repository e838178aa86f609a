#pragma once

#include "Core/Offers/BattlePass/BattlePassScrollItem.hpp"

namespace Corvanne::Core {

class AudioService;

// The stages of a pass from top to bottom, below a row with a premium button. It shows what the player has seen so far,
// not what is true: the progress animation leads from one to the other.
class BattlePassScrollView final : public Component, public IListSource {
public:
    struct Click {
        bool IsPaid;
        int Level; // the stage's index
    };

    void Initialize(bool isCurrentlyPremiumActive, const BattlePassInfo& pass);
    void SetPurchasedState() { _isCurrentlyPremiumActive = true; }
    // Draws all rows anew.
    void Refresh() { _scroller->Reload(); }
    // Null while the stage is out of sight.
    BattlePassScrollItem* GetItem(int stageIndex) const;
    // The stage is then the second row in sight.
    Task<> ScrollTo(int stageIndex, float seconds, std::stop_token token = {});

    const Subject<const Click&>& ItemClicked() const { return _itemClicked; }
    const Subject<const Click&>& InfoClicked() const { return _infoClicked; }
    const Subject<Vector2>& ScrollChanged() const { return _scrollChanged; } // how fast it moves

    int GetNumberOfCells() const override;
    float GetCellViewSize(int index) const override;
    IRecycledCellView* GetCellView(RecyclingList& list, int index) override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

private:
    BattlePassProductItemState FreeState(int stageIndex) const;
    BattlePassProductItemState PaidState(int stageIndex) const;
    void Tell(Subject<const Click&>& click, bool isPaid, int stageIndex);

    Handle<RecyclingList> _scroller;
    RowTemplate _scrollInfoItemTemplate, _scrollItemTemplate;
    Handle<Button> _fakePurchaseButton;
    const BattlePassInfo* _pass = nullptr;
    bool _isCurrentlyPremiumActive = false;
    Subject<const Click&> _itemClicked, _infoClicked;
    Subject<Vector2> _scrollChanged;
    Need<AudioService> _audioService{this};
};

} // namespace Corvanne::Core
