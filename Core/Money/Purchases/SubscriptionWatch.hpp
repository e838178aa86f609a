#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Purchases/IStore.hpp"

namespace Corvanne::Core {

class CommonProfile;
struct IAppEventRelay;

// Keeps the state of the player's subscription: it follows the store, ends when its time is over, and every change is
// told to the campaign SDK.
class SubscriptionWatch final : public Service {
public:
    // What the store says now. Answers whether the player has a subscription that he didn't have before.
    bool Take(const StoreTransaction& subscription);
    void Forget();

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void EndWhenOver();

    Ready<CommonProfile> _profile{this};
    Need<IAppEventRelay> _events{this};
};

} // namespace Corvanne::Core
