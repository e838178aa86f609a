#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class CommonProfile;
class FirebaseInitializer;
struct IFirebase;

// Receives messages from the server as soon as the player allows notifications.
class FirebaseMessagingInitializer final : public Service {
public:
    std::string LogTag() const override { return "FirebaseMessaging"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    Need<IFirebase> _firebase{this};
    Ready<CommonProfile> _profile{this};
    After<FirebaseInitializer> _after{this};
};

} // namespace Corvanne::Core
