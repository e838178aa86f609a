#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

// How a campaign ended for the player.
enum class CampaignResult { None, Showed, Applied, Canceled, Aborted, Declined, NoInternet, Failed, Delayed };
constexpr auto EnumTable(CampaignResult) { return Utilities::OwnNames<CampaignResult>(); }

} // namespace Corvanne::Core
