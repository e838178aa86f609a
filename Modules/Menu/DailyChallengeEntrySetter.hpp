#pragma once

#include "Core/Base/Analytics/Events/DailyChallengeEvents.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Pimbrel {

class SessionInfo;

// On a button that leads to the daily challenge: notes that the player comes this way.
class DailyChallengeEntrySetter final : public Component {
public:
    void Created() override;
    static void Describe(MemberTable& table);

private:
    Core::DailyChallengeEntry _entryFrom = Core::DailyChallengeEntry::MainMenu;
    Need<SessionInfo> _sessionInfo{this};
};

} // namespace Corvanne::Pimbrel
