/*
 * Passes events and player properties on to Firebase. Both ways of sending an event end in the
 * same SDK call and differ only in the form of their parameters.
 */
#include "Core/Outside/AnalyticsDrivers/FirebaseDriver.hpp"

#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

Task<> FirebaseDriver::InternalLoad()
{
    // A missing Firebase is only logged here; the task finishes all the same.
    if (_initializer->State() != ServiceState::Ready)
        LogError(fmt::format("FirebaseAnalytics - can't start because Firebase isn't available. "
                             "FirebaseInitializer.State: {}",
                             Utilities::EnumName(_initializer->State())));
    return FinishedTask();
}

void FirebaseDriver::LogEvent(const std::string& name, const Utilities::NamedValues& params)
{
    _firebase->LogEvent(name, params);
}

void FirebaseDriver::SendEvent(const std::string& name, const AnalyticsParams& params)
{
    _firebase->LogEvent(name, params.ToValues());
}

void FirebaseDriver::SetUserProperties(const Utilities::NamedValues& properties)
{
    // User properties go out as text, so each value is turned first; one with no text becomes an
    // empty string and keeps its name.
    Utilities::NamedValues texts;
    for (auto& [name, value] : properties)
        texts.Set(name, value.ToText().value_or(""));
    _firebase->SetUserProperties(texts);
}

} // namespace Corvanne::Core
