#pragma once

#include "Core/Outside/Banner/BannerBackground.hpp"

namespace Corvanne::Core {
class AnalyticsService;
}

namespace Corvanne::Pimbrel {

// Also tells analytics of players who would rather have no banner.
class PimbrelBannerBackground final : public Core::BannerBackground {
protected:
    void HideByCloseButton() override;

private:
    Need<Core::AnalyticsService> _analytics{this};
};

} // namespace Corvanne::Pimbrel
