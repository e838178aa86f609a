#pragma once

#include "Template/Scripts/Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

namespace Corvanne::Pimbrel {

class NotificationsProfile;

// The screen of an order of the regular game. Controls of a scene may end the order at once.
class GameplayPimbrelMechanicPanel final : public GameplayMechanicPanelBase {
public:
    void OnSuccess();
    void OnFail();
    static void Describe(MemberTable& table);

protected:
    void OnFirstTouch() override;

private:
    Need<NotificationsProfile> _notifications{this};
};

} // namespace Corvanne::Pimbrel
