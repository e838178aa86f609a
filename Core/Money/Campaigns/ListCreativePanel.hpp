#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Panels/RecycledContainers/RecycledContainerComponent.hpp"
#include "Core/Panels/RecycledContainers/RecyclingList.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Core {

struct ILocalizer;

// The base of panels that show the products of a campaign as a list. What can't be had is told and offered once more.
class ListCreativePanel : public CreativePanel, private IListSource {
public:
    void SetNoInternetState() override;
    void SetErrorState() override;
    static void Describe(MemberTable& table);

protected:
    struct Row {
        Orbisk::ProductPtr Product;
        const RowTemplate* Template;
    };

    void Initialize() override;
    void DeInitialize() override;
    void ArgumentsUpdated() override;

    // Null, with a line in the log, for a product that gets no row.
    virtual const RowTemplate* GetTemplate(const Orbisk::ProductDef& product) = 0;
    virtual IRecycledCellView& FillRow(RecyclingList& list, const Row& row) = 0;
    void Choose(Orbisk::ProductPtr product) override;

    RecycledContainerNames _pool = RecycledContainerNames::Custom; // whose rows it may use
    Handle<RecyclingList> _scroller;
    Need<ILocalizer> _localizer{this};

private:
    void PrepareItemsForScroller();

    int GetNumberOfCells() const override { return static_cast<int>(_rows.size()); }
    float GetCellViewSize(int index) const override { return _rows[index].Template->Height(); }
    IRecycledCellView* GetCellView(RecyclingList& list, int index) override;

    Handle<Label> _title;
    std::string _titleKey;
    Handle<Toggle> _closeAfterPurchaseToggle;
    std::vector<Row> _rows;
    Orbisk::ProductPtr _chosen;
    Need<RecycledContainerManager*> _containerManager{this};
};

} // namespace Corvanne::Core
