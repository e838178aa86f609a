/*
 * Checks that a player's profile is loaded, brought up to date and written without losing or
 * mixing states. Two test sections record which hooks ran, and a small container of services plays
 * one run of the game; ending it and making another shows what the next start finds. A change
 * takes this path: a property asks for a save, the next frame hands the section to a background
 * thread, and the result comes back through work posted to the main thread. Some tests run these
 * steps one by one to place failures and rival writes between them.
 */
#include "Core/Base/Profile/ProfileService.hpp"

#include "Core/App/Bootstrap/ServiceOrder.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Base/Profile/ProfileMoqRuntimeSaveLoadHandler.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Tests/CoreTest.hpp"
#include "Utilities/SafeFile.hpp"

#include <future>

namespace Corvanne::Core {
using namespace Utilities;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Garden : ProfileSection {
    // A Property tells its subscribers of a change and so asks for a save; Trees is a plain int,
    // whose change goes unnoticed until something else has the section saved.
    Property<int> Flowers{1};
    int Trees = 0;
    std::vector<std::string> hooks;
    std::string failing;

    const MemberTable& Members() const override { return TableOf<Garden>(); }
    static void Describe(MemberTable& table)
    {
        ProfileSection::Describe(table);
        table.Member("Flowers", &Garden::Flowers);
        table.Member("Trees", &Garden::Trees);
        table.LeaveOut(&Garden::hooks);
        table.LeaveOut(&Garden::failing);
    }
    void Run(const std::string& hook)
    {
        hooks.push_back(hook);
        if (hook == failing)
            throw std::runtime_error("the garden is flooded");
    }
    void SectionCreated() override { Run("created"); }
    void SectionLoaded() override
    {
        // Subscribing after the values are in place keeps the loading itself from asking for a
        // save.
        SubscribeOn(Flowers);
        Run("loaded");
    }
    std::vector<BumpToVersion> Migrations() override
    {
        // Out of order and with one version twice: they have to run as 1.2, 1.6.4, 1.6.4 again,
        // 1.6.10. Comparing versions as text would put 1.6.10 before 1.6.4.
        return {{"1.6.10", [this] { Run("1.6.10"); }},
                {"1.6.4", [this] { Run("1.6.4"); }},
                {"1.2", [this] { Run("1.2"); }},
                {"1.6.4", [this] { Run("1.6.4 again"); }}};
    }
};
struct Shed : Garden {};

struct Gardener final : Service {
    Ready<Garden> garden{this};
    int found = 0;
    Task<> InitializeAsync(std::stop_token) override
    {
        found = garden->Flowers;
        return FinishedTask();
    }
};
struct Passerby final : Service {
    Need<Garden> garden{this};
};

// The part of a running game that a profile lives in. Leaving it is the end of that process.
struct Process {
    std::shared_ptr<Container> container = Container::Create();
    CommonProfile& common = container->Bind<CommonProfile>();
    Garden& garden = container->Bind<Garden>();
    Shed& shed = container->Bind<Shed>();
    ModuleHistory& history = container->Bind<ModuleHistory>();
    CommonConfig& config = container->Bind<CommonConfig>();
    NativeService& native = container->Bind<NativeService>();
    DiskSpaceService& disk = container->Bind<DiskSpaceService>();
    ProfileService& service = container->Bind<ProfileService>();
    std::vector<std::string> saved;
    Subscription listening;

    void Load()
    {
        container->Build();
        listening =
            service.OnSectionDidSave().Subscribe([this](ProfileSection& section) { saved.push_back(section.Name()); });
        LoadServices();
    }
    void LoadServices()
    {
        auto services = container->ResolveAll<Service>();
        // Two passes, so that every service knows its dependencies before one of them starts to
        // load.
        for (auto part : services)
            part->CollectDependencies(services);
        for (auto part : services)
            Detach(part->LoadAsync({}));
    }
    std::vector<std::string> SavedAfterFrame()
    {
        // The frame starts the due saves, Finish waits until they are written, and RunPosted lets
        // the service hear of it. The list is emptied on return, so a call gives just what came
        // since it was last emptied.
        FrameLoop::RunFrame(0.02);
        Aside::Finish();
        MainThread::RunPosted();
        return std::exchange(saved, {});
    }
    ~Process()
    {
        service.Dispose();
        container->Dispose();
    }
};

class ProfileServiceTest : public CoreTest {
protected:
    ProfileServiceTest()
    {
        BuildInfo::Load(R"({"VERSION":"1.6.10.a"})");
        // A fixed date lets tests compare times as text; frames move it, so one of 0.02 s gives
        // 00:00:00.02.
        Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 3 / 1));
    }
    ~ProfileServiceTest() override { BuildInfo::Forget(); }
    static void Put(std::string_view name, std::string_view text)
    {
        SafeFile::Write(ProfileService::GetSectionPath(name), text);
    }
    static std::string Get(std::string_view name)
    {
        return SafeFile::Read(ProfileService::GetSectionPath(name)).value_or("missing");
    }
    // Whatever a frame saves is still being written after it.
    static Subscription SlowDisk()
    {
        auto write = [] { std::this_thread::sleep_for(std::chrono::milliseconds(20)); };
        // Queues a pause of 20 ms on the saving thread at the start of each frame, ahead of that
        // frame's writes. It goes on as long as the caller keeps the subscription.
        return FrameLoop::Every(FramePhase::Start, [=] { Detach(Aside::Do(write, Aside::Thread::Saving)); });
    }
};

} // namespace

TEST_F(ProfileServiceTest, TheNextStartFindsWhatTheFirstOneSaved)
{
    {
        Process first;
        first.Load();
        EXPECT_EQ(first.service.State(), ServiceState::Ready);
        EXPECT_THAT(first.garden.hooks, ElementsAre("created", "loaded"));
        EXPECT_TRUE(first.garden.WaitForSection().IsFinished());
        EXPECT_TRUE(first.SavedAfterFrame().empty());
        // With false the sections wait for the frame; true writes before the call returns, as
        // Save(true) does below.
        first.service.SaveAll(false);
        EXPECT_THAT(first.SavedAfterFrame(), ElementsAre("Common", "Garden", "Shed"));
        first.garden.Flowers = 2;
        first.garden.Flowers = 3;
        EXPECT_THAT(first.SavedAfterFrame(), ElementsAre("Garden"));
        first.garden.Flowers = 4;
        // Writing at once also settles the save that Flowers had asked for, so the next frame has
        // nothing to do.
        first.garden.Save(true);
        EXPECT_THAT(std::exchange(first.saved, {}), ElementsAre("Garden"));
        EXPECT_TRUE(first.SavedAfterFrame().empty());
        first.garden.Trees = 9; // asks for nothing, but goes along when the module ends
        first.history.SendModuleUnloaded(*first.container);
    }
    Process second;
    second.Load();
    EXPECT_EQ(second.garden.Flowers, 4);
    EXPECT_EQ(second.garden.Trees, 9);
    EXPECT_THAT(second.garden.hooks, ElementsAre("loaded"));
    EXPECT_EQ(second.common.FirstOpen.ToText(), "2026-03-01T00:00:00Z");
    EXPECT_THAT(errors, Each(HasSubstr("as dependency")));
}

TEST_F(ProfileServiceTest, WhoeverNeedsASectionReadyFindsWhatWasSavedAndWhoeverMayComeTooEarlyIsNamed)
{
    Put("Garden", R"({"Flowers":7})");
    Process run;
    auto& gardener = run.container->Bind<Gardener>();
    run.container->Bind<Passerby>();
    run.container->Build();
    auto services = run.container->ResolveAll<Service>();
    std::ranges::reverse(services); // those who ask come first
    for (auto service : services)
        service->CollectDependencies(services);
    errors.clear();
    ServiceOrder::CheckReaders(services);
    EXPECT_THAT(errors, ElementsAre("Passerby needs Garden, but may start before Profile has read it: it has to say "
                                    "Ready<Garden>."));
    for (auto service : services)
        Detach(service->LoadAsync({}));
    // Gardener's load began before the profile's, and still it sees 7 and not the default 1.
    EXPECT_EQ(gardener.found, 7);
}

TEST_F(ProfileServiceTest, OldSectionsAreBroughtUpInTheOrderOfVersions)
{
    // Garden at 1.3 skips the step to 1.2; Shed names no version and runs all four.
    Put("Garden", R"({"Version":"1.3"})");
    Put("Shed", "{}");
    Process run;
    run.Load();
    EXPECT_THAT(run.garden.hooks, ElementsAre("1.6.4", "1.6.4 again", "1.6.10", "loaded"));
    EXPECT_THAT(run.shed.hooks, ElementsAre("1.2", "1.6.4", "1.6.4 again", "1.6.10", "loaded"));
    EXPECT_EQ(run.garden.Version, ProfileSection::GetBuildVersion());
}

TEST_F(ProfileServiceTest, AnOldSectionWithOneBadValueIsStillAnOldSection)
{
    // Trees can't be read as a number and is reported, but the version and Flowers beside it
    // count.
    Put("Garden", R"({"Version":"1.3","Trees":"many","Flowers":{"Value":8}})");
    // A version that isn't text is treated like none, so all four steps run.
    Put("Shed", R"({"Version":[],"Flowers":{"Value":9}})");
    Process run;
    run.Load();
    EXPECT_THAT(run.garden.hooks, ElementsAre("1.6.4", "1.6.4 again", "1.6.10", "loaded"));
    EXPECT_THAT(run.shed.hooks, ElementsAre("1.2", "1.6.4", "1.6.4 again", "1.6.10", "loaded"));
    EXPECT_EQ(run.garden.Flowers, 8);
    EXPECT_EQ(run.shed.Flowers, 9);
    EXPECT_THAT(errors, Contains(HasSubstr("Garden.json: Trees")));
}

TEST_F(ProfileServiceTest, OneSectionThatFailsToLoadStopsNoOtherAndKeepsItsFile)
{
    Put("Garden", R"({"Trees":5})");
    Put("Shed", R"({"Trees":6})");
    Process run;
    // Set before loading: the step to 1.6.4 throws, so Garden doesn't become ready, is left out of
    // SaveAll, and its file stays as it was put.
    run.garden.failing = "1.6.4";
    run.Load();
    EXPECT_EQ(run.service.State(), ServiceState::Ready);
    EXPECT_TRUE(run.shed.OnSectionReady());
    EXPECT_FALSE(run.garden.OnSectionReady());
    run.service.SaveAll(true);
    EXPECT_THAT(run.saved, ElementsAre("Common", "Shed"));
    EXPECT_EQ(Get("Garden"), R"({"Trees":5})");
    EXPECT_THAT(errors, Contains(HasSubstr("the garden is flooded")));
}

TEST_F(ProfileServiceTest, AFailedWriteIsToldAndTriedAgainAfterAPause)
{
    Process run;
    run.Load();
    // A folder in the place of the temporary file stops every write, for root too.
    auto obstacle = ProfileService::GetSectionPath("Garden", true);
    // The folder holds another one, because an empty folder could simply be removed as if it were
    // the file.
    std::filesystem::create_directories(obstacle / "full");
    run.garden.Flowers = 5;
    run.shed.Flowers = 6;
    EXPECT_THAT(run.SavedAfterFrame(), ElementsAre("Shed"));
    EXPECT_THAT(errors, Contains(HasSubstr("Can't save section Garden. See details below")));
    errors.clear();
    // Ten frames are 0.2 s, within the pause: no new attempt and no new message.
    for (int i = 0; i < 10; ++i)
        EXPECT_TRUE(run.SavedAfterFrame().empty());
    EXPECT_THAT(errors, Each(HasSubstr("as dependency")));
    std::filesystem::remove_all(obstacle);
    for (int i = 0; i < 20; ++i)
        run.SavedAfterFrame();
    EXPECT_THAT(Get("Garden"), HasSubstr(R"("Flowers":{"Value":5})"));
}

TEST_F(ProfileServiceTest, AnOlderWriteThatIsHeardOfLaterDoesNotHideAFailure)
{
    Process run;
    run.Load();
    run.SavedAfterFrame();
    run.garden.Flowers = 5;
    // The write of 5 is finished after this call and the next, but the service hasn't heard of it,
    // since RunPosted comes later.
    FrameLoop::RunFrame(0.02);
    Aside::Finish();
    auto obstacle = ProfileService::GetSectionPath("Garden", true);
    std::filesystem::create_directories(obstacle / "full");
    // Now the write of 6 fails while the good news about 5 is still waiting.
    EXPECT_FALSE(run.service.Commit([&] { run.garden.Flowers = 6; }));
    // The late success of 5 arrives here and mustn't clear the failure of 6, or the retry wouldn't
    // come.
    MainThread::RunPosted();
    EXPECT_TRUE(run.service.IsSavingFailing());
    std::filesystem::remove_all(obstacle);
    for (int i = 0; i < 50; ++i)
        run.SavedAfterFrame();
    EXPECT_THAT(Get("Garden"), HasSubstr(R"("Flowers":{"Value":6})"));
}

TEST_F(ProfileServiceTest, ACommitReachesTheDiskAtOnceAndWhole)
{
    Process run;
    run.Load();
    run.shed.Flowers = 3; // waits for the end of the frame, and may belong to what follows
    // Within a commit even Save(true) and an inner commit are put off, so the inner one returns
    // false and no file of Garden exists yet. At the end Garden goes out once with Trees 2, not
    // with the 1 in between, and Shed goes along with its earlier change.
    EXPECT_TRUE(run.service.Commit([&] {
        run.garden.Trees = 1;
        run.garden.Save(true);
        EXPECT_FALSE(run.service.Commit([&] { run.shed.Save(); }));
        EXPECT_EQ(Get("Garden"), "missing"); // half of the change
        run.garden.Trees = 2;
    }));
    EXPECT_THAT(std::exchange(run.saved, {}), ElementsAre("Garden", "Shed"));
    EXPECT_THAT(Get("Garden"), HasSubstr(R"("Trees":2)"));
    EXPECT_THAT(Get("Shed"), HasSubstr(R"("Flowers":{"Value":3})"));

    EXPECT_THROW(run.service.Commit([] { throw std::runtime_error("no such gift"); }), std::runtime_error);
    std::filesystem::create_directories(ProfileService::GetSectionPath("Garden", true) / "full");
    EXPECT_FALSE(run.service.Commit([&] { run.garden.Save(); }));
    std::filesystem::remove_all(ProfileService::GetSectionPath("Garden", true));
    run.saved.clear();
    // The Garden that failed stays due and goes out with this commit, though the change names just
    // Shed.
    EXPECT_TRUE(run.service.Commit([&] { run.shed.Save(); }));
    EXPECT_THAT(run.saved, ElementsAre("Garden", "Shed"));
}

TEST_F(ProfileServiceTest, LeavingSavesEverythingOnceAFrameUnlessTheDiskIsFull)
{
    Process run;
    run.Load();
    run.SavedAfterFrame();
    // Losing focus and pausing come in the same frame here and write the three sections once.
    run.service.MarkFocusLostAndSave("unfocus");
    run.service.MarkFocusLostAndSave("paused");
    EXPECT_EQ(run.saved.size(), 3u);
    EXPECT_EQ(run.common.PauseTime->ToText(), "2026-03-01T00:00:00.02Z");
    run.SavedAfterFrame();
    run.config.FreeMemoryAlertCount = std::numeric_limits<int>::max();
    run.service.MarkFocusLostAndSave("quit");
    EXPECT_TRUE(run.saved.empty());
    EXPECT_THAT(errors, Contains(HasSubstr("Can't save profile because memory is not enough")));
    // The check for space holds back the saving of the whole profile, not that of one section at
    // once.
    run.garden.Save(true);
    EXPECT_THAT(run.saved, ElementsAre("Garden"));
}

// There may be room again, though not as much as a device should have.
TEST_F(ProfileServiceTest, WhoeverLeavesTriesALastTimeToWriteWhatCouldNotBe)
{
    Process run;
    run.Load();
    run.config.FreeMemoryAlertCount = std::numeric_limits<int>::max();
    auto obstacle = ProfileService::GetSectionPath("Garden", true);
    std::filesystem::create_directories(obstacle / "full");
    run.garden.Flowers = 5;
    EXPECT_TRUE(run.SavedAfterFrame().empty());
    std::filesystem::remove_all(obstacle);
    // The limit alone would keep this from writing. Garden still goes out because its earlier
    // write failed, while Common and Shed don't.
    run.service.MarkFocusLostAndSave("quit");
    EXPECT_THAT(run.saved, ElementsAre("Garden"));
}

TEST_F(ProfileServiceTest, WhatHasNotChangedIsNotWrittenAgain)
{
    Process run;
    run.Load();
    run.service.SaveAll(true);
    auto longAgo = std::filesystem::file_time_type();
    for (auto name : {"Garden", "Shed"})
        std::filesystem::last_write_time(ProfileService::GetSectionPath(name), longAgo);
    // Changing Trees asks for nothing, so SaveAll must find the difference itself; Shed equals
    // what it last wrote and its file keeps the old time.
    run.garden.Trees = 5;
    run.service.SaveAll(true);
    EXPECT_THAT(Get("Garden"), HasSubstr(R"("Trees":5)"));
    EXPECT_EQ(std::filesystem::last_write_time(ProfileService::GetSectionPath("Shed")), longAgo);
}

TEST_F(ProfileServiceTest, NothingIsWrittenBeforeLoadingOrAfterClearing)
{
    Process run;
    run.container->Build();
    run.service.SaveAll(true);
    EXPECT_THAT(errors, Contains(HasSubstr("Can't save profile because State is Disabled")));
    Detach(run.native.LoadAsync({}));
    // The profile now knows its dependencies but hasn't loaded, so a save here would write
    // defaults that nobody has read or chosen.
    run.service.CollectDependencies({});
    run.service.SaveAll(true);
    EXPECT_EQ(Get("Garden"), "missing");
    run.LoadServices();
    run.service.SaveAll(true);
    EXPECT_NE(Get("Garden"), "missing");
    // The sections still live in memory after this, and SaveAll must not bring their files back.
    run.service.ClearProfile();
    run.service.SaveAll(true);
    EXPECT_EQ(Get("Garden"), "missing");
}

TEST_F(ProfileServiceTest, ARestoredSnapshotIsNotOverwrittenByWhatWasJustBeingSaved)
{
    Process run;
    run.Load();
    auto& handler = run.container->Bind<ProfileMoqRuntimeSaveLoadHandler>();
    run.container->Inject(handler);
    auto slowDisk = SlowDisk();
    run.garden.Flowers = 5;
    // The write of 5 now waits behind the slow disk and may still be pending when the handler is
    // told of the load.
    FrameLoop::RunFrame(0.02);
    handler.BeforeLoad("old days");
    Put("Garden", "restored");
    Aside::Finish();
    // Neither that pending write nor the save on quitting may replace the restored file.
    run.service.MarkFocusLostAndSave("quit");
    EXPECT_EQ(Get("Garden"), "restored");
}

TEST_F(ProfileServiceTest, WhatIsSavedAtOnceIsNotOverwrittenByWhatWasJustBeingSaved)
{
    Process run;
    run.Load();
    auto slowDisk = SlowDisk();
    run.garden.Flowers = 5;
    FrameLoop::RunFrame(0.02);
    // The commit of 6 must win although the older write of 5 may still be queued when it begins.
    EXPECT_TRUE(run.service.Commit([&] { run.garden.Flowers = 6; }));
    Aside::Finish();
    EXPECT_THAT(Get("Garden"), HasSubstr(R"("Flowers":{"Value":6})"));
}

TEST_F(ProfileServiceTest, SavingAtOnceDoesNotWaitForPictures)
{
    Process run;
    run.Load();
    std::promise<void> saved;
    bool isSavedMeanwhile = false;
    Detach(Aside::Do([&] { // a picture that takes long
        // Waits for the commit to be done. If saving shared this thread, the commit would wait for
        // the job and the job for the commit, until the 5 seconds are over and the flag stays
        // false.
        isSavedMeanwhile = saved.get_future().wait_for(std::chrono::seconds(5)) == std::future_status::ready;
    }));
    run.garden.Flowers = 7;
    EXPECT_TRUE(run.service.Commit([&] { run.garden.Save(); }));
    saved.set_value();
    Aside::Finish();
    EXPECT_TRUE(isSavedMeanwhile);
    EXPECT_THAT(Get("Garden"), HasSubstr("7"));
}

TEST_F(ProfileServiceTest, TheBuildDecidesTheEnvironmentOfAFirstRun)
{
    struct {
        const char* build;
        Orbisk::Environment first, later; // when the file says Offline
        OverlayModuleState overlay;
    } cases[] = {
        {R"({"BUILD_TYPE":"Development","ENVIRONMENT":"Staging"})", Orbisk::Environment::Staging,
         Orbisk::Environment::Offline, OverlayModuleState::BACKGROUND},
        {R"({"BUILD_TYPE":"Development","ENVIRONMENT":"Production"})", Orbisk::Environment::Production,
         Orbisk::Environment::Offline, OverlayModuleState::BACKGROUND},
        {R"({"BUILD_TYPE":"Release","ENVIRONMENT":"Production"})", Orbisk::Environment::Production,
         Orbisk::Environment::Production, OverlayModuleState::OFF},
    };
    for (auto& [build, first, later, overlay] : cases) {
        BuildInfo::Load(build);
        for (bool isFirst : {true, false}) {
            std::filesystem::remove_all(ProfileService::ProfilesDirectory());
            // Env 2 is Offline. The minutes show that the file was read, even where a release
            // build sets its Env aside for Production.
            if (!isFirst)
                Put("Common", R"({"Env":{"Value":2},"DayOneSessionPlayMinutes":{"Value":7}})");
            Process run;
            run.Load();
            EXPECT_EQ(run.common.Env, isFirst ? first : later) << build;
            EXPECT_EQ(run.common.OverlayAudioState, overlay) << build;
            EXPECT_EQ(run.common.DayOneSessionPlayMinutes, isFirst ? 0 : 7);
        }
    }
}

TEST_F(ProfileServiceTest, PlayTimeStillGrowsAfterDaysOfPlay)
{
    Process run;
    run.Load();
    // At 1e7 neighbouring floats lie 1 apart, so adding 0.02 to the float itself would be lost.
    // 200 frames of 0.02 s must still add 4.
    run.common.TotalPlayTime = 1e7f;
    for (int i = 0; i < 200; ++i)
        FrameLoop::RunFrame(0.02);
    EXPECT_NEAR(run.common.TotalPlayTime, 1e7 + 4, 1);
}

TEST_F(ProfileServiceTest, TheCommonProfileTakesOverWhatOlderBuildsSaved)
{
    // PassedLevels and RepeatLevel move into LevelsInfo as common and repeat; the chest points and
    // the gift's date move to new names. Session isn't taken over: it is -1 after loading, not 5.
    Put("Common", R"({"PassedLevels":{"Value":42},"RepeatLevel":{"Value":3},"LevelsCount":120,"Music":{"Value":2},
                      "ProgressChestPoints":{"Value":8},"DailyGiftAvailableDate":{"Value":"2026-01-01T00:00:00Z"},
                      "Session":{"Value":5}})");
    Process run;
    run.Load();
    auto& modes = *run.common.LevelsInfo;
    EXPECT_EQ(modes["common"].PassedLevels, 42);
    EXPECT_EQ(modes["common"].LevelsCount, 120);
    EXPECT_EQ(modes["repeat"].PassedLevels, 3);
    EXPECT_EQ(run.common.Music, AudioState::Enabled);
    EXPECT_EQ(run.common.ProgressChestLastPoints, 8);
    EXPECT_EQ(run.common.DailyGiftAvailabilityDate->Year(), 2026);
    EXPECT_EQ(run.common.Session, -1);
    EXPECT_TRUE(run.SavedAfterFrame().empty()); // repairs ask for no save
    run.common.PurchasesCounter = 1;
    EXPECT_TRUE(run.SavedAfterFrame().empty());
    run.common.ViewedNews.Add("news");
    EXPECT_THAT(run.SavedAfterFrame(), ElementsAre("Common"));
    EXPECT_THAT(Get("Common"), testing::Not(HasSubstr("Session\"")));
}

} // namespace Corvanne::Core
