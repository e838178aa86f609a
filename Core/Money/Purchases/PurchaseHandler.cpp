/*
 * Hands a purchase to the application's receivers and those of the present module, one after
 * another, then publishes it.
 */
#include "Core/Money/Purchases/PurchaseHandler.hpp"

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

void PurchaseHandler::ApplyPurchase(const PurchaseInfo& purchase)
{
    // A copy, because the module's receivers are added for this purchase only; the next one may
    // find another module.
    auto receivers = *_receivers;
    if (auto module = _history->Module())
        std::ranges::copy(module->ResolveOwn<IPurchaseHandler>(), std::back_inserter(receivers));
    // Another receiver may ask for the next offer, which must find the player paid.
    if (auto wallet = std::ranges::find_if(receivers, [](auto each) { return dynamic_cast<Wallet*>(each) != nullptr; });
        wallet != receivers.end())
        std::rotate(receivers.begin(), wallet, wallet + 1);
    // Moving the wallet forward leaves the others in their order: A, B, wallet, C becomes wallet,
    // A, B, C.
    for (auto receiver : receivers)
        try {
            receiver->ApplyPurchase(purchase);
        } catch (...) {
            Log::Exception(std::current_exception(), "A receiver of purchases");
        }
    _appliedPurchase.Publish(purchase);
}

} // namespace Corvanne::Core
