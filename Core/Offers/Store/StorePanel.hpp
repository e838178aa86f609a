#pragma once

#include "Core/Money/Campaigns/ListCreativePanel.hpp"
#include "Core/Offers/Store/StoreItem.hpp"

namespace Corvanne::Core {

class CommonConfig;

// The store. What a row looks like, and how many things it has room for, is a template; a product may choose one by its
// "tag".
class StorePanel final : public ListCreativePanel {
public:
    StorePanel();
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    const RowTemplate* GetTemplate(const Orbisk::ProductDef& product) override;
    IRecycledCellView& FillRow(RecyclingList& list, const Row& row) override;

private:
    std::vector<RowTemplate> _storeItems;
    StoreAnimationModel _showingData;
    Handle<CanvasGroup> _viewPortCanvasGroup; // fades in
    int _rowsShown = 0;                       // since the store began to open
    std::map<const Orbisk::ProductDef*, std::vector<StoreBonusData>> _bonuses;
    Need<CommonConfig> _commonConfig{this};
};

} // namespace Corvanne::Core
