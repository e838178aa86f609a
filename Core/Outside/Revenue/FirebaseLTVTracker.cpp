/*
 * Sends a User_LTV event for the thresholds that the player's saved worth reaches, working upwards
 * through a fixed table. Initialization skips what was reached before, then every change of the
 * profile's LTV may move the same index forward. After that the index never goes back, so a
 * threshold isn't told twice in a run.
 */
#include "Core/Outside/Revenue/FirebaseLTVTracker.hpp"

#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Outside/AnalyticsDrivers/FirebaseDriver.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"

namespace Corvanne::Core {

namespace {

// Has to stay ascending, as both loops stop at the first threshold not yet reached. The numbers
// also end up in the event names.
constexpr int Cents[] = {5,   10,  15,  20,  25,  30,  35,  40,  45,  50,  60,  70,   80,   90,   100,  125,  150, 175,
                         200, 250, 300, 350, 400, 450, 500, 600, 700, 800, 900, 1000, 1100, 1200, 1300, 1400, 1500};

double Threshold(std::size_t index) { return Cents[index] / 100.0; }

} // namespace

bool FirebaseLTVTracker::IsEnabled() const
{
    return _config->FirebaseDriverData.EnableLTVTracking && _analyticsProfile->IsLTVTrackingSupported;
}

Task<> FirebaseLTVTracker::InitializeAsync(std::stop_token)
{
    if (!IsEnabled())
        return FinishedTask();
    // A saved worth of 0.12 passes 0.05 and 0.10, so the index starts at 2 and the next event is
    // User_LTV_15.
    for (_next = 0; _next < std::size(Cents) && Threshold(_next) <= _profile->LTV;)
        ++_next;
    AddDisposer(_profile->LTV.SubscribeChanges([this](double dollars) { OnChanged(dollars); }));
    return FinishedTask();
}

// The first threshold counts when it is reached, those after it in the same step only when they are passed.
void FirebaseLTVTracker::OnChanged(double dollars)
{
    if (_next == std::size(Cents) || dollars < Threshold(_next))
        return;
    // A single step from 0 to 0.20 sends 5, 10 and 15, while 20 stays next in line.
    do
        _driver->SendEventInternal("User_LTV_" + std::to_string(Cents[_next++]));
    while (_next < std::size(Cents) && dollars > Threshold(_next));
}

} // namespace Corvanne::Core
