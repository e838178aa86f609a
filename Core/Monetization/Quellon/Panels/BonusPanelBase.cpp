/*
 * Lets a derived panel wire its buttons once the creative panel is initialized, and stops a choice
 * without a product before it is passed on.
 */
#include "Core/Monetization/Quellon/Panels/BonusPanelBase.hpp"

namespace Corvanne::Core {

void BonusPanelBase::Initialize()
{
    CreativePanel::Initialize();
    SetupButtons();
}

void BonusPanelBase::Choose(Orbisk::ProductPtr product)
{
    if (!product)
        throw std::logic_error("The campaign " + Campaign()->Name + " has no product for the button that was pressed");
    SelectedProduct = std::move(product);
    CreativePanel::Choose(SelectedProduct);
}

} // namespace Corvanne::Core
