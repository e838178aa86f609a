#include "Scripts/Services/PimbrelEventService.hpp"

#include "Core/Analytics/AnalyticsService.hpp"
#include "Scripts/Quellon/Events/LevelFailedEvent.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

void PimbrelEventService::LevelFailed()
{
    _analytics->LogEvent(LevelFailedEvent(_progress->GetRealLevelNumber(), _progress->LevelAttempts(),
                                          _progress->MaxLevel(), _progress->CurrentMode()));
}

} // namespace Corvanne::Pimbrel
