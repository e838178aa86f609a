/*
 * Plays through a rewarded video from request to answer and checks what the player is left with,
 * once for a video that pays and three times for one that does not come. AskForVideo starts with a
 * balance of 2, so 3 afterwards means paid and 2 means not. Either way the game must run again at
 * normal speed.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/Advertisement/AdsCountdownPanel.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Core::CampaignResult;

struct AdvertisementsTest : GameTest {
    AdvertisementsTest() { WaitForBoard(); }

    // The file is written between quitting and launching, so that the new run starts with these
    // settings.
    void LaunchWith(const char* outsideServices)
    {
        Quit();
        data.Write("OutsideServices.json", outsideServices);
        Launch();
        WaitForBoard();
    }
    // Returns while the request is still open; the test then decides how the video goes and looks
    // at the same task again.
    Task<CampaignResult> AskForVideo()
    {
        Offer(Video("test", "hop"));
        Own(BaseCurrencyType::Transfer, 2);
        auto answer = Get<Core::QuellonService>().RequestCampaign("test");
        Play(0.3);
        return answer;
    }
    // The request ends after the popup has been confirmed, so "Ok" comes first. The checks at the
    // end make sure that neither stopped time nor blocked input outlives the failure.
    void ExpectApology(const Task<CampaignResult>& answer)
    {
        WaitFor("RewardLoadErrorPopup").FindDeep("Ok")->Require<Button>().Click();
        Play(0.5);
        ASSERT_TRUE(answer.IsFinished());
        EXPECT_EQ(answer.Get(), CampaignResult::Failed);
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 2);
        EXPECT_EQ(Time::Scale(), 1);
        EXPECT_FALSE(EventSystem::IsBlocked());
    }
};

TEST_F(AdvertisementsTest, ACardPaysHoweverLongItStands)
{
    auto answer = AskForVideo();
    auto gameTime = Time::Now();
    WaitFor("TestAdvertisement").Require<Core::AdsCountdownPanel>().UpdateArguments({.Seconds = 20});
    // Of the card's 20 seconds 18 pass without an answer; 2.5 more go beyond the end, and the
    // reward is paid.
    Play(18);
    EXPECT_FALSE(answer.IsFinished());
    EXPECT_NEAR(Time::Now(), gameTime, 0.1); // nothing goes on behind it
    Play(2.5);
    ASSERT_TRUE(answer.IsFinished());
    EXPECT_EQ(answer.Get(), CampaignResult::Applied);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 3);
    EXPECT_EQ(Get<Core::CommonProfile>().RewardedVideoCounter, 1);
    EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(AdvertisementsTest, WhoeverGetsNoVideoIsToldSo)
{
    auto answer = AskForVideo();
    WaitFor("TestAdvertisement").FindDeep("Fail")->Require<Button>().Click();
    ExpectApology(answer);
    EXPECT_THAT(errors, testing::ElementsAre("Failed to show RewardVideo with id test_rewarded"));
    // Emptied between the rounds, so that each one is judged by its own errors.
    errors.clear();

    LaunchWith(R"({"Failing": ["Applovin"]})");
    answer = AskForVideo();
    ExpectApology(answer);
    EXPECT_THAT(errors, testing::Each(testing::HasSubstr("There is no advertisement")));
    errors.clear();

    LaunchWith(R"({"AdvertisementsAnswer": false})");
    answer = AskForVideo();
    // Here no answer ever comes, so a time limit has to end the wait: the popup is still missing
    // after 3 seconds and there half a second later.
    Play(3);
    EXPECT_FALSE(World::FindActive("RewardLoadErrorPopup"));
    Play(0.5);
    EXPECT_TRUE(World::FindActive("RewardLoadErrorPopup"));
    ExpectApology(answer);
    EXPECT_THAT(
        *Utilities::SafeFile::Read(data.path / "Logs/Crashes.log"),
        testing::AllOf(testing::HasSubstr("MaxSdk not responding."), testing::HasSubstr("last_ad_format: REWARDED")));
    errors.clear();
}

} // namespace Corvanne::Pimbrel
