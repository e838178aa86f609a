/*
 * Checks where the badges of limited offers stand in the menu, what they read and how one opens.
 * Each layout is written into the remote config and synced, then the badges found under the Offers
 * node are read back, either as objects or folded into one string of labels and alert marks. The
 * second test replaces the global online check, which the fixture puts back at the end.
 */
#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Offers/LimitedTimeOffers/LimitedTimeOffersContainer.hpp"
#include "Engine/Web.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using testing::HasSubstr;

// The menu, with offers at three spots.
struct OfferBadgesTest : GameTest {
    OfferBadgesTest()
    {
        // Offers and places don't match on purpose: the offer at disco_badge has no place in the
        // first layout, and chain_badge has a place but no offer. Only two badges show at first.
        data.Write("Campaigns.json", R"({ "campaigns": [ { "name": "lucky_wheel" } ], "offers": [
            { "name": "week", "spot": "weekend_badge", "badgeCreative": { "labelText": "Week" } },
            { "name": "wheel", "spot": "wheel_badge", "hours": 49, "badgeCreative": { "hasTimer": true } },
            { "name": "lost", "spot": "disco_badge" } ] })");
        WaitForBoard();
        Arrange(R"({ "left": [ "wheel_badge", "weekend_badge" ], "right": [ "chain_badge" ] })");
        OpenMenu();
    }
    ~OfferBadgesTest() override { Web::IsDeviceOnline = Web::HasConnection; }

    void Arrange(std::string_view positions)
    {
        // Doubled braces stand for single ones in the format. The positions are pasted in
        // unchecked, so a test can pass JSON of the wrong kind.
        data.Write("RemoteConfig.json", fmt::format(R"({{ "lto_positions": {} }})", positions));
        SyncCampaigns();
        Play(0.5);
    }
    static std::vector<Core::LimitedTimeOfferDynamic*> Badges()
    {
        return World::FindActive("Offers")->GetAllInChildren<Core::LimitedTimeOfferDynamic>();
    }
    // What the player reads from top to bottom, first on the left; a new offer has a "!".
    static std::string Seen()
    {
        std::string seen;
        for (auto badge : Badges())
            seen += badge->GetNode().GetInChildren<Label>()->Text +
                    (badge->GetNode().FindDeep("Alert")->IsActive() ? "! " : " ");
        return seen;
    }
};

TEST_F(OfferBadgesTest, StandWhereTheDesignerPutsThem)
{
    // The wheel's 49 hours are 2 days and 1 hour, and as some time has passed already, the hours
    // read 0. That label ends in a space of its own, hence the gap before the "!".
    EXPECT_EQ(Seen(), "2d 0h ! Week! ");
    Arrange(R"({ "left": [ "weekend_badge", "disco_badge", "wheel_badge" ] })");
    EXPECT_EQ(Badges().size(), 3u);
    EXPECT_EQ(Badges().front()->OfferSpot, "weekend_badge");
    EXPECT_FALSE(Badges()[1]->GetNode().FindDeep("Time")->IsActive()) << "it has nothing to say";
    // "middle" is no known side, so the wheel loses its place and only the other badge stays.
    Arrange(R"({ "left": [ "weekend_badge" ], "middle": [ "wheel_badge" ] })");
    EXPECT_EQ(Seen(), "Week! ");
    // Text in place of an object is reported as an error, and the layout built into the game is
    // used.
    Arrange(R"("left")");
    EXPECT_GE(Badges().size(), 3u) << "the game's own places count";
    EXPECT_THAT(errors, testing::Contains(HasSubstr("lto_positions")));
    errors.clear();
    Arrange(R"({ "right": [ "weekend_badge", "wheel_badge" ] })");
    EXPECT_EQ(Badges().size(), 2u);
}

TEST_F(OfferBadgesTest, OpenOnceThereIsAConnection)
{
    Web::IsDeviceOnline = [] { return false; };
    // Leaves the game time to notice the change before the badge is clicked.
    Play(6);
    Badges().front()->Require<Button>().Click();
    WaitFor("ErrorPanel");
    EXPECT_EQ(Seen(), "2d 0h ! Week! ");
    Web::IsDeviceOnline = [] { return true; };
    Play(6);
    // Being online again requests nothing by itself. Only the tap on the error panel's button asks
    // for the offer, exactly once, and the badge then loses its mark.
    EXPECT_THAT(AskedAt("wheel_badge"), testing::IsEmpty());
    Tap("Action");
    Play(1);
    EXPECT_EQ(AskedAt("wheel_badge").size(), 1u);
    EXPECT_FALSE(World::FindActive("ErrorPanel"));
    EXPECT_EQ(Seen(), "2d 0h  Week! ") << "it was opened";
}

} // namespace Corvanne::Pimbrel
