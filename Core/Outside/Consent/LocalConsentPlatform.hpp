#pragma once

#include "Core/Outside/Consent/IConsentPlatform.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class ConsentLayerPanel;
class OutsideServices;
template <class TPanel>
class IPanel;

// Stands in for the outside platform. Nobody has to be asked, unless OutsideServices.json says otherwise.
class LocalConsentPlatform final : public Object, public IConsentPlatform {
public:
    Task<ConsentReadyStatus> Initialize(std::string rulesetId) override;
    Task<ConsentUserResponse> ShowFirstLayer() override;

private:
    ServiceConsents _consents;
    Need<OutsideServices> _services{this};
    Need<IPanel<ConsentLayerPanel>> _panel{this};
};

} // namespace Corvanne::Core
