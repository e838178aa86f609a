#pragma once

#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/UI/Panels/Popup.hpp"

namespace Corvanne::Core {

// Closes an offer with thanks, and may let another one follow.
class SuccessPopup : public Popup {
public:
    using Inherits = Panel;
    void Construct(QuellonService& quellonService) { _quellonService = &quellonService; }
    static void Describe(MemberTable& table);

protected:
    void HideByCloseButton() override;

private:
    std::string _closeCampaignSpot; // where a campaign is asked for after the close; empty for none
    QuellonService* _quellonService = nullptr;
};

} // namespace Corvanne::Core
