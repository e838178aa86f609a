#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {
class NotificationService;
}

namespace Corvanne::Pimbrel {

// The page that sends any reminder, five seconds after the game is left.
class PimbrelNotificationDebug final : public Object, public Core::IDebugEntry {
public:
    std::string Name() const override { return "PimbrelNotificationDebug"; }
    float SortingWeight() const override { return 1; }
    Core::DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    Need<Core::NotificationService> _notifications{this};
};

} // namespace Corvanne::Pimbrel
