#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Engine/Observables/Property.hpp"

namespace Corvanne::Core {

// Who the player is, from whoever knows it best.
class UserInfo final : public Service {
public:
    // Knows a name for the player that stays the same.
    struct IUserIdProvider {
        virtual std::string UserId() const = 0;
        virtual ~IUserIdProvider() = default;
    };
    // Counts the player's sessions from 1.
    struct ISessionProvider {
        virtual const Property<int>& Session() const = 0;
        // Acts as if the player came back once more, for debug windows.
        virtual void PassSession() {}
        virtual ~ISessionProvider() = default;
    };

    const std::string& Id() const { return _id; }
    // Null when nobody counts sessions.
    const Property<int>* Session() const { return _sessionProvider ? &_sessionProvider->Session() : nullptr; }
    void PassSession()
    {
        if (_sessionProvider)
            _sessionProvider->PassSession();
    }
    // "NA" until another service knows it.
    Property<std::string> CountryCode{"NA"};

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Ready<IUserIdProvider*> _userIdProvider{this};
    Ready<ISessionProvider*> _sessionProvider{this};
    std::string _id;
};

} // namespace Corvanne::Core
