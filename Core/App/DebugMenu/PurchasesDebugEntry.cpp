/*
 * Shows the store's state and each product with its price, marking those the profile lists as
 * bought non-consumables. The reset itself is not done here: the page sets a flag in the profile
 * and asks for a restart.
 */
#include "Core/App/DebugMenu/PurchasesDebugEntry.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "SceneUtilities/GUITools.hpp"

namespace Corvanne::Core {

using Utilities::GUITools;

DebugEntryResult PurchasesDebugEntry::Draw(Utilities::Prefs&)
{
    GUITools::DrawText("Store", _purchases->IsStoreReady() ? "Ready" : "Not connected");
    for (auto& [id, product] : _purchases->Products()) {
        auto price = fmt::format("{} {}", product.Price.ToText(), product.Currency);
        if (_profile->BoughtNonConsumables.contains(id))
            price += ", owned";
        GUITools::DrawText(id, price);
    }
    if (!GUITools::DrawButton("Reset purchases"))
        return DebugEntryResult::Nothing;
    // The next start completes it before it asks the store.
    _profile->ResetPurchasesInProgress = true;
    // Saved before Restart is returned, because the flag has to outlive this run.
    _profile->Save();
    return DebugEntryResult::Restart;
}

} // namespace Corvanne::Core
