/*
 * Sets up the social service with its popups, analytics and a scripted share sheet, so that tests
 * can tap buttons by name and read what was reported and what was opened. Configuration and
 * bindings come first, then the container is built, and only then are the texts and reports
 * loaded. Opened addresses are read from the log lines, so a test with several steps has to clear
 * these in between.
 */
#pragma once

#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Social/ContactUsAlertPanel.hpp"
#include "Core/Money/Social/RateUsNativeWrapper.hpp"
#include "Core/Money/Social/SocialService.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/SystemPanels/RatePopup.hpp"
#include "Core/Panels/SystemPanels/SupportPopup.hpp"
#include "Tests/Core/Base/Reports.hpp"
#include "Tests/Core/Panels/PanelsTest.hpp"

namespace Corvanne::Core {

struct TestShareSheet final : Object, IShareSheet {
    // Read when Share is called, so it has to be set beforehand. The task is already finished, and
    // a share therefore needs no frames.
    ShareAnswer answer;
    Task<ShareAnswer> Share(std::string) override { return FinishedTask(answer); }
};

// What leads out of the game, with the game's own popups. Whatever is opened outside stands in the log.
struct SocialFixture : PanelsTest {
    StringTableLocalizer& localizer = container->Bind<StringTableLocalizer>();
    SocialConfig& config = container->Bind<SocialConfig>();
    UserInfo& userInfo = container->Bind<UserInfo>();
    Reports& reports = container->Bind<Reports>();
    TestShareSheet& sheet = container->Bind<TestShareSheet>();
    // Null until the constructor body binds the service, after the panels and services bound
    // there.
    SocialService* social = nullptr;

    SocialFixture()
    {
        config.MailAddress = "support@corvanne.example";
        config.ShareLinkAndroid = "https://corvanne.example/pimbrel";
        container->Bind<CommonConfig>();
        container->Bind<AnalyticsConfig>();
        container->Bind<AnalyticsProfile>();
        container->Bind<AnalyticsService>();
        BindPanel<RatePopup>(*container, "Templates/Panels/Rate.json");
        BindPanel<SupportPopup>(*container, "Templates/Panels/Support.json");
        BindPanel<ContactUsAlertPanel>(*container, "Templates/Panels/ContactUsAlert.json");
        container->Bind<RateUsNativeWrapper>();
        container->Bind<ContactUsService>();
        social = &container->Bind<SocialService>();
        container->Build();
        Detach(localizer.LoadAsync({}));
        // The language is selected after the load has been started and before any popup can be
        // opened.
        localizer.Tables().Select("en");
        Detach(reports.LoadAsync({}));
    }
    ~SocialFixture() override
    {
        reports.Dispose();
        localizer.Dispose();
    }
    // Waits before: for a popup that comes after another, or after a moment of silence.
    void Tap(const char* name)
    {
        PlayFrames(60);
        auto node = World::FindActive(name);
        // A fatal assertion leaves only this method, not the test that called it, and it needs a
        // void return type. The click below is skipped if no active node has the name.
        ASSERT_NE(node, nullptr) << name;
        node->Require<Button>().Click();
    }
    std::string Opened() const
    {
        // The first match wins, so an older line hides a newer one unless the log was cleared. The
        // 6 is the length of the prefix: "Opens mailto:x" gives "mailto:x", and without a match
        // the result is empty.
        for (auto& line : infos)
            if (line.starts_with("Opens "))
                return line.substr(6);
        return {};
    }
};

} // namespace Corvanne::Core
