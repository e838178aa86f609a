/*
 * Follows the wallet's AdditionalBox count and passes it on to a label and to subscribers.
 */
#include "Scripts/Utils/AdditionalBoxRefillTarget.hpp"

#include "Scripts/Configs/BaseCurrencyType.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(AdditionalBoxRefillTarget);

void AdditionalBoxRefillTarget::Describe(MemberTable& table)
{
    table.Member("Counter", &AdditionalBoxRefillTarget::_counter);
}

void AdditionalBoxRefillTarget::Construct()
{
    UntilDestroyed() += _wallet->Currencies.Get(BaseCurrencyType::AdditionalBox).Subscribe([this](int count) {
        UpdateCurrentCount(count);
    });
}

void AdditionalBoxRefillTarget::UpdateCurrentCount(int count)
{
    // Stored before the subscribers are told, so CurrentCount already gives them the new number.
    // The label is optional.
    _currentCount = count;
    if (_counter)
        _counter->Text = std::to_string(count);
    _onUpdateCurrentCount(count);
}

} // namespace Corvanne::Pimbrel
