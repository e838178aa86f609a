/*
 * Follows one currency of the wallet until the component is destroyed, and writes the amounts into
 * the label.
 */
#include "Core/UI/Components/WalletCounter.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(WalletCounter);

void WalletCounter::Describe(MemberTable& table)
{
    table.Member("Currency", &WalletCounter::Currency);
    // Required, yet the subscription still checks it before writing.
    table.Member("Label", &WalletCounter::Label).Required();
}

void WalletCounter::Construct()
{
    UntilDestroyed() += _wallet->Currencies.Get(Currency).Subscribe([this](int amount) {
        if (Label)
            Label->Text = std::to_string(amount);
    });
}

} // namespace Corvanne::Core
