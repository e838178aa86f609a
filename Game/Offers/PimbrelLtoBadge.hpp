#pragma once

#include "Core/Offers/LimitedTimeOffers/LimitedTimeOffer.hpp"
#include "Core/Panels/IPanel.hpp"

namespace Corvanne::Core {
class ErrorPanel;
}

namespace Corvanne::Pimbrel {

// The game's badge. Without a connection a tap says so, and opens the offer as soon as another try finds one.
class PimbrelLtoBadge final : public Core::LimitedTimeOffer {
public:
    void Update() override;
    static void Describe(MemberTable& table);

protected:
    void OnButtonClick() override { Detach(OpenOffer()); }

private:
    Task<> OpenOffer();

    Handle<Node> _titlePlate; // hidden without a title
    Need<Core::NetworkService> _network{this};
    Need<Core::IPanel<Core::ErrorPanel>> _errorPanel{this};
};

} // namespace Corvanne::Pimbrel
