#pragma once

#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Template/Scripts/Modules/Common/Panels/ProductRow.hpp"

namespace Corvanne::Core {
class ErrorPanel;
class PurchasesService;
struct ErrorModel;
struct ILocalizer;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// Sells everything that a campaign has, one row for each product, for as long as the player likes.
class ProductsPanel final : public Core::CreativePanel {
public:
    ProductsPanel();
    ~ProductsPanel() override;
    static void Describe(MemberTable& table);

    void SetNoInternetState() override;
    void SetErrorState() override;
    void SetDelayedState() override;

protected:
    void Initialize() override;
    void ArgumentsUpdated() override;

private:
    void ShowProducts();
    void ShowProduct(const Orbisk::ProductPtr& product);
    Task<> Tell(Core::ErrorModel news);

    std::string _rowTemplate = "Templates/UI/ProductRow.json";
    Handle<Node> _rows;
    Disposables _shown; // ends with the present rows
    Need<Core::PurchasesService> _purchases{this};
    Need<Core::CommonConfig> _config{this};
    Need<Core::ILocalizer> _localizer{this};
    Need<Core::IPanel<Core::ErrorPanel>> _errorPanel{this};
};

} // namespace Corvanne::Pimbrel
