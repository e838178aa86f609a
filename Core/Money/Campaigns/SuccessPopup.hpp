#pragma once

#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/Popup.hpp"

namespace Corvanne::Core {

// Closes an offer with thanks, and may let another one follow.
class SuccessPopup : public Popup {
public:
    static void Describe(MemberTable& table);

protected:
    void HideByCloseButton() override;

private:
    std::string _closeCampaignSpot; // where a campaign is asked for after the close; empty for none
    Need<QuellonService> _quellonService{this};
};

} // namespace Corvanne::Core
