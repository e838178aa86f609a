#include "Core/Money/Purchases/SubscriptionWatch.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using Orbisk::SubscriptionStatus;

Task<> SubscriptionWatch::InitializeAsync(std::stop_token)
{
    AddDisposer(_profile->SubscriptionStatus.SubscribeChanges([](SubscriptionStatus status) {
        if (Orbisk::OrbiskManager::Initialized()) // else it starts with what the profile says
            Orbisk::OrbiskManager::SetSubscriptionStatus(status);
    }));
    AddDisposer(_events->OnEventFired().Subscribe([this](AppEventType event) {
        if (event == AppEventType::FocusGain)
            EndWhenOver();
    }));
    EndWhenOver();
    return FinishedTask();
}

bool SubscriptionWatch::Take(const StoreTransaction& subscription)
{
    if (!subscription.ExpiresAt || *subscription.ExpiresAt <= Time::UtcNow())
        return false;
    bool isNew =
        !IsActive(_profile->SubscriptionStatus) || _profile->SubscriptionProduct.Value() != subscription.ProductId;
    _profile->SubscriptionProduct = subscription.ProductId;
    _profile->SubscriptionExpireDate = *subscription.ExpiresAt;
    _profile->SubscriptionStatus = subscription.IsTrial ? SubscriptionStatus::Trial : SubscriptionStatus::Paid;
    return isNew;
}

void SubscriptionWatch::Forget()
{
    _profile->SubscriptionProduct = std::string();
    _profile->SubscriptionExpireDate = Time::UtcNow();
    _profile->SubscriptionStatus = SubscriptionStatus::Inactive;
}

void SubscriptionWatch::EndWhenOver()
{
    if (!IsActive(_profile->SubscriptionStatus) || _profile->SubscriptionExpireDate.Value() > Time::UtcNow())
        return;
    _profile->SubscriptionStatus = _profile->SubscriptionStatus == SubscriptionStatus::Trial
                                       ? SubscriptionStatus::ExpiredTrial
                                       : SubscriptionStatus::ExpiredPaid;
}

} // namespace Corvanne::Core
