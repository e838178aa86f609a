/*
 * Drops a record's own members that hold an empty text; nested records aren't searched.
 */
#include "CampaignSdk/Utils/JsonFacade.hpp"

namespace Corvanne::Orbisk {

void JsonFacade::LeaveOutEmptyTexts(Utilities::Json& record)
{
    // erase returns the member after the removed one, so the loop has no step of its own.
    for (auto member = record.begin(); member != record.end();)
        member = *member == "" ? record.erase(member) : std::next(member);
}

} // namespace Corvanne::Orbisk
