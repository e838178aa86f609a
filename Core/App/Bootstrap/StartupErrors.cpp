/*
 * Carries logged errors over to analytics. A log listener drops infos and warnings and posts the
 * rest to the main thread, where Report turns each into a StartupErrorEvent.
 */
#include "Core/App/Bootstrap/StartupErrors.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

namespace {

// Reporting an error may log another one, which must not be reported in turn.
thread_local bool reporting = false;

void Report(AnalyticsService& analytics, const std::string& message)
{
    reporting = true;
    // Resets the flag when the scope ends, also if LogEvent throws.
    Subscription done([] { reporting = false; });
    analytics.LogEvent(StartupErrorEvent(message, ""));
}

} // namespace

Subscription ReportStartupErrors(AnalyticsService& analytics)
{
    // Held weakly, so that neither the listener nor a waiting post keeps the service alive.
    return Log::Listen([service = std::weak_ptr(Share(analytics))](LogKind kind, const std::string& message) {
        if (reporting || kind == LogKind::Info || kind == LogKind::Warning)
            return;
        MainThread::Post([=] {
            if (auto analytics = service.lock())
                Report(*analytics, message);
        });
    });
}

} // namespace Corvanne::Core
