/*
 * Turns a campaign's products into the rows of a recycling list and reports the row that the
 * player buys from. The rows are prepared first, as the list asks for their number, their heights
 * and their views by index into that same collection. A click is remembered in _chosen, so that a
 * later failure or a missing connection can offer a retry for the right product.
 */
#include "Core/Monetization/Quellon/Panels/Store/StorePanel.hpp"

#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Localization/ILocalizer.hpp"
#include "Core/Monetization/Quellon/Panels/Store/StoreFactory.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Core/UI/RecycledContainers/RecycledContainerComponent.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(StorePanel);

StorePanel::StorePanel() = default;
StorePanel::~StorePanel() = default;

void StorePanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("StoreItems", &StorePanel::_storeItems);
    table.Member("Scroller", &StorePanel::_scroller).Required();
    table.Member("ShowingData", &StorePanel::_showingData);
    table.Member("CloseAfterPurchase", &StorePanel::CloseAfterPurchase);
    table.Member("CloseAfterPurchaseToggle", &StorePanel::_closeAfterPurchaseToggle);
    table.Member("ViewPortCanvasGroup", &StorePanel::_viewPortCanvasGroup);
    table.Member("Title", &StorePanel::_title).Required();
    table.Member("TitleKey", &StorePanel::_titleKey);
}

void StorePanel::Initialize()
{
    CreativePanel::Initialize();
    _title->Text = _localizer->Translate(_titleKey);
    PrepareItemsForScroller();
    _rowsShown = 0;
    auto pool = Utilities::EnumName(RecycledContainerNames::Store);
    // Without a container manager the list gets a null container. The source is set after the rows
    // are prepared, because the list reads them through it.
    _scroller->SetSource(this, _containerManager ? _containerManager->Get(pool) : nullptr);
    if (_viewPortCanvasGroup) {
        _viewPortCanvasGroup->Alpha = 0;
        // The fade is killed with the other disposers, so it can't outlive what it fades.
        _disposers.Add([fade = Tweens::Fade(*_viewPortCanvasGroup, 1, 0.5f)] { fade.Kill(); });
    }
    if (_closeAfterPurchaseToggle) {
        // The toggle first takes the present setting; after that the player's changes are written
        // back to it.
        _closeAfterPurchaseToggle->IsOn = CloseAfterPurchase;
        _disposers += _closeAfterPurchaseToggle->IsOn.SubscribeChanges([this](bool on) { CloseAfterPurchase = on; });
    }
}

void StorePanel::DeInitialize()
{
    if (_scroller) // else the panel is being destroyed
        _scroller->SetSource(nullptr);
    // The list has let go of its source by now, so it no longer asks for rows by an index that is
    // gone.
    _productsToShow.clear();
    _chosen.reset();
    CreativePanel::DeInitialize();
}

void StorePanel::ArgumentsUpdated()
{
    CreativePanel::ArgumentsUpdated();
    // A hidden panel skips the rebuild, since Initialize prepares the rows anyway.
    if (!IsShownOrShowing(State()))
        return;
    PrepareItemsForScroller();
    _scroller->Reload();
}

// ---- Rows

void StorePanel::PrepareItemsForScroller()
{
    StoreFactory factory(_storeItems, *_commonConfig, *_localizer);
    _productsToShow.clear();
    // A product gets a row if a template is found for it and it has at least one bonus to show;
    // otherwise it is left out of the list.
    for (auto& product : Products())
        if (auto row = factory.GetAsset(*product))
            if (auto bonuses = factory.GetProductBonuses(*product); !bonuses.empty())
                _productsToShow.push_back({product, row, std::move(bonuses)});
}

IRecycledCellView* StorePanel::GetCellView(RecyclingList& list, int index)
{
    auto& [product, rowTemplate, bonuses] = _productsToShow[index];
    auto& row = list.GetRow<StoreItem>(*rowTemplate);
    row.GetNode().Name = product->Id; // for messages and written walks
    row.Initialize(product, bonuses, [this](Orbisk::ProductPtr chosen) {
        _chosen = chosen;
        _onBuyProductClicked(std::move(chosen));
    });
    // Rows handed out while the panel opens are animated in turn, with 0, 1, 2 and so on. Those
    // that scrolling brings in later appear without it and don't raise the count.
    if (State() == PanelState::Showing)
        row.Show(_rowsShown++, _showingData);
    return &row;
}

// ---- What became of a purchase

void StorePanel::SetNoInternetState()
{
    CreativePanel::SetNoInternetState();
    Detach(OfferRetry(ErrorType::NoInternet, _chosen));
}

// A video that can't be played has said so itself.
void StorePanel::SetErrorState()
{
    CreativePanel::SetErrorState();
    // When nothing was chosen the cast gives null as well, so the popup is offered.
    if (!dynamic_cast<const Orbisk::RewardProduct*>(_chosen.get()))
        Detach(OfferRetry(ErrorType::Failed, _chosen));
}

void StorePanel::SetDelayedState() { Detach(TellOfDelay()); }

Task<> StorePanel::TellOfDelay()
{
    if (!_errorPanel)
        co_return;
    auto popup = co_await WaitFor(_errorPanel->LoadPanel(), DestroyToken());
    popup->Show({.Type = ErrorType::Failed, // its button closes it, also without a connection
                 .TitleKey = "purchase.delayed.title",
                 .DescriptionKey = "purchase.delayed",
                 .ActionButtonEnabled = true,
                 .ActionButtonKey = ErrorPanel::OkButtonKey});
}

} // namespace Corvanne::Core
