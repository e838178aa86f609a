/*
 * Fills an error popup from the current ErrorModel and decides what its action button does. Each
 * way of showing stores the model first and then hands over to the base class, so the texts and
 * switches are in place before the showing begins. A successful tap goes back to the waiting
 * caller as Retry through HideWithResult().
 */
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ErrorPanel);

void ErrorModel::Describe(MemberTable& table)
{
    table.Member("Type", &ErrorModel::Type);
    table.Member("TitleKey", &ErrorModel::TitleKey);
    table.Member("DescriptionKey", &ErrorModel::DescriptionKey);
    table.Member("ActionButtonEnabled", &ErrorModel::ActionButtonEnabled);
    table.Member("ActionButtonKey", &ErrorModel::ActionButtonKey);
    table.Member("CloseButtonEnabled", &ErrorModel::CloseButtonEnabled);
}

void ErrorPanel::Describe(MemberTable& table)
{
    PopupBase::Describe(table);
    table.Member("DefaultTitleKey", &ErrorPanel::_defaultTitleKey);
    table.Member("Title", &ErrorPanel::_title).Required();
    table.Member("Description", &ErrorPanel::_description).Required();
    table.Member("ActionButtonLabel", &ErrorPanel::_actionButtonLabel).Required();
    table.Member("ActionButton", &ErrorPanel::_actionButton).Required();
    table.Member("Shaker", &ErrorPanel::_shaker).Required();
    table.Member("Errors", &ErrorPanel::_errors);
}

// A type without an entry is logged and answered with the first one, so _errors must not be empty.
// Either way the reference points into that list.
const ErrorModel& ErrorPanel::ModelOf(ErrorType type) const
{
    auto found = std::ranges::find(_errors, type, &ErrorModel::Type);
    if (found != _errors.end())
        return *found;
    Log::Error("Error type " + Utilities::EnumName(type) + " not found");
    return _errors.front();
}

Task<ErrorPanel::Result> ErrorPanel::ShowAndWaitForResult(ErrorModel model)
{
    Model = std::move(model);
    return ShowAndWait({}, {});
}

void ErrorPanel::Show(ErrorModel model)
{
    Model = std::move(model);
    Panel::Show();
}

Task<> ErrorPanel::ShowAndWaitForHideAsync(ErrorModel model)
{
    Model = std::move(model);
    return Panel::ShowAndWaitForHideAsync();
}

void ErrorPanel::Initialize()
{
    PopupWith::Initialize();
    // The model's own title goes before the default one. When both are empty the label keeps the
    // text it already has.
    if (auto& title = Model.TitleKey.empty() ? _defaultTitleKey : Model.TitleKey; !title.empty())
        SetTitleText(_localizer->TranslateOrKeep(title));
    if (!Model.DescriptionKey.empty())
        SetDescriptionText(_localizer->TranslateOrKeep(Model.DescriptionKey));
    _actionButton->GetNode().SetActive(Model.ActionButtonEnabled);
    // A button that is switched off gets neither a new text nor a subscription.
    if (Model.ActionButtonEnabled) {
        if (!Model.ActionButtonKey.empty())
            SetActionButtonText(_localizer->TranslateOrKeep(Model.ActionButtonKey));
        // What is tried again may cost something.
        _actionButton->SetAnswer(Model.ActionButtonKey == RetryKey ? TapAnswer::OnceRested : TapAnswer::AtOnce);
        _disposers += _actionButton->Clicked().Subscribe([this] { OnAction(); });
    }
    for (auto& button : CloseButtons())
        button->GetNode().SetActive(Model.CloseButtonEnabled);
}

void ErrorPanel::OnAction()
{
    // Failed closes with Retry at once, whatever the network does. NoInternet does so only when
    // the network is reachable; until then the popup stays open and shakes.
    if (Model.Type == ErrorType::Failed || _network->IsNetworkReachable())
        HideWithResult(Result::Retry);
    else
        _shaker->Shake();
}

} // namespace Corvanne::Core
