#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class NotificationService;

// The page that tries out whether reminders come at all.
class NotificationsDebugEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Test Notifications"; }
    float SortingWeight() const override { return 2.1f; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    Need<NotificationService> _notifications{this};
};

} // namespace Corvanne::Core
