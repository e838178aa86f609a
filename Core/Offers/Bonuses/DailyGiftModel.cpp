/*
 * Defines how the daily gifts are read from the remote configuration and checks them as they are
 * registered under ConfigFeatureId. The JSON is either an object with grades and a mode or just
 * the list of grades, and both end up in a DailyGiftModel.
 */
#include "Core/Offers/Bonuses/DailyGiftModel.hpp"

#include "Core/Offers/Bonuses/DailyGiftProcessorBase.hpp"

namespace Corvanne::Core {

using Orbisk::KnownFeature;

namespace {

const char* FindFaultOfGift(const DailyGiftGradeModel& gift)
{
    // DailyGiftClock takes a stored wait of 0 for one that was never noted, so a gift's time has
    // to be above it.
    return gift.Time > 0 ? nullptr : "a gift takes some time";
}

// A list of gifts may stand for the whole.
const KnownFeature GiftsConfig(DailyGiftProcessorBase::ConfigFeatureId, [](const Utilities::Json& json,
                                                                           Utilities::JsonReader& reader) {
    // A bare list says nothing about the mode, which then stays at LastReward.
    DailyGiftModel model;
    bool isList = json.is_array();
    if (isList ? !KnownFeature::Read(json, model.Grades, reader) : !KnownFeature::Read(json, model, reader))
        return;
    if (model.Grades.empty())
        KnownFeature::FailMissing<DailyGiftModel>(json, reader, "there are no gifts");
    // Faults are reported by index, such as "[2]"; in the object form they stand under "grades" as
    // well.
    if (isList)
        CheckGifts(json, model.Grades, reader, FindFaultOfGift);
    else
        reader.Attempt("grades", [&] { CheckGifts(json.at("grades"), model.Grades, reader, FindFaultOfGift); });
});

} // namespace

void DailyGiftGradeModel::Describe(Utilities::MemberTable& table)
{
    table.Member("daily_gift_grade", &DailyGiftGradeModel::Grade);
    table.Member("daily_gift_time", &DailyGiftGradeModel::Time);
    table.Member("items", &DailyGiftGradeModel::Items);
}

void DailyGiftModel::Describe(Utilities::MemberTable& table)
{
    table.Member("grades", &DailyGiftModel::Grades);
    table.Member("daily_gift_mode", &DailyGiftModel::Mode);
}

} // namespace Corvanne::Core
