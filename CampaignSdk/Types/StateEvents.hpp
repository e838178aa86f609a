#pragma once

#include "CampaignSdk/Utils/CrossThreadEvent.hpp"

namespace Corvanne::Orbisk {

// What changes in the SDK of its own accord.
struct StateEvents {
    CrossThreadEvent<> OnConfigLoaded;
    CrossThreadEvent<int> OnSessionChanged; // with the session's number
    CrossThreadEvent<> OnSubscriptionStatusChanged;
    CrossThreadEvent<> OnInAppStatusChanged;
    CrossThreadEvent<> OnAuthorizationStatusChanged;
    CrossThreadEvent<> OnReferrerChanged;
    CrossThreadEvent<> OnPurchasedProductsChanged;
    CrossThreadEvent<> OnApplicationEnterForeground;
    CrossThreadEvent<> OnApplicationEnterBackground;
    CrossThreadEvent<> OnUserDidTakeScreenshot;

    // Raises each event of the other whenever its own is raised, until the group ends.
    void PassOnTo(StateEvents& other, Disposables& until);
    // Ends every subscription.
    void Clear();

private:
    template <class Do>
    static void ForEach(Do action)
    {
        using Self = StateEvents;
        action(&Self::OnConfigLoaded);
        action(&Self::OnSessionChanged);
        action(&Self::OnSubscriptionStatusChanged);
        action(&Self::OnInAppStatusChanged);
        action(&Self::OnAuthorizationStatusChanged);
        action(&Self::OnReferrerChanged);
        action(&Self::OnPurchasedProductsChanged);
        action(&Self::OnApplicationEnterForeground);
        action(&Self::OnApplicationEnterBackground);
        action(&Self::OnUserDidTakeScreenshot);
    }
};

} // namespace Corvanne::Orbisk
