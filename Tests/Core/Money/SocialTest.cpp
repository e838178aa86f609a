/*
 * Plays the ways out of the game: rating, writing a letter, sharing and opening links. Each test
 * sets the configuration, calls the service, taps through the popups by name and then compares
 * reports, opened address and result. Leaving for another program is simulated by taking away
 * focus or by pausing the application, and playing frames gives the popups time to follow one
 * another.
 */
#include "Tests/Core/Money/SocialFixture.hpp"

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using SocialTest = SocialFixture;

// One way through the rating, with the settings before it, the buttons tapped in order and what is
// expected at the end. The reports must never be empty, because the last one also decides whether
// the rating counts as accepted.
struct Rating {
    const char* name;
    bool wasInStore, asksFirst, offersHelp;
    std::vector<const char*> taps;
    bool mailOpens;
    std::vector<std::string> sent;
    const char* opened; // how the address begins
};

TEST_F(SocialTest, ARatingEndsAsThePlayerWants)
{
    const std::string contact = "contact_us_tapped source=rate_review", shown = "rate_review_shown result=";
    // In the third row the custom question is switched off, yet "Yes" is tapped: a player who has
    // accepted before is asked first all the same, and is then led to the store's page. In the
    // last two rows the first "No" refuses the rating and "Yes" accepts the offer of help.
    for (auto& rating : {
             Rating{"the store asks at once", false, false, true, {}, false, {shown + "store_open"}, "file://"},
             Rating{"the question first", false, true, true, {"Yes"}, false, {shown + "store_open"}, "file://"},
             Rating{"from the second time on the store's page",
                    true,
                    false,
                    true,
                    {"Yes"},
                    false,
                    {shown + "store_open"},
                    "market://details?id=com.corvanne.pimbrel"},
             Rating{"neither stars nor help", false, true, true, {"No", "No"}, false, {shown + "closed"}, ""},
             Rating{"no help to be had", false, true, false, {"No"}, false, {shown + "closed"}, ""},
             Rating{"a letter", false, true, true, {"No", "Yes"}, true, {contact, shown + "mail_open"}, "mailto:"},
             Rating{"no mail program",
                    false,
                    true,
                    true,
                    {"No", "Yes", "Ok"},
                    false,
                    {contact, shown + "mail_not_found"},
                    "mailto:"},
         }) {
        SCOPED_TRACE(rating.name);
        profile.RateUsAccepted = rating.wasInStore;
        config.RateUsCustomPopup = rating.asksFirst;
        config.RateUsSupportEnabled = rating.offersHelp;
        // Reports and log pile up otherwise, and the first address of an earlier row would be
        // found again.
        reports.sent.clear();
        infos.clear();
        auto result = social->OpenRateUsPopup();
        for (auto tap : rating.taps)
            Tap(tap);
        // Losing focus is the sign that a mail program has opened, so it must come soon after the
        // tap. In the last row focus stays, and within the 60 frames that Tap waits the alert with
        // "Ok" is there.
        PlayFrames(rating.mailOpens ? 15 : 60); // until the popup has gone
        Application::SetFocus(!rating.mailOpens);
        PlayFrames(30);
        Application::SetFocus(true);
        EXPECT_TRUE(result.IsFinished());
        EXPECT_EQ(reports.sent, rating.sent);
        EXPECT_THAT(Opened(), testing::StartsWith(rating.opened));
        EXPECT_EQ(profile.RateUsAccepted, rating.sent.back().ends_with("store_open"));
    }
    // Without a link "Yes" has nowhere to lead. That is told in the report alone and is no error.
    config.RateUsLinkAndroid.clear();
    profile.RateUsAccepted = true;
    Detach(social->OpenRateUsPopup());
    Tap("Yes");
    PlayFrames(60);
    EXPECT_EQ(reports.sent.back(), shown + "invalid_url");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(SocialTest, ALetterTellsWhatTheMakersNeedToKnow)
{
    Application::SetDevice("Phone+", "System 1");
    userInfo.CountryCode = "DE";
    auto letter = social->OpenContactUs(ContactSource::Settings);
    // The body begins with three encoded line breaks, which leave room above the technical
    // details. Reserved characters are encoded as well: the plus of "Phone+" becomes %2b.
    EXPECT_THAT(Opened(), testing::AllOf(testing::StartsWith("mailto:support@corvanne.example?subject=Pimbrel&body="),
                                         testing::HasSubstr(
                                             "%0d%0a%0d%0a%0d%0aApp%20Name%3a%20Pimbrel%0d%0aApp%20Version%3a%20")));
    EXPECT_THAT(Opened(), testing::HasSubstr("OS%20Version%3a%20System%201%0d%0aDevice%3a%20Phone%2b%0d%0a"
                                             "Country%3a%20DE%0d%0aClientId%3a%20"));
    // Here the application is paused and resumed instead of losing focus, and that counts as a
    // letter opened too.
    Application::SetPaused(true);
    PlayFrames(1);
    Application::SetPaused(false);
    EXPECT_EQ(letter.Get(), ContactUsResult::Success);
}

TEST_F(SocialTest, OnlyAShareThatReachedSomebodyIsLogged)
{
    // The name is cut at the slash and then loses everything up to its first dot:
    // "org.mail.app/Send" gives "org.mail.app" and then "mail.app". With nothing before the slash,
    // as in "/Send", the text stays whole.
    for (auto [target, told] :
         {std::pair("com.chat/Send", "chat"), std::pair("org.mail.app/Send", "mail.app"),
          std::pair("mail/Send", "mail"), std::pair("/Send", "/Send"), std::pair("clipboard", "clipboard")}) {
        reports.sent.clear();
        sheet.answer = {ShareResult::Shared, target};
        Detach(social->OpenShareApp());
        EXPECT_THAT(reports.sent, ElementsAre(std::string("sharing_tapped result=") + told + " source=settings"));
    }
    reports.sent.clear();
    sheet.answer = {ShareResult::NotShared, "com.chat/Send"};
    Detach(social->OpenShareApp());
    EXPECT_THAT(reports.sent, IsEmpty());
}

TEST_F(SocialTest, NothingIsOfferedThatHasNoAddress)
{
    config.MailAddress.clear();
    config.ShareLinkAndroid.clear();
    // The sheet would answer that it was shared, so NotShared shows that the missing link decides.
    sheet.answer = {ShareResult::Shared, "clipboard"};
    EXPECT_EQ(social->OpenShareApp().Get(), ShareResult::NotShared);
    config.RateUsCustomPopup = true;
    auto rating = social->OpenRateUsPopup();
    Tap("No");
    PlayFrames(60);
    EXPECT_EQ(rating.Get(), RateReviewResult::Closed) << "without the question whether help is needed";
}

TEST_F(SocialTest, TheLinksLeadToPagesThatComeWithTheGame)
{
    ConfigHelper::PopulateFromCatalogTo(config);
    auto expectPage = [&](auto open) {
        infos.clear();
        open();
        // A failed assertion ends only this lambda, and the other pages are still tried.
        ASSERT_THAT(Opened(), testing::StartsWith("file:///"));
        EXPECT_TRUE(std::filesystem::exists(Opened().substr(7))) << Opened();
    };
    expectPage([&] { social->OpenTermsOfUse(); });
    expectPage([&] { social->OpenPrivacyPolicy(); });
    // With the custom question off, a first rating opens its page without a tap.
    config.RateUsCustomPopup = false;
    expectPage([&] { Detach(social->OpenRateUsPopup()); });
    PlayFrames(40);
    EXPECT_THAT(reports.sent, ElementsAre("links_tapped type=terms", "links_tapped type=privacy_policy",
                                          "rate_review_shown result=store_open"));
}

} // namespace

} // namespace Corvanne::Core
