/*
 * Registers the counter with the refill service while it is active, so the service's list holds no
 * disabled targets, and shows the counts that the service sends.
 */
#include "Core/App/ResourcesRefilling/RefillTarget.hpp"

#include "Core/App/ResourcesRefilling/RefillObject.hpp"
#include "Core/App/ResourcesRefilling/RefillService.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RefillTarget);

RefillTarget::RefillTarget() = default;
RefillTarget::~RefillTarget() = default;

void RefillTarget::Describe(MemberTable& table)
{
    table.Member("Currency", &RefillTarget::Currency);
    table.Member("Counter", &RefillTarget::Counter);
}

void RefillTarget::UpdateCurrentCount(int count)
{
    // The count is kept even without a label, because the service compares it with the wallet.
    _currentCount = count;
    if (Counter)
        Counter->Text = std::to_string(count);
}

void RefillTarget::Enabled() { _service->Add(*this); }

void RefillTarget::Disabled() { _service->Remove(*this); }

} // namespace Corvanne::Core
