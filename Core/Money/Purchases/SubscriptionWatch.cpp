/*
 * Keeps the subscription's status in the profile in step with the store and the clock, and passes
 * its changes to the campaign SDK once that runs.
 */
#include "Core/Money/Purchases/SubscriptionWatch.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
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
    // Comes after subscribing, so that an expiry noticed at the start goes through the handler
    // above too.
    FollowClock();
    return FinishedTask();
}

void SubscriptionWatch::Tick()
{
    if (State() == ServiceState::Ready)
        FollowClock();
}

bool SubscriptionWatch::Take(const StoreTransaction& subscription)
{
    // Expiring exactly now counts as over, and the profile is left as it is.
    if (!subscription.ExpiresAt || *subscription.ExpiresAt <= Time::UtcNow())
        return false;
    // Has to be compared before the profile is overwritten. A renewal of the active product
    // answers false, a first or a different subscription true.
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

void SubscriptionWatch::FollowClock()
{
    using enum SubscriptionStatus;
    auto& status = _profile->SubscriptionStatus;
    bool isOver = _profile->SubscriptionExpireDate.Value() <= Time::UtcNow();
    // Works both ways: an expired status revives if the date has moved ahead. Inactive stays as it
    // is.
    if (status == Trial || status == ExpiredTrial)
        status = isOver ? ExpiredTrial : Trial;
    else if (status == Paid || status == ExpiredPaid)
        status = isOver ? ExpiredPaid : Paid;
}

} // namespace Corvanne::Core
