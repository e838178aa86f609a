#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {
class TabBarPanel;
}

namespace Corvanne::Pimbrel {

// What the tutorial says of the daily challenge. It leads there, too.
class DailyChallengeTutorialBubble final : public Component {
public:
    void Construct() override;
    static void Describe(MemberTable&) {}

private:
    Need<Core::IPanel<Core::TabBarPanel>> _tabBar{this};
};

} // namespace Corvanne::Pimbrel
