/*
 * Turns the products of a campaign into rows of a recycled list and keeps both in step as the
 * panel opens, changes and closes. Initialize and ArgumentsUpdated rebuild the rows through
 * GetTemplate, and the list then pulls its cells from them by index. The product chosen last is
 * kept, so that a failed attempt can offer it again.
 */
#include "Core/Money/Campaigns/ListCreativePanel.hpp"

#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Core {

void ListCreativePanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("Scroller", &ListCreativePanel::_scroller).Required();
    table.Member("Title", &ListCreativePanel::_title).Required();
    table.Member("TitleKey", &ListCreativePanel::_titleKey);
    table.Member("CloseAfterPurchase", &ListCreativePanel::CloseAfterPurchase);
    table.Member("CloseAfterPurchaseToggle", &ListCreativePanel::_closeAfterPurchaseToggle);
}

void ListCreativePanel::Initialize()
{
    CreativePanel::Initialize();
    _title->Text = _localizer->Translate(_titleKey);
    PrepareItemsForScroller();
    _scroller->SetSource(this, _containerManager ? _containerManager->Get(Utilities::EnumName(_pool)) : nullptr);
    if (_closeAfterPurchaseToggle) {
        // Set before subscribing, so that the starting value isn't reported back as a change.
        _closeAfterPurchaseToggle->IsOn = CloseAfterPurchase;
        _disposers += _closeAfterPurchaseToggle->IsOn.SubscribeChanges([this](bool on) { CloseAfterPurchase = on; });
    }
}

void ListCreativePanel::DeInitialize()
{
    if (_scroller) // else the panel is being destroyed
        _scroller->SetSource(nullptr);
    // The list has let go of its source by now, so it can't ask for a row that is gone.
    _rows.clear();
    _chosen.reset();
    CreativePanel::DeInitialize();
}

void ListCreativePanel::ArgumentsUpdated()
{
    CreativePanel::ArgumentsUpdated();
    if (!IsShownOrShowing(State()))
        return;
    PrepareItemsForScroller();
    _scroller->Reload();
}

void ListCreativePanel::PrepareItemsForScroller()
{
    _rows.clear();
    // Products without a template are skipped, so a row's index needn't be the product's: of A, B
    // and C with none for B, row 1 is C.
    for (auto& product : Products())
        if (auto rowTemplate = GetTemplate(*product))
            _rows.push_back({product, rowTemplate});
}

IRecycledCellView* ListCreativePanel::GetCellView(RecyclingList& list, int index)
{
    auto& view = FillRow(list, _rows[index]);
    view.CellNode().Name = _rows[index].Product->Id; // for messages and written walks
    return &view;
}

void ListCreativePanel::Choose(Orbisk::ProductPtr product)
{
    // Copied before the move below empties the argument.
    _chosen = product;
    CreativePanel::Choose(std::move(product));
}

// ---- What became of a purchase

void ListCreativePanel::SetNoInternetState()
{
    CreativePanel::SetNoInternetState();
    Detach(OfferRetry(ErrorType::NoInternet, _chosen));
}

// A video that can't be played has said so itself.
void ListCreativePanel::SetErrorState()
{
    CreativePanel::SetErrorState();
    if (!dynamic_cast<const Orbisk::RewardProduct*>(_chosen.get()))
        Detach(OfferRetry(ErrorType::Failed, _chosen));
}

} // namespace Corvanne::Core
