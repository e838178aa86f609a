/*
 * Fills the exit popup's labels with translated texts and turns its two buttons into results:
 * cancel hides it with Close, quit with Ok. Describe names the members for the scene, and
 * Initialize then relies on the handles being set. Leaving the game is not done here; the popup
 * only reports the choice.
 */
#include "Core/App/ExitPopup/ExitPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ExitPopup);

void ExitPopup::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("TitleKey", &ExitPopup::_titleKey);
    table.Member("DescriptionKey", &ExitPopup::_descriptionKey);
    table.Member("CancelButtonKey", &ExitPopup::_cancelButtonKey);
    table.Member("QuitButtonKey", &ExitPopup::_quitButtonKey);
    // Initialize uses these handles without a check, so they are marked Required; the keys above
    // have defaults.
    table.Member("Title", &ExitPopup::_titleTMP).Required();
    table.Member("Description", &ExitPopup::_descriptionTMP).Required();
    table.Member("CancelButtonLabel", &ExitPopup::_cancelButtonTMP).Required();
    table.Member("QuitButtonLabel", &ExitPopup::_quitButtonTMP).Required();
    table.Member("CancelButton", &ExitPopup::_cancelButton).Required();
    table.Member("QuitButton", &ExitPopup::_quitButton).Required();
}

void ExitPopup::Initialize()
{
    Popup::Initialize();
    _titleTMP->Text = _localizer->Translate(_titleKey);
    _descriptionTMP->Text = _localizer->Translate(_descriptionKey);
    _cancelButtonTMP->Text = _localizer->Translate(_cancelButtonKey);
    _quitButtonTMP->Text = _localizer->Translate(_quitButtonKey);
    _disposers += _cancelButton->Clicked().Subscribe([this] { HideWithResult(Result::Close); });
    _disposers += _quitButton->Clicked().Subscribe([this] { HideWithResult(Result::Ok); });
}

} // namespace Corvanne::Core
