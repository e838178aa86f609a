#pragma once

#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/Monetization/Quellon/Panels/Store/StoreItem.hpp"
#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Core {

class CommonConfig;
class RecycledContainerManager;

// The store: a list of all that a campaign has, one row for each product. What a row looks like, and how many things it
// has room for, is a template; the campaign may choose one by a "tag".
class StorePanel final : public CreativePanel, private IListSource {
public:
    StorePanel();
    ~StorePanel() override;

    void SetNoInternetState() override;
    void SetErrorState() override;
    void SetDelayedState() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;
    void ArgumentsUpdated() override;

private:
    struct Offer {
        Orbisk::ProductPtr Product;
        const RowTemplate* Row;
        std::vector<StoreBonusData> Bonuses;
    };
    void PrepareItemsForScroller();
    Task<> TellOfDelay();

    int GetNumberOfCells() const override { return static_cast<int>(_productsToShow.size()); }
    float GetCellViewSize(int index) const override { return _productsToShow[index].Row->Height(); }
    IRecycledCellView* GetCellView(RecyclingList& list, int index) override;

    std::vector<RowTemplate> _storeItems;
    Handle<RecyclingList> _scroller;
    StoreAnimationModel _showingData;
    Handle<Toggle> _closeAfterPurchaseToggle;
    Handle<CanvasGroup> _viewPortCanvasGroup; // fades in
    Handle<Label> _title;
    std::string _titleKey = "shop.title";

    std::vector<Offer> _productsToShow;
    int _rowsShown = 0; // since the store began to open
    Orbisk::ProductPtr _chosen;
    Need<CommonConfig> _commonConfig{this};
    Need<ILocalizer> _localizer{this};
    Need<RecycledContainerManager*> _containerManager{this};
};

} // namespace Corvanne::Core
