#pragma once

#include "Engine/Render/Image.hpp"
#include "Modules/Common/BoosterOfferPopup.hpp"

namespace Corvanne::Core {
class CommonConfig;
class QuellonService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// After a video: another one multiplies what it brought.
class BoosterMultiplyPopup final : public BoosterOfferPopup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    void UpdateMultiplier();

    Handle<Image> _offerImage;
    Handle<Label> _subtitleText, _badgeText;
    Color _multiplierColor;
    std::string _subtitleKey = "booster.multiply.subtitle.vondral";
    int _multiplier = 0; // the last one that was known
    Need<Core::CommonConfig> _config{this};
    Need<Core::QuellonService> _quellonService{this};
};

} // namespace Corvanne::Pimbrel
