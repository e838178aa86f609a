/*
 * Stops the game behind an error panel while storage is short, and tells the player once if
 * progress can't be saved. ShowMemoryAlertIfNeed repeats ShowAlert and HideAlert, measuring again
 * after each round. Since InitializeAsync waits for that loop, the service isn't initialized until
 * there is enough space.
 */
#include "Core/Outside/Notifications/DiskSpaceAlertService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Outside/Notifications/NotificationService.hpp"
#include "Core/Outside/Notifications/OneSignalService.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Engine/Application.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

namespace {

// A system that has no such settings leaves the game in front; after this many seconds it is clear that it does.
constexpr double SettingsOpenTime = 2;

// Becomes true when the player comes back to the game.
struct Return {
    // The subscriptions write to this very object through this, so it must stay where it was made.
    bool happened = false;
    Subscription focus = Application::Focus().SubscribeChanges([this](bool focused) { happened |= focused; });
    Subscription pause = Application::Paused().SubscribeChanges([this](bool paused) { happened |= !paused; });
};

} // namespace

bool DiskSpaceAlertService::IsEnough() const
{
    // A count of 0 in the config turns the check off.
    return _config->FreeMemoryAlertCount == 0 || _diskSpace->IsEnoughDiskSpace();
}

Task<> DiskSpaceAlertService::ShowMemoryAlertIfNeed(bool)
{
    while (!IsEnough()) {
        // The flag lets the event be logged once for the whole shortage, not once a round.
        if (!std::exchange(InProgress, true))
            _analytics->LogEvent(MemoryAlertEvent());
        co_await ShowAlert();
        co_await HideAlert();
    }
    if (InProgress)
        co_await HideAlert();
    InProgress = false;
}

Task<> DiskSpaceAlertService::TellIfNothingIsSaved()
{
    // A full device has a message of its own.
    if (!IsEnough() || !_profile->IsSavingFailing() || std::exchange(_hasToldOfSaving, true))
        co_return;
    auto panel = co_await _errorPanel->LoadPanel();
    co_await panel->ShowAndWaitForResult(
        {ErrorType::Failed, NotSavedTitle, NotSavedDescription, true, ErrorPanel::OkButtonKey, false});
}

Task<> DiskSpaceAlertService::ShowAlert()
{
    Return back;
    auto panel = co_await _errorPanel->LoadPanel();
    auto answer = panel->ShowAndWaitForResult(Model());
    co_await WaitUntil([&] { return back.happened || answer.IsFinished(); });
    // Any end but a press on Retry goes back to the loop, which measures the space again.
    if (!answer.IsFinished() || answer.Get() != ErrorPanel::Result::Retry)
        co_return;
    // An earlier return mustn't count as the return from the settings that are about to open.
    back.happened = false;
    _native->OpenMemorySettings();
    auto opened = Time::UnscaledNow();
    // If the settings open, focus is lost and only the return ends the wait. If they don't, focus
    // stays and the wait ends by time: opened at 100, it is over just after 102.
    co_await WaitUntil(
        [&] { return back.happened || (Application::Focus() && Time::UnscaledNow() > opened + SettingsOpenTime); });
}

Task<> DiskSpaceAlertService::HideAlert()
{
    if (auto panel = _errorPanel->GetPanel())
        co_await panel->HideAsync();
}

ErrorModel DiskSpaceAlertService::Model() const
{
    // One more than the threshold is enough.
    auto missing = 1 - _diskSpace->GetMissingDiskSpace();
    std::string description = DescriptionAndroid;
    // Without a translation the bare key is shown.
    if (_localizer->HasTranslate(description))
        description = _localizer->Translate(description, {missing, MegaBitesName});
    return {ErrorType::Failed, Title, description, true, ActionButtonAndroid, false};
}

} // namespace Corvanne::Core
