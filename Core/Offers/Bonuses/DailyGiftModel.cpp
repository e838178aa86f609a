#include "Core/Offers/Bonuses/DailyGiftModel.hpp"

namespace Corvanne::Core {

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
