#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

// How a campaign ended for the player.
enum class CampaignResult { None, Showed, Applied, Canceled, Aborted, Declined, NoInternet, Failed, Delayed };
constexpr auto EnumTable(CampaignResult)
{
    using enum CampaignResult;
    return std::to_array<Utilities::EnumEntry<CampaignResult>>({{None, "None"},
                                                                {Showed, "Showed"},
                                                                {Applied, "Applied"},
                                                                {Canceled, "Canceled"},
                                                                {Aborted, "Aborted"},
                                                                {Declined, "Declined"},
                                                                {NoInternet, "NoInternet"},
                                                                {Failed, "Failed"},
                                                                {Delayed, "Delayed"}});
}

} // namespace Corvanne::Core
