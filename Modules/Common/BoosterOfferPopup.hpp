#pragma once

#include "Engine/Render/Label.hpp"
#include "Modules/Common/CommonCreativePanel.hpp"

namespace Corvanne::Core {
struct ILocalizer;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// Offers boosters while a board is played: the campaign's first product. Without a connection the player may try again.
class BoosterOfferPopup : public CommonCreativePanel {
public:
    void SetNoInternetState() override;

    // How many of the first item a product gives.
    static int QuantityOf(const Orbisk::ProductDef& product);

protected:
    static std::string Coloured(const std::string& text, const Color& color);

    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel
