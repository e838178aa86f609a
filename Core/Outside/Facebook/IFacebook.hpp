#pragma once

#include "Engine/Flows/Task.hpp"
#include "Utilities/NamedValues.hpp"

#include <string>

namespace Corvanne::Core {

// The outside SDK that tells the social network how its players are doing.
struct IFacebook {
    // Ends in any case; whether it worked is asked afterwards.
    virtual Task<> Initialize() = 0;
    virtual bool IsInitialized() const = 0;

    virtual void SetAutoLogAppEvents(bool isEnabled) = 0;
    virtual void SetAdvertiserIdCollection(bool isEnabled) = 0;
    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(const std::string& name, const Utilities::NamedValues& params) = 0;
    virtual ~IFacebook() = default;
};

} // namespace Corvanne::Core
