/*
 * Turns a click on one of three buttons into a verdict on each service and closes the window with
 * it. The arguments set the switches; only the save button reads them back, as the other two give
 * fixed answers.
 */
#include "Core/Outside/Consent/ConsentLayerPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ConsentLayerPanel);

void ConsentLayerPanel::Describe(MemberTable& table)
{
    using P = ConsentLayerPanel;
    PopupBase::Describe(table);
    table.Member("AnalyticsToggle", &P::_analyticsToggle).Required();
    table.Member("AttributionToggle", &P::_attributionToggle).Required();
    table.Member("AcceptAllButton", &P::_acceptAllButton).Required();
    table.Member("DenyAllButton", &P::_denyAllButton).Required();
    table.Member("SaveButton", &P::_saveButton).Required();
}

void ConsentLayerPanel::Initialize()
{
    using enum ConsentInteraction;
    PopupWithArguments::Initialize();
    _disposers += _acceptAllButton->Clicked().Subscribe([this] { Answer(AcceptAll, true, true); });
    _disposers += _denyAllButton->Clicked().Subscribe([this] { Answer(DenyAll, false, false); });
    _disposers += _saveButton->Clicked().Subscribe(
        [this] { Answer(Granular, _analyticsToggle->IsOn, _attributionToggle->IsOn); });
}

void ConsentLayerPanel::ArgumentsUpdated()
{
    for (auto& consent : Arguments)
        (consent.TemplateId == UsercentricsConsentConstants::FirebaseVendorId ? _analyticsToggle : _attributionToggle)
            ->IsOn = consent.Status;
}

void ConsentLayerPanel::Answer(ConsentInteraction interaction, bool analytics, bool attribution)
{
    // Both services are named in each answer, even if the player changed neither switch.
    HideWithResult({interaction,
                    {{UsercentricsConsentConstants::FirebaseVendorId, analytics},
                     {UsercentricsConsentConstants::AdjustVendorId, attribution}}});
}

} // namespace Corvanne::Core
