#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Purchases/IStore.hpp"
#include "Engine/Container/Roles.hpp"

namespace Corvanne::Core {

class CommonProfile;

// Keeps the state of the player's subscription: it follows the store, stands while the clock says so, and every change
// is told to the campaign SDK.
class SubscriptionWatch final : public Service, public ITickable {
public:
    // What the store says now. Answers whether the player has a subscription that they didn't have before.
    bool Take(const StoreTransaction& subscription);
    void Forget();
    void Tick() override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void FollowClock();

    Ready<CommonProfile> _profile{this};
};

} // namespace Corvanne::Core
