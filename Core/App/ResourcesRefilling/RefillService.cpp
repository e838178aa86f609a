/*
 * Keeps the active counters level with the wallet: targets add and remove themselves, and each
 * wallet change updates those that differ, unless a hold is in force.
 */
#include "Core/App/ResourcesRefilling/RefillService.hpp"

#include "Core/App/ResourcesRefilling/RefillObject.hpp"
#include "Core/App/Wallet/Wallet.hpp"

namespace Corvanne::Core {

RefillService::RefillService() = default;
RefillService::~RefillService() = default;

Task<> RefillService::InitializeAsync(std::stop_token)
{
    Disposers() += _wallet->OnChanged().Subscribe([this](const WalletChange&) { UpdateAllRefillTarget(); });
    return FinishedTask();
}

Task<> RefillService::ShowPreviewObject(RefillPreview preview, std::stop_token token) { return FinishedTask(); }

void RefillService::SetCurrencyDelay(const std::string& currency, float seconds) {}

Subscription RefillService::TemporaryDisableRefill()
{
    ++_holds;
    // The handle shares ownership of the service, so releasing it late is still valid. Holds add
    // up: with two handles out, updates resume after both are released.
    return Subscription([self = Share(*this)] { --self->_holds; });
}

void RefillService::UpdateAllRefillTarget()
{
    if (_holds > 0)
        return;
    for (auto& [currency, targets] : _targets)
        for (auto target : targets)
            if (int count = _wallet->Currencies.Get(currency); count != target->CurrentCount())
                target->UpdateCurrentCount(count);
}

void RefillService::Add(RefillTarget& target)
{
    _targets[target.Currency].push_back(&target);
    target.UpdateCurrentCount(_wallet->Currencies.Get(target.Currency));
}

// Currency must be the same as when the target was added; otherwise its pointer would stay in the
// old list.
void RefillService::Remove(RefillTarget& target) { std::erase(_targets[target.Currency], &target); }

} // namespace Corvanne::Core
