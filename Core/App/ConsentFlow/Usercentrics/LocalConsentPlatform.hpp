#pragma once

#include "Core/App/ConsentFlow/Usercentrics/IConsentPlatform.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class ConsentLayerPanel;
template <class TPanel>
class IPanel;

// Stands in for the outside platform. Nobody has to be asked, unless the file OutsideServices.json in the data folder
// says otherwise:
//
//     {"ConsentRequired": true, "Country": "DE"}
class LocalConsentPlatform final : public Object, public IConsentPlatform {
public:
    LocalConsentPlatform();
    ~LocalConsentPlatform() override;

    // Throws Utilities::JsonError for a broken file.
    Task<ConsentReadyStatus> Initialize(std::string rulesetId) override;
    Task<ConsentUserResponse> ShowFirstLayer() override;

private:
    ServiceConsents _consents;
    Need<IPanel<ConsentLayerPanel>> _panel{this};
};

} // namespace Corvanne::Core
