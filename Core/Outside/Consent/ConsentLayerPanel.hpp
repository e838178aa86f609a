#pragma once

#include "Core/Outside/Consent/IConsentPlatform.hpp"
#include "Core/Panels/Popup.hpp"
#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Core {

// The window of the local consent platform: a switch for each service, and buttons for all at once.
class ConsentLayerPanel final : public PopupWithArguments<ServiceConsents, ConsentUserResponse> {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void ArgumentsUpdated() override;
    ConsentUserResponse GetDefaultResult() override { return {ConsentInteraction::NoInteraction, Arguments}; }

private:
    void Answer(ConsentInteraction interaction, bool analytics, bool attribution);

    Handle<Toggle> _analyticsToggle, _attributionToggle;
    Handle<Button> _acceptAllButton, _denyAllButton, _saveButton;
};

} // namespace Corvanne::Core
