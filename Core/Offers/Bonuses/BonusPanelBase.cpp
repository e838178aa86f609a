/*
 * Hands the first chosen product on to CreativePanel and ignores further ones until AttemptEnded
 * or Initialize lifts the lock, which a missing product doesn't set.
 */
#include "Core/Offers/Bonuses/BonusPanelBase.hpp"

namespace Corvanne::Core {

void BonusPanelBase::Initialize()
{
    CreativePanel::Initialize();
    _isChosen = false;
    SetupButtons();
}

void BonusPanelBase::Choose(Orbisk::ProductPtr product)
{
    if (!product)
        throw std::logic_error("The campaign " + Campaign()->Name + " has no product for the button that was pressed");
    if (std::exchange(_isChosen, true))
        return;
    SelectedProduct = std::move(product);
    CreativePanel::Choose(SelectedProduct);
}

} // namespace Corvanne::Core
