/*
 * Chooses a template for each product of the store and fills the rows made from it. GetTemplate
 * works out a product's bonuses and keeps them in a map, from which FillRow later reads them, so
 * it has to run first for every product shown.
 */
#include "Core/Offers/Store/StorePanel.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Offers/Store/StoreFactory.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(StorePanel);

StorePanel::StorePanel() { _pool = RecycledContainerNames::Store; }

void StorePanel::Describe(MemberTable& table)
{
    ListCreativePanel::Describe(table);
    table.Member("StoreItems", &StorePanel::_storeItems);
    table.Member("ShowingData", &StorePanel::_showingData);
    table.Member("ViewPortCanvasGroup", &StorePanel::_viewPortCanvasGroup);
}

void StorePanel::Initialize()
{
    _rowsShown = 0;
    _bonuses.clear();
    ListCreativePanel::Initialize();
    if (_viewPortCanvasGroup) {
        _viewPortCanvasGroup->Alpha = 0;
        _disposers.Add([fade = Tweens::Fade(*_viewPortCanvasGroup, 1, 0.5f)] { fade.Kill(); });
    }
}

const RowTemplate* StorePanel::GetTemplate(const Orbisk::ProductDef& product)
{
    StoreFactory factory(_storeItems, *_commonConfig, *_localizer);
    auto row = factory.GetAsset(product);
    // Bonuses are asked for only if there is a template; if either is lacking, the answer is null.
    return row && !(_bonuses[&product] = factory.GetProductBonuses(product)).empty() ? row : nullptr;
}

IRecycledCellView& StorePanel::FillRow(RecyclingList& list, const Row& row)
{
    auto& item = list.GetRow<StoreItem>(*row.Template);
    // at throws std::out_of_range for a product that GetTemplate hasn't seen since Initialize.
    item.Initialize(row.Product, _bonuses.at(row.Product.get()),
                    [this](Orbisk::ProductPtr product) { Choose(std::move(product)); });
    // Only rows filled while the panel opens get a number, 0, 1, 2 and so on, for their
    // appearance.
    if (State() == PanelState::Showing)
        item.Show(_rowsShown++, _showingData);
    return item;
}

} // namespace Corvanne::Core
