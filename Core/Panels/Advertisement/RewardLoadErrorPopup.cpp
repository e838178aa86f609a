/*
 * Fills the popup's two labels with translated texts and connects its button to Ok when the popup
 * is initialized.
 */
#include "Core/Panels/Advertisement/RewardLoadErrorPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RewardLoadErrorPopup);

void RewardLoadErrorPopup::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("Description", &RewardLoadErrorPopup::_description).Required();
    table.Member("OkLabel", &RewardLoadErrorPopup::_ok).Required();
    table.Member("OkButton", &RewardLoadErrorPopup::_okButton).Required();
    // Neither key is required, as the class has a default for both.
    table.Member("DescriptionKey", &RewardLoadErrorPopup::_descriptionKey);
    table.Member("OkKey", &RewardLoadErrorPopup::_okKey);
}

void RewardLoadErrorPopup::Initialize()
{
    Popup::Initialize();
    _description->Text = _localizer->Translate(_descriptionKey);
    _ok->Text = _localizer->Translate(_okKey);
    // The handler captures this, so its subscription is kept with the popup's disposers.
    _disposers += _okButton->Clicked().Subscribe([this] { Ok(); });
}

} // namespace Corvanne::Core
