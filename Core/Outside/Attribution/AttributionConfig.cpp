/*
 * Lays out the milestones as families of values in one flat array. ForEach walks the families in a
 * fixed order and numbers every value, and the constructor, MilestonesOf and Describe all use that
 * number as the place in Milestones, so the three agree only while they go by the same walk.
 */
#include "Core/Outside/Attribution/AttributionConfig.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

// Milestones that differ only in their value, which stands in their names.
struct Family {
    MilestoneCounter counter;
    AdjustEventType type;
    // Format of the member's name in the table; one without {} ignores the value.
    const char* member;
    // Format of Id, by which the profile notes what was told, so a change here makes old notes
    // unknown.
    const char* id;
    // In the unit that AdjustController counts in: minutes for PlayTime, cents for LifetimeValue.
    std::vector<int> values;
    bool day0 = false;
};

const std::vector<Family>& Families()
{
    using enum MilestoneCounter;
    using enum AdjustEventType;
    // The order sets the places: the 11 session milestones take 0 to 10, so the play time of 5
    // minutes has 11. RewardedVideos stands in two families, one for the first day and one without
    // that limit.
    static const std::vector<Family> families{
        {Session, Concrete, "SessionNumber{}", "{}_sessions", {5, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100}},
        {PlayTime, Concrete, "SessionTime{}", "{}min_sessions_sum", {5,   10,  20,  30,  40,  50,  60,
                                                                     90,  120, 150, 180, 210, 240, 270,
                                                                     300, 330, 360, 390, 420, 450, 480}},
        {TrackingAllowed, Concrete, "AttPermissionAllowed", "att_permission_allowed", {0}},
        {TrackingRefused, Concrete, "AttPermissionNotAllowed", "att_permission_notallowed", {0}},
        {Purchases, Repeatable, "PurchasesMade{}", "{}_purchases_made", {2, 3, 5, 7, 10, 12, 15}},
        {RewardedVideos, Repeatable, "Rewarded{}VideosD0", "{}_rewarded_videos_d0", {10, 5}, true},
        {InterVideos, Repeatable, "Inter{}VideosD0", "{}_interstitials_videos_d0", {10, 5}, true},
        {RewardedVideos,
         Repeatable,
         "Rewarded{}Videos",
         "{}_rewarded_videos",
         {5, 10, 15, 20, 25, 30, 40, 50, 70, 100}},
        {AdImpressions, Concrete, "AdImpression{}", "{}_ad_impressions", {5, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100}},
        {LifetimeValue,
         Threshold,
         "UserLTV{}",
         "User_LTV_{}",
         {5, 10, 15, 20, 30, 50, 70, 100, 125, 150, 175, 200, 300, 400, 500, 700, 1000}}};
    return families;
}

// Calls with every milestone's place, family and value.
template <class Action>
void ForEach(Action action)
{
    std::size_t index = 0;
    for (auto& family : Families())
        for (int value : family.values)
            action(index++, family, value);
}

} // namespace

AttributionConfig::AttributionConfig()
{
    ForEach([this](std::size_t index, const Family& family, int value) {
        // at throws if the families hold more values than the array has places, so MilestonesOf
        // can do without the check.
        auto& milestone = Milestones.at(index);
        milestone.Id = fmt::format(fmt::runtime(family.id), value);
        milestone.Type = family.type;
        milestone.DesiredValue = value;
        milestone.Day0 = family.day0;
    });
}

std::vector<AdjustEvent*> AttributionConfig::MilestonesOf(MilestoneCounter counter)
{
    // Holds pointers into this object's array, from every family with the counter; they are good
    // only while the config lives.
    std::vector<AdjustEvent*> found;
    ForEach([&](std::size_t index, const Family& family, int) {
        if (family.counter == counter)
            found.push_back(&Milestones[index]);
    });
    return found;
}

const Utilities::MemberTable& AttributionConfig::Members() const { return Utilities::TableOf<AttributionConfig>(); }
void AttributionConfig::Describe(Utilities::MemberTable& table)
{
    table.Member("EnableAdjustLogging", &AttributionConfig::EnableAdjustLogging);
    table.Member("AdjustAppGPS", &AttributionConfig::AdjustAppGPS);
    table.Member("AdjustAppIOS", &AttributionConfig::AdjustAppIOS);
    table.Member("MistplayIOSToken", &AttributionConfig::MistplayIOSToken);
    table.Member("MistplayGPSToken", &AttributionConfig::MistplayGPSToken);
    table.Member("EnableLTVTracking", &AttributionConfig::EnableLTVTracking);
    // Each place of the array is a member of its own.
    ForEach([&](std::size_t index, const Family& family, int value) {
        // Registers the array itself, then moves the offset to the element and sets the element's
        // type; place 11 lies 11 * sizeof(AdjustEvent) further on.
        auto& member = table.Member(fmt::format(fmt::runtime(family.member), value), &AttributionConfig::Milestones);
        member.offset += index * sizeof(AdjustEvent);
        member.type = &Utilities::ValueType::Of<AdjustEvent>();
        if (index == 0)
            member.Below(Utilities::Decoration::Label("General Adjust Events:"));
    });
}

} // namespace Corvanne::Core
