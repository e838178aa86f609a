/*
 * Tests how a start asks about the terms and about data consent, and what the outside services are
 * told afterwards. Load makes a service and leaves its load running while the test plays frames
 * and taps buttons. Answers are kept in the shared profile, which is how a service made later
 * knows what an earlier one was told. Messages to the services are read back from a log file, and
 * reports from reports.sent. Files and bindings are set up before the service under test is
 * loaded.
 */
#include "Core/Base/Device/DesktopNativeWrapper.hpp"
#include "Core/Base/Device/MoqNativeWrapper.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Outside/Attribution/LocalAdjustSdk.hpp"
#include "Core/Outside/Consent/ConsentLayerPanel.hpp"
#include "Core/Outside/Consent/Gdpr.hpp"
#include "Core/Outside/Consent/LocalConsentPlatform.hpp"
#include "Core/Outside/Consent/NativeGdprPanel.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Consent/UsercentricsConsent.hpp"
#include "Core/Outside/Firebase/LocalFirebase.hpp"
#include "Core/Outside/OutsideServices.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Core/Panels/SystemPanels/FullscreenSpinner.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"
#include "Tests/Core/Money/SocialFixture.hpp"

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// A phone with a dialog of its own for the question.
struct PhoneWithDialog final : MoqNativeWrapper {
    // Static, because NativeService takes the wrapper over while the test still needs its
    // callbacks; the dialog also outlasts the wrapper when that is replaced.
    static inline NativeGdprDialog shown;
    void ShowGdpr(NativeGdprDialog dialog) override { shown = std::move(dialog); }
};

// A consent platform that never answers.
struct SilentPlatform final : Object, IConsentPlatform {
    // Left open for the test, which settles it after the service has stopped waiting.
    CompletionSource<ConsentReadyStatus> answer;
    Task<ConsentReadyStatus> Initialize(std::string) override { return answer.GetTask(); }
    Task<ConsentUserResponse> ShowFirstLayer() override { return FinishedTask(ConsentUserResponse()); }
};

struct ConsentTest : SocialFixture {
    ConsentTest()
    {
        // A fixed midnight, so that tests counting hours and days do not depend on when they run.
        Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 3 / 1));
        for (auto [id, file] :
             {std::pair(PanelIds::StaticSplash, "StaticSplash"), std::pair(PanelIds::AppSplash, "AppSplash"),
              std::pair(PanelIds::ConsentBackground, "ConsentBackground"), std::pair(PanelIds::Loading, "Loading"),
              std::pair(PanelIds::Spinner, "Spinner")})
            BindPanel<Panel>(*container, ("Templates/Panels/" + std::string(file) + ".json").c_str(), id);
        BindPanel<GdprPanelBase>(*container, "Templates/Panels/Gdpr.json", PanelIds::Gdpr);
        BindPanel<ConsentLayerPanel>(*container, "Templates/Panels/ConsentLayer.json");
        BindPanel<ErrorPanel>(*container, "Templates/Panels/Error.json", PanelIds::Error);
        container->Bind<SystemView>();
        container->Bind<FullscreenSpinner>();
    }
    // As a start does: a fresh service that loads.
    template <class T>
    std::shared_ptr<T> Load()
    {
        auto service = container->Make<T>();
        // The load is not awaited here: where a question is asked, it ends after the caller has
        // played frames and given an answer.
        Detach(service->LoadAsync({}));
        return service;
    }
    // Gives the whole log, or an empty text if it cannot be read. Earlier messages stay in it, so
    // a check that some text is missing has to come before the step that writes it.
    std::string Sent() const { return Utilities::SafeFile::Read(data.path / "Logs/Analytics.jsonl").value_or(""); }
};

TEST_F(ConsentTest, TheTermsAreAskedAboutUntilTheAnswerIsYes)
{
    struct Start {
        GdprState before;
        const char* tap; // nothing for the Back key
        GdprState after;
    };
    // The last row has to end in Applied, since the check after the loop loads the service once
    // more and expects no question.
    for (auto& start : {Start{GdprState::NotAsked, "NotNow", GdprState::Declined},
                        Start{GdprState::Declined, nullptr, GdprState::Declined},
                        Start{GdprState::Declined, "Play", GdprState::Applied}}) {
        profile.Gdpr = start.before;
        reports.sent.clear();
        auto question = Load<Gdpr>();
        PlayFrames(60); // 0.5 seconds, and until the panel stands
        start.tap ? Tap(start.tap) : PressBack();
        PlayFrames(60);
        EXPECT_EQ(question->State(), ServiceState::Ready);
        EXPECT_EQ(profile.Gdpr, start.after);
        EXPECT_THAT(reports.sent, ElementsAre("privacy_policy_shown", "privacy_policy"));
        EXPECT_NE(World::FindActive("ConsentBackground"), nullptr) << "the next question may follow";
        // The terms leave their background standing after the answer; loading UserConsent is what
        // takes it away.
        Load<UserConsent>();
        PlayFrames(30);
        EXPECT_EQ(World::FindActive("ConsentBackground"), nullptr);
    }
    reports.sent.clear();
    EXPECT_EQ(Load<Gdpr>()->State(), ServiceState::Ready) << "at once";
    EXPECT_THAT(reports.sent, IsEmpty());
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ConsentTest, AQuestionThatCannotBeShownDoesNotCoverTheGame)
{
    // There is no such template, so the panel cannot be made. The load fails and the profile keeps
    // NotAsked, from which a later start asks again, as the first row of the test above shows.
    RebindPanel<GdprPanelBase>(*container, Utilities::AssetReference{"Templates/Nothing.json", {}}, PanelIds::Gdpr);
    auto question = Load<Gdpr>();
    PlayFrames(60);
    EXPECT_EQ(question->State(), ServiceState::Failed);
    EXPECT_EQ(profile.Gdpr, GdprState::NotAsked);
    Load<UserConsent>();
    PlayFrames(30);
    EXPECT_EQ(World::FindActive("ConsentBackground"), nullptr);
    // Each also holds for an empty list, so this rules out other errors without demanding one.
    EXPECT_THAT(errors, testing::Each(HasSubstr("Templates/Nothing.json")));
}

TEST_F(ConsentTest, ThePhonesOwnDialogAsksAsWell)
{
    auto& native = container->Bind<NativeService>();
    native.Wrapper = std::make_unique<PhoneWithDialog>();
    auto& panel = World::Add(Node::Create("Dialog")).Add<NativeGdprPanel>();
    container->Inject(panel);
    auto answer = panel.ShowAndWaitForResult();
    auto& dialog = PhoneWithDialog::shown;
    EXPECT_EQ(dialog.Title, localizer.Translate("consent.dialog.title"));
    EXPECT_THAT(dialog.Message, testing::AllOf(HasSubstr(R"(<a href="terms">)"), HasSubstr(R"(<a href="privacy">)")));
    // The callbacks come from another thread. The join ends the three calls before the next check,
    // so an empty list there means that the reports wait for the main thread, not that the taps
    // are late.
    std::jthread([&] { dialog.LinkClicked("terms"), dialog.LinkClicked("privacy"), dialog.PlayClicked(); }).join();
    EXPECT_THAT(reports.sent, IsEmpty()) << "the game lives on its main thread";
    PlayFrames(3);
    EXPECT_THAT(reports.sent, ElementsAre("links_tapped type=terms", "links_tapped type=privacy_policy"));
    ASSERT_TRUE(answer.IsFinished());
    EXPECT_EQ(answer.Get(), GdprState::Applied);

    // Where there is none, the start must hear of it.
    native.Wrapper = std::make_unique<DesktopNativeWrapper>();
    EXPECT_THROW(panel.ShowAndWaitForResult().Get(), std::logic_error);
}

TEST_F(ConsentTest, WhereNobodyHasToBeAskedTheServicesAreToldAtOnceWhatTheTermsAllow)
{
    container->Bind<OutsideServices>();
    container->Bind<LocalFirebase>();
    container->Bind<LocalConsentPlatform>();
    container->Bind<LocalAdjustSdk>();
    // With nothing more to ask, the terms alone decide: Declined is sent as denied, Applied as
    // granted.
    profile.Gdpr = GdprState::Declined;
    Load<UsercentricsConsent>();
    EXPECT_THAT(Sent(), HasSubstr(R"("to":"Firebase","consent":{"analytics_storage":"denied")"));
    EXPECT_THAT(Sent(), Not(HasSubstr("granted")));
    profile.Gdpr = GdprState::Applied;
    Load<UsercentricsConsent>();
    EXPECT_THAT(Sent(), HasSubstr(R"("to":"Firebase","consent":{"analytics_storage":"granted")"));
    // npa runs against ad_personalization: 0 beside 1 here, 1 beside 0 after the refusal in a
    // later test.
    EXPECT_THAT(Sent(), HasSubstr(R"("google_dma":{"eea":"0","ad_personalization":"1","ad_user_data":"1","npa":"0"})"));
    EXPECT_THAT(reports.sent, IsEmpty());
    EXPECT_EQ(profile.PresentationConsentCount, 0);
}

TEST_F(ConsentTest, AFullDiskKeepsNobodyFromTheGame)
{
    // A plain file named Logs keeps the log from being written below it. The service must still be
    // Ready, without a frame being played, and warn once.
    data.Write("Logs", "a file where the folder should be");
    container->Bind<OutsideServices>();
    container->Bind<LocalFirebase>();
    container->Bind<LocalConsentPlatform>();
    container->Bind<LocalAdjustSdk>();
    EXPECT_EQ(Load<UsercentricsConsent>()->State(), ServiceState::Ready);
    EXPECT_THAT(warnings, ElementsAre(HasSubstr("Logs"))) << "two services were told, and the problem is one";
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ConsentTest, ARefusalIsAskedAboutAgainOnTwoLaterDays)
{
    data.Write("OutsideServices.json", R"({"ConsentRequired": true, "Country": "DE"})");
    container->Bind<OutsideServices>();
    // The terms are accepted beforehand, so what is denied below comes from the consent layer.
    profile.Gdpr = GdprState::Applied;
    auto& firebase = container->Bind<LocalFirebase>();
    container->Bind<LocalConsentPlatform>();
    container->Bind<LocalAdjustSdk>();
    // Plays one start, hoursLater after the call before, and returns whether the layer came up.
    // The answer is tapped only if it did, so calls that expect no question can pass an empty
    // text.
    auto asks = [&](double hoursLater, const char* answer) {
        Time::Advance(hoursLater * 3600);
        auto consent = Load<UsercentricsConsent>();
        PlayFrames(30);
        bool isAsked = World::FindActive("ConsentLayer") != nullptr;
        if (isAsked)
            Tap(answer);
        PlayFrames(30);
        EXPECT_EQ(consent->State(), ServiceState::Ready);
        return isAsked;
    };
    // The hours add up: the calls stand at 0, 23, 24, 48 and 288 hours. At 23 it is too soon, at
    // 24 and 48 the layer comes again, and at 288 the first question and its two repeats are used
    // up.
    EXPECT_TRUE(asks(0, "DenyAll"));
    firebase.LogEvent("after_refusal", {});
    EXPECT_THAT(Sent(), Not(HasSubstr("after_refusal")));
    EXPECT_THAT(Sent(), HasSubstr(R"("google_dma":{"eea":"1","ad_personalization":"0","ad_user_data":"0","npa":"1"})"));
    EXPECT_FALSE(asks(23, ""));
    EXPECT_TRUE(asks(1, "Save"));
    EXPECT_TRUE(asks(24, "DenyAll"));
    EXPECT_FALSE(asks(240, ""));
    EXPECT_THAT(reports.sent,
                ElementsAre("cmp_show outcome=denyall source=applaunch", "cmp_show outcome=granular source=repeat",
                            "cmp_show outcome=denyall source=repeat"));

    // The settings lead there at any time.
    auto consent = Load<UsercentricsConsent>();
    EXPECT_TRUE(consent->CheckRequiredAtLocationAsync({}).Get());
    Detach(consent->ShowPrivacyOptionsForm({}));
    Tap("AcceptAll");
    PlayFrames(30);
    EXPECT_EQ(reports.sent.back(), "cmp_show outcome=acceptall source=settings");
    // Still 3, although the layer was shown a fourth time: opening it from the settings does not
    // count.
    EXPECT_EQ(profile.PresentationConsentCount, 3);
    EXPECT_EQ(profile.ConsentStatus, ConsentInteraction::AcceptAll);
    firebase.LogEvent("after_consent", {});
    EXPECT_THAT(Sent(), HasSubstr("after_consent"));
}

TEST_F(ConsentTest, NothingIsAConsentButAYes)
{
    data.Write("OutsideServices.json", R"({"ConsentRequired": true, "Country": "DE"})");
    container->Bind<OutsideServices>();
    container->Bind<LocalFirebase>();
    container->Bind<LocalConsentPlatform>();
    container->Bind<LocalAdjustSdk>();
    profile.Gdpr = GdprState::Applied;
    EXPECT_FALSE(DataConsent::IsGiven(profile)) << "agreeing to the terms answers no other question";
    auto consent = Load<UsercentricsConsent>();
    PlayFrames(30);
    ASSERT_NE(World::FindActive("ConsentLayer"), nullptr);
    EXPECT_FALSE(DataConsent::IsGiven(profile)) << "whoever kills the game now finds that in the next run";

    struct Answer {
        const char* tap; // nothing for the Back key
        bool isGiven;
    };
    // The first answer goes to the layer of the start, the later ones to the layer opened at the
    // end of the round before. Back leaves the last answer as it was: false before there is one,
    // true after AcceptAll, false after DenyAll. Save tapped by itself is no consent.
    for (auto [tap, isGiven] : {Answer{nullptr, false}, Answer{"AcceptAll", true}, Answer{nullptr, true},
                                Answer{"DenyAll", false}, Answer{nullptr, false}, Answer{"Save", false}}) {
        tap ? Tap(tap) : PressBack();
        PlayFrames(30);
        EXPECT_EQ(DataConsent::IsGiven(profile), isGiven) << (tap ? tap : "Back");
        std::stop_source settings;
        Detach(Ignore(consent->ShowPrivacyOptionsForm(settings.get_token())));
        settings.request_stop(); // they may be gone before the answer comes
        PlayFrames(30);
    }
}

TEST_F(ConsentTest, APlatformThatIsTooSlowHoldsNobodyUpAndIsHeardLater)
{
    profile.Gdpr = GdprState::Applied;
    container->Bind<OutsideServices>();
    container->Bind<LocalFirebase>();
    container->Bind<LocalAdjustSdk>();
    auto& platform = container->Bind<SilentPlatform>();
    auto consent = Load<UsercentricsConsent>();
    // After 490 frames the service still waits and 20 more end the wait, so its limit lies between
    // 490 and 510 frames.
    PlayFrames(490);
    EXPECT_EQ(consent->State(), ServiceState::Initializing);
    PlayFrames(20);
    EXPECT_EQ(consent->State(), ServiceState::Ready);
    EXPECT_THAT(Sent(), HasSubstr(R"("analytics_storage":"denied")")) << "there may be more to ask";
    EXPECT_FALSE(DataConsent::IsGiven(profile));
    // The late answer says that nothing is required here. The accepted terms are then enough for
    // the consent that was withheld while the answer was open.
    platform.answer.TrySet(ConsentReadyStatus{{}, false, "US"});
    EXPECT_FALSE(consent->CheckRequiredAtLocationAsync({}).Get());
    EXPECT_TRUE(DataConsent::IsGiven(profile));
}

} // namespace

} // namespace Corvanne::Core
