#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class FirebaseInitializer;
class QuellonInitializer;
class UserConsent;
struct IFirebase;

// Tells the campaign SDK by which id analytics know the player.
class FirebaseInstanceIdInitializer final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Task<> HandOver();

    Need<IFirebase> _firebase{this};
    Ready<FirebaseInitializer> _initializer{this};
    After<QuellonInitializer, UserConsent> _after{this};
};

} // namespace Corvanne::Core
