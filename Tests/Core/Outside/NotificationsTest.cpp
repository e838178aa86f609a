/*
 * Drives the notification services against an in-memory phone and a stepped clock, then compares
 * what the phone holds with short text plans. Most tests load a NotificationService through the
 * fixture, move focus, pause or time, and dispose the service at the end. What the service does
 * shows up in three places: the phone's schedule, the saved answer in the profile, and the reports
 * and errors collected by the fixture. Push messages and the desktop platform are tested on their
 * own, without that service.
 */
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Money/Campaigns/DeepLinkCampaignsService.hpp"
#include "Core/Outside/Notifications/IPushMessages.hpp"
#include "Core/Outside/Notifications/LocalNotificationsPlatform.hpp"
#include "Core/Outside/Notifications/NotificationService.hpp"
#include "Core/Outside/Notifications/OneSignalService.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"
#include "Tests/Core/Money/SocialFixture.hpp"

#include <ctime>
#include <map>

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Utilities::TimeSpan;
using enum NotificationAccessState;

// A phone whose player says yes or no.
struct Phone final : Object, IGameNotificationsPlatform {
    // Keyed by id, so scheduling an id again replaces the earlier entry, and the size counts
    // distinct reminders.
    std::map<int, GameNotification> scheduled;
    std::optional<GameNotification> opened;
    bool mustAsk = true;
    // What a request would bring, and what the system reports without one. They start out
    // different, so a test can tell which of the two was used.
    NotificationAccessState answer = Granted, present = Declined;
    int asked = 0;
    Subject<const GameNotification&> received;

    void ScheduleNotification(GameNotification& notification) override
    {
        // The mark is set on the caller's object before the copy is taken, so both show it.
        notification.Scheduled = true;
        // The id must have been given by now, as value() throws on an empty one.
        scheduled[notification.Id.value()] = notification;
    }
    void CancelNotification(int id) override { scheduled.erase(id); }
    void CancelAllScheduledNotifications() override { scheduled.clear(); }
    void DismissNotification(int) override {}
    void DismissAllDisplayedNotifications() override {}
    const Subject<const GameNotification&>& OnNotificationReceived() const override { return received; }
    std::optional<GameNotification> GetLastNotification() const override { return opened; }
    bool MustRequestAccess() const override { return mustAsk; }
    Task<NotificationAccessState> RequestAccess() override
    {
        ++asked;
        // The assignment inside the call also makes the answer the present state, so later queries
        // agree with what the player chose.
        return FinishedTask(present = answer);
    }
    NotificationAccessState GetCurrentAccessState() const override { return present; }

    // Renders the schedule as text such as "2026-01-31T13:00 soon". Sixteen characters keep the
    // date, hours and minutes and cut the seconds. The dates have a fixed width with the largest
    // unit first, so sorting the text sorts by time.
    std::vector<std::string> Plan() const
    {
        std::vector<std::string> plan;
        for (auto& [id, notification] : scheduled)
            plan.push_back(notification.DeliveryTime.ToText().substr(0, 16) + " " +
                           NotificationIntent::Parse(notification.Intent).Data);
        std::ranges::sort(plan);
        return plan;
    }
};

struct NotificationsTest : SocialFixture {
    Phone& phone = container->Bind<Phone>();
    NotificationsConfig& settings = container->Bind<NotificationsConfig>();

    NotificationsTest()
    {
        // Starts at noon on the last day of January: an hour later reads 13:00, and a day later
        // falls into February.
        Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 1 / 31) + std::chrono::hours(12));
        for (auto [id, file] :
             {std::pair(PanelIds::StaticSplash, "StaticSplash"), std::pair(PanelIds::AppSplash, "AppSplash"),
              std::pair(PanelIds::ConsentBackground, "ConsentBackground"), std::pair(PanelIds::Loading, "Loading"),
              std::pair(PanelIds::Spinner, "Spinner")})
            BindPanel<Panel>(*container, ("Templates/Panels/" + std::string(file) + ".json").c_str(), id);
        container->Bind<SystemView>();
    }
    // Makes a new service on each call, which lets a test act out the next start of the game.
    // Loading runs detached, so the frames give it time to finish. The caller has to dispose the
    // result.
    std::shared_ptr<NotificationService> Load()
    {
        auto service = container->Make<NotificationService>();
        Detach(service->LoadAsync({}));
        PlayFrames(30);
        return service;
    }
};

TEST_F(NotificationsTest, ThePlayerIsAskedOnceAndOnlyWhereTheSystemWantsIt)
{
    // One start of the game: "before" is the answer saved in the profile, "answer" what the player
    // would say if asked, "present" what the system reports, and "after" what the profile must
    // hold then.
    struct Start {
        bool mustAsk;
        NotificationAccessState before, answer, present, after;
        int asked;
    };
    // Where no request is needed, access counts as granted whatever the system reports. A request
    // is made just for NotAsked. With an earlier answer saved, the system's present state wins:
    // Declined before and Granted now ends as Granted, without asking.
    for (auto& start :
         {Start{false, NotAsked, Declined, Declined, Granted, 0}, Start{true, NotAsked, Granted, Declined, Granted, 1},
          Start{true, NotAsked, Declined, Declined, Declined, 1}, Start{true, Declined, Granted, Declined, Declined, 0},
          Start{true, Declined, Declined, Granted, Granted, 0}, Start{true, Granted, Granted, Granted, Granted, 0},
          Start{true, Granted, Granted, Declined, Declined, 0}}) {
        phone.mustAsk = start.mustAsk;
        phone.answer = start.answer;
        phone.present = start.present;
        // The phone, the profile and the reports are shared by all rows, so what the last row left
        // behind has to be cleared.
        phone.asked = 0;
        profile.NotificationAccessGranted = start.before;
        reports.sent.clear();
        Load()->Dispose();
        EXPECT_EQ(profile.NotificationAccessGranted, start.after);
        EXPECT_EQ(phone.asked, start.asked);
        // A request comes with one report, and a start without a request sends none.
        EXPECT_EQ(reports.sent.size(), static_cast<std::size_t>(start.asked));
    }
}

TEST_F(NotificationsTest, RemindersComeAndGoWithThePlayer)
{
    // With no months ahead, a simple reminder is planned for today alone: at noon 20:00 is still
    // to come, while 08:00 has passed and is left out. The summer time test keeps the setting as
    // it is and finds its reminder on the next day.
    settings.MonthCountToSchedule = 0;
    auto service = Load();
    int asked = 0;
    // True for the first two calls (1 and 2 are below 3) and false for the third, which gives the
    // rounds of the loop below.
    auto counted = [&](auto) { return ++asked < 3; };
    service->RegisterImmediateNotification({"ok", "a text", "soon"}, TimeSpan::FromHours(1));
    service->RegisterSimpleNotification({"ok", "", "tonight"}, TimeSpan::FromHours(20));
    service->RegisterSimpleNotification({"ok", "", "over"}, TimeSpan::FromHours(8));
    // A condition that throws may cost its own reminder and a logged error, but not the reminders
    // registered around it.
    service->RegisterFlexibleNotification({"ok", "", "broken"}, TimeSpan::FromMinutes(1),
                                          [](auto) -> bool { throw std::runtime_error("no idea"); });
    service->RegisterFlexibleNotification({"ok", "", "left"}, TimeSpan::FromMinutes(5), counted);
    // Whoever hears of it can still add something.
    auto hearing = service->OnFocusChanged().Subscribe([&](bool focused) {
        // The counter is still 0 only if listeners hear of the lost focus before the conditions
        // are evaluated. In the other order "late" would not be registered, and the first count
        // below would be 3 instead of 4.
        if (!focused && asked == 0)
            service->RegisterFlexibleNotification({"ok", "", "late"}, TimeSpan::FromMinutes(9));
    });
    // The immediate reminder is on the phone at once, at 12:00 plus one hour. "tonight" appears
    // after a module has loaded.
    EXPECT_THAT(phone.Plan(), ElementsAre("2026-01-31T13:00 soon"));
    EXPECT_EQ(phone.scheduled.begin()->second.Title, localizer.Translate("ok"));
    EXPECT_EQ(phone.scheduled.begin()->second.Body, "a text");
    // A second module must not double the plan, hence the repeated call.
    history.SendModuleLoaded(*container);
    history.SendModuleLoaded(*container);
    for (bool isWanted : {true, true, false}) {
        EXPECT_THAT(phone.Plan(), ElementsAre("2026-01-31T13:00 soon", "2026-01-31T20:00 tonight"));
        Application::SetFocus(false);
        Application::SetPaused(true);
        // Away from the game the phone holds "soon", "tonight", "late" and, while its condition
        // agrees, "left". On the return the last two are taken back, as the check at the top of
        // the loop shows.
        EXPECT_EQ(phone.scheduled.size(), isWanted ? 4u : 3u) << testing::PrintToString(phone.Plan());
        Application::SetPaused(false);
        Application::SetFocus(true);
    }
    // Leaving raises two events, lost focus and pause, yet three rounds evaluate the condition
    // three times. Evaluating it on both events would give six.
    EXPECT_EQ(asked, 3);
    EXPECT_THAT(errors, testing::Each(HasSubstr("no idea")));
    service->Dispose();
}

TEST_F(NotificationsTest, AnOpeningIsLoggedOnce)
{
    phone.opened = GameNotification{.Id = 1, .Intent = R"({"Type":"local","Data":"morning_local_1"})"};
    // A saved answer keeps the access request away, whose report would otherwise end up in the
    // list checked below.
    profile.NotificationAccessGranted = Granted;
    auto service = Load();
    // The phone goes on naming the same opened notification, so the service has to remember that
    // it has reported it.
    for (int i = 0; i < 2; ++i) {
        Application::SetFocus(false);
        Application::SetFocus(true);
    }
    EXPECT_THAT(reports.sent, ElementsAre("notification_opened type=local id=morning_local_1"));
    service->Dispose();
}

// What waits in the queue reaches the device when the player leaves, counted on the game's icon.
TEST_F(NotificationsTest, AQueueWaitsUntilThePlayerLeaves)
{
    settings.OperatingMode = OperatingMode::Queue;
    auto service = Load();
    auto plan = [&](const char* data, double seconds) {
        GameNotification notification{.Title = data,
                                      .Intent = NotificationIntent{"local", data}.ToText(),
                                      .DeliveryTime =
                                          Utilities::DateTime(Time::UtcNow()).ToLocal().AddSeconds(seconds)};
        // Nothing goes to the phone here: in this mode the service holds the notification itself
        // until focus is lost.
        service->ScheduleNotification(notification);
    };
    std::vector<std::string> expired;
    auto hearing = service->OnLocalNotificationExpired().Subscribe(
        [&](auto& pending) { expired.push_back(pending.Notification.Title); });
    // Planned out of order on purpose. After the four seconds below, "at once" has expired, while
    // "soon" is due a second later and is not handed to the phone.
    plan("tomorrow", 86400);
    plan("at once", 1);
    plan("today", 3600);
    service->RegisterFlexibleNotification({"ok", "", "left"}, TimeSpan::FromMinutes(5));
    plan("soon", 5);
    service->Tick();
    EXPECT_THAT(phone.Plan(), IsEmpty());
    Time::Advance(4);
    service->Tick();
    EXPECT_THAT(expired, ElementsAre("at once"));
    // The second round must give the same list, so coming back may neither lose what is queued nor
    // double it. "left" counts from the moment of leaving: a few seconds past 12:00 plus five
    // minutes reads 12:05.
    for (int times = 0; times < 2; ++times) {
        Application::SetFocus(false);
        EXPECT_THAT(phone.Plan(),
                    ElementsAre("2026-01-31T12:05 left", "2026-01-31T13:00 today", "2026-02-01T12:00 tomorrow"));
        Application::SetFocus(true);
    }
    service->Dispose();
}

TEST_F(NotificationsTest, WhatIsPlannedIsKeptForTheNextRun)
{
    auto file = data.path / "notifications.bin";
    DefaultSerializer serializer(file);
    // A file that doesn't exist yet gives no list at all, which is told apart from an empty one.
    EXPECT_EQ(serializer.Deserialize(), std::nullopt);
    GameNotification reminder{.Id = 7, .Title = "A", .BadgeNumber = 3, .DeliveryTime = Utilities::DateTime(2026, 2, 1)};
    serializer.Serialize({reminder});
    // The length is passed because the text contains zero bytes. Without it the view would end at
    // the first of them, which is the very first byte.
    constexpr std::string_view expected("\0\1\0\0\0\1\7\0\0\0\1A\0\0\0\1\3\0\0\0", 20);
    auto bytes = *Utilities::SafeFile::Read(file);
    EXPECT_EQ(bytes.substr(0, expected.size()), expected);
    // The eight bytes that follow the fixed beginning are counted but not compared.
    EXPECT_EQ(bytes.size(), expected.size() + 8);
    // Covers what the first reminder doesn't: a missing id, a missing badge, a group and a long
    // title.
    GameNotification wordy{.Title = std::string(200, 'x'), .Group = "channel", .DeliveryTime = reminder.DeliveryTime};
    serializer.Serialize({reminder, wordy});
    EXPECT_THAT(*serializer.Deserialize(), ElementsAre(reminder, wordy));

    // The next run plans anew what asks for it.
    settings.OperatingMode = OperatingMode::QueueClearAndReschedule;
    auto service = Load();
    ASSERT_EQ(service->PendingNotifications().size(), 2u);
    // Both reminders came from the file, one of them without an id. The phone's schedule needs
    // one, so the service must have given it an id before handing it over.
    Application::SetFocus(false);
    EXPECT_EQ(phone.scheduled.size(), 2u);
    Application::SetFocus(true);
    EXPECT_EQ(service->PendingNotifications().size(), 2u) << "they survive a return, too";
    service->Dispose();

    // A damaged file costs its content, and is named once. So is a disk that takes nothing.
    bytes = *Utilities::SafeFile::Read(file);
    // A file cut after 30 bytes, a first byte followed by four foreign ones, and a single byte. In
    // each case the service still becomes ready and logs one error.
    for (auto& damaged : {bytes.substr(0, 30), bytes.substr(0, 1) + "\xff\xff\xff\x7f", std::string("\0", 1)}) {
        errors.clear();
        data.Write("notifications.bin", damaged);
        service = Load();
        EXPECT_EQ(service->State(), ServiceState::Ready);
        EXPECT_EQ(errors.size(), 1u);
        service->Dispose();
    }
    errors.clear();
    service = Load();
    // The file has to go first, because writing below its name turns that name into a directory.
    // From then on saving to the path fails.
    std::filesystem::remove(file);
    data.Write("notifications.bin/something", "");
    // Drops what was logged before, so that the three departures below account for the single
    // error.
    errors.clear();
    for (int times = 0; times < 3; ++times) {
        Application::SetFocus(false);
        Application::SetFocus(true);
    }
    EXPECT_THAT(errors, ElementsAre(HasSubstr("notifications.bin")));
    service->Dispose();
}

// A push message leads to where it points, once the player allows notifications.
TEST_F(NotificationsTest, PushMessagesStartWithThePermission)
{
    struct Messages final : Object, IPushMessages {
        std::vector<std::string> started;
        Subject<const std::string&> clicked;
        void Start(const std::string& id, bool) override { started.push_back(id); }
        const Subject<const std::string&>& OnClicked() const override { return clicked; }
    };
    auto& messages = container->Bind<Messages>();
    container->Bind<QuellonConfig>();
    auto& links = container->Bind<DeepLinkCampaignsService>();
    settings.OneSignalAndroidId = "a game";
    auto service = container->Make<OneSignalService>();
    Detach(service->LoadAsync({}));
    // Nothing starts while access isn't granted. The assignment that follows is enough to start
    // the messages, without a second load, so the service must be watching the profile.
    EXPECT_THAT(messages.started, IsEmpty());
    profile.NotificationAccessGranted = Granted;
    EXPECT_THAT(messages.started, ElementsAre("a game"));
    // One click has two results: the text becomes the current deep link, and an opening is
    // reported under the fixed id "push".
    messages.clicked.Publish("pimbrel://gift");
    EXPECT_EQ(links.DeepLink().Value(), "pimbrel://gift");
    EXPECT_THAT(reports.sent, ElementsAre("notification_opened type=push id=push"));
    service->Dispose();
}

TEST_F(NotificationsTest, TheDesktopRemindsOnlyThoseWhoAreElsewhere)
{
    auto desktop = std::make_shared<LocalNotificationsPlatform>();
    desktop->Initialize();
    auto now = Utilities::DateTime(Time::UtcNow()).ToLocal();
    // Scheduled as 3, 1, 2 and expected in the file as 1, 2, 3, so the file is ordered by delivery
    // time.
    for (int minute : {3, 1, 2}) {
        GameNotification reminder{.Title = "Title",
                                  .Body = "Body",
                                  .Intent = NotificationIntent{"local", std::to_string(minute)}.ToText(),
                                  .DeliveryTime = now.AddMinutes(minute)};
        desktop->ScheduleNotification(reminder);
    }
    PlayFrames(1);
    auto plan = Utilities::Json::parse(*Utilities::SafeFile::Read(data.path / "Logs/Notifications.json"));
    ASSERT_EQ(plan.size(), 3u);
    EXPECT_EQ(plan[0]["data"], "1");
    EXPECT_EQ(plan[2]["data"], "3");
    auto reminds = [&] { return std::ranges::count(infos, "Reminds: Title Body"); };
    // The first reminder falls due while the player is in the game. It is dropped without a word,
    // which is why one entry, not two, remains after the second has been shown.
    Time::Advance(60);
    PlayFrames(1);
    EXPECT_EQ(reminds(), 0);
    Application::SetPaused(true); // no frames are played now
    Time::Advance(60);
    // No frame drives the platform during a pause, so the test raises the resting signal by hand.
    Application::Resting().Publish();
    EXPECT_EQ(reminds(), 1);
    EXPECT_EQ(Utilities::Json::parse(*Utilities::SafeFile::Read(data.path / "Logs/Notifications.json")).size(), 1u);

    // After a sleep only the newest is of interest.
    for (auto& [title, day] : {std::pair("Second", 2), {"Newest", 3}, {"First", 1}}) {
        GameNotification reminder{.Title = title, .DeliveryTime = now.AddDays(day)};
        desktop->ScheduleNotification(reminder);
    }
    infos.clear();
    // Seven days pass in one step, so the one left from before and all three new ones are due
    // together. Just the one with the latest time may be shown.
    Time::Advance(604800);
    Application::Resting().Publish();
    EXPECT_THAT(infos, ElementsAre(HasSubstr("Reminds: Newest")));
}

TEST_F(NotificationsTest, TheNightInWhichSummerTimeBeginsMovesNoReminder)
{
    setenv("TZ", "Europe/Berlin", 1);
    // Makes the C library take over the zone just set in the environment.
    tzset();
    // This is 14:00 UTC and 15:00 in Berlin. In the coming night the clocks there go from 2:00 to
    // 3:00.
    Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 3 / 28) + std::chrono::hours(14));
    auto service = Load();
    service->RegisterSimpleNotification({"ok", "", "at ten"}, TimeSpan::FromHours(10));
    service->RegisterImmediateNotification({"ok", "", "in a day"}, TimeSpan::FromHours(24));
    service->RegisterFlexibleNotification({"ok", "", "in twenty hours"}, TimeSpan::FromHours(20));
    history.SendModuleLoaded(*container);
    Application::SetFocus(false);
    // The plan reads in UTC. Ten in the morning on the 29th is summer time, two hours ahead, so it
    // reads 08:00; with the winter offset it would be 09:00. The other two are durations and
    // ignore the change: 14:00 plus 20 hours is 10:00 the next day, plus 24 hours is 14:00. Other
    // days may be planned too, hence the superset.
    EXPECT_THAT(phone.Plan(), testing::IsSupersetOf({"2026-03-29T08:00 at ten", "2026-03-29T10:00 in twenty hours",
                                                     "2026-03-29T14:00 in a day"}));
    Application::SetFocus(true);
    service->Dispose();
}

} // namespace

} // namespace Corvanne::Core
