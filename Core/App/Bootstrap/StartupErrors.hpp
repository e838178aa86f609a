#pragma once

#include "Engine/Observables/Subscription.hpp"

namespace Corvanne::Core {

class AnalyticsService;

// Tells analytics of every error that is logged, on whatever thread, for as long as the subscription is held.
Subscription ReportStartupErrors(AnalyticsService& analytics);

} // namespace Corvanne::Core
