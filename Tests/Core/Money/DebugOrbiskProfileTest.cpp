/*
 * Loads a debug profile from JSON into a built container and asks the campaigns about spots,
 * showing that a spot's own switch wins over the one for unknown spots.
 */
#include "Core/Money/Campaigns/DebugOrbiskProfile.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Engine/Container/Container.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

struct DebugOrbiskProfileTest : CoreTest {};

TEST_F(DebugOrbiskProfileTest, ASpotStaysOffAndNewOnesFollowTheSwitch)
{
    auto container = Container::Create();
    container->Bind<QuellonConfig>();
    container->Bind<CommonProfile>();
    auto& campaigns = container->Bind<QuellonCampaigns>();
    auto& profile = container->Bind<DebugOrbiskProfile>();
    container->Build();
    EXPECT_TRUE(campaigns.IsSpotEnabled("level_open"));

    auto saved = Utilities::ParseJson(
        R"({"AllowRequestUnknownSpot": false, "GeneralSpots": {"banner_default": false}})", "DebugOrbiskProfile.json");
    // The profile is filled where it stands: session_start isn't named in the JSON and is still on
    // afterwards, though unknown spots are now refused.
    Utilities::JsonReader("DebugOrbiskProfile.json", {.fillInPlace = true}).Read(saved, profile);
    EXPECT_FALSE(campaigns.IsSpotEnabled("banner_default"));
    EXPECT_TRUE(campaigns.IsSpotEnabled("session_start"));
    // Asking gives the spot its own switch, off as unknown spots are now, so this must come before
    // the next assignment.
    EXPECT_FALSE(campaigns.IsSpotEnabled("never_met"));
    profile.AllowRequestUnknownSpot = true;
    EXPECT_FALSE(campaigns.IsSpotEnabled("never_met")) << "it has a switch of its own by now";
    EXPECT_TRUE(campaigns.IsSpotEnabled("level_open"));
    container->Dispose();
}

} // namespace Corvanne::Core
