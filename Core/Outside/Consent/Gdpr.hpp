#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CommonConfig;
class CommonProfile;
class GdprPanelBase;
class NativeService;
class StaticLogoHider;
class StringTableLocalizer;
class SystemView;
template <class TPanel>
class IPanel;

// Asks at the start whether the player agrees to the terms and the privacy policy, until the answer is yes. The game
// goes on with every answer; what may use personal data goes by it.
class Gdpr final : public Service {
protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<SystemView> _systemView{this};
    Need<IPanel<GdprPanelBase>, PanelIds::Gdpr> _panel{this};
    Ready<CommonProfile> _profile{this};
    Need<CommonConfig> _config{this};
    Need<AnalyticsService> _analytics{this};
    After<StaticLogoHider, NativeService, StringTableLocalizer> _after{this};
};

} // namespace Corvanne::Core
