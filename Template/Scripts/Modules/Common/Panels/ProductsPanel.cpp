/*
 * Lists products as rows with a price and a buy button, and tells in a popup what became of a
 * purchase. ShowProducts builds the rows anew when the panel is initialized and when its arguments
 * change while it is visible. The subscriptions in _shown belong to the present rows and go with
 * them.
 */
#include "Template/Scripts/Modules/Common/Panels/ProductsPanel.hpp"

#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Localization/ILocalizer.hpp"
#include "Core/Monetization/Purchases/PurchasesService.hpp"
#include "Core/UI/SystemPanels/ErrorPanel.hpp"
#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ProductsPanel);

ProductsPanel::ProductsPanel() { CloseAfterPurchase = false; }
ProductsPanel::~ProductsPanel() = default;

void ProductsPanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("RowTemplate", &ProductsPanel::_rowTemplate);
    table.Member("Rows", &ProductsPanel::_rows).Required();
}

void ProductsPanel::Initialize()
{
    CreativePanel::Initialize();
    ShowProducts();
}

void ProductsPanel::ArgumentsUpdated()
{
    CreativePanel::ArgumentsUpdated();
    if (Core::IsShownOrShowing(State()))
        ShowProducts();
}

void ProductsPanel::ShowProducts()
{
    // The price handlers refer to their rows, so they must go before the rows do.
    _shown.Clear();
    // Loops over a copy, as destroying a row may change the list of children.
    for (auto row : std::vector(_rows->Children()))
        row->Destroy();
    for (auto& product : Products())
        ShowProduct(product);
}

void ProductsPanel::ShowProduct(const Orbisk::ProductPtr& product)
{
    auto& row = Templates::Spawn(_rowTemplate, _rows, Container::Of(*this).get()).Require<ProductRow>();
    // Without a creative the product's id serves as the title.
    row.ShowTitle(_localizer->TranslateOrKeep(product->Creative ? product->Creative->Title : product->Id));
    for (auto& payout : product->Payout)
        if (auto item = _config->GetCurrencySettings(payout.Type))
            row.AddItem(item->DefaultIcon.Guid, static_cast<int>(payout.Quantity));
    _shown += _purchases->Prices[product->Id].Subscribe(
        [&row](const Core::PriceInfo& price) { row.ShowPrice(price.ToString()); });
    // The product is captured by value, since the click comes long after this call.
    _shown += row.BuyButton().Clicked().Subscribe([this, product] { _onBuyProductClicked(product); });
}

// ---- What became of a purchase

void ProductsPanel::SetNoInternetState()
{
    CreativePanel::SetNoInternetState();
    Detach(Tell({.DescriptionKey = Core::ErrorPanel::NoInternetKey}));
}

void ProductsPanel::SetErrorState()
{
    CreativePanel::SetErrorState();
    Detach(Tell({.TitleKey = "purchase.error", .DescriptionKey = "purchase.failed"}));
}

void ProductsPanel::SetDelayedState()
{
    Detach(Tell({.TitleKey = "purchase.delayed.title", .DescriptionKey = "purchase.delayed"}));
}

// Takes the news by value: the callers detach the task, and their argument is gone before the
// panel has loaded.
Task<> ProductsPanel::Tell(Core::ErrorModel news)
{
    news.Type = Core::ErrorType::Failed; // its button closes it, also without a connection
    news.ActionButtonEnabled = true;
    news.ActionButtonKey = Core::ErrorPanel::OkButtonKey;
    auto popup = co_await _errorPanel->LoadPanel();
    popup->Show(std::move(news));
}

} // namespace Corvanne::Pimbrel
