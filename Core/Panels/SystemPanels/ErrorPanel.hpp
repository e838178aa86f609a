/*
 * Defines the error popup and the data that fills it. A caller gives either a kind of error, which
 * ModelOf() turns into one of the stored models, or a finished model; the first form passes on to
 * the second. The chosen one is kept in Model for Initialize() to read. Derived panels can replace
 * single texts through the protected setters or override OnAction() to change what the button
 * does.
 */
#pragma once

#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"
#include "SceneUtilities/TransformShaker.hpp"

namespace Corvanne::Core {

enum class ErrorType { NoInternet, Failed };
constexpr auto EnumTable(ErrorType) { return Utilities::OwnNames<ErrorType>(); }

// What an error popup says. Keys without a text in the tables are shown as they are.
struct ErrorModel {
    ErrorType Type = ErrorType::NoInternet;
    std::string TitleKey;
    std::string DescriptionKey;
    bool ActionButtonEnabled = false;
    std::string ActionButtonKey;
    bool CloseButtonEnabled = true;

    static void Describe(MemberTable& table);
};

enum class ErrorResult { Closed, Retry };

// Tells the player that something did not work and offers another try. Without a connection that try is refused with a
// shake until there is one.
class ErrorPanel : public PopupWith<ErrorResult> {
public:
    using Result = ErrorResult;
    static constexpr char BonusLinkNotUsedKey[] = "popup.bonus.link.not.used";
    static constexpr char BonusNotAvailableKey[] = "popup.bonus.not.available";
    static constexpr char BonusWrongLinkKey[] = "popup.bonus.not.available.wrong.link";
    static constexpr char BonusAlreadyClaimedKey[] = "popup.bonus.already.claimed";
    static constexpr char SomethingWentWrongKey[] = "something.went.wrong";
    static constexpr char NoInternetKey[] = "no.internet";
    static constexpr char GreatButtonKey[] = "great.button";
    static constexpr char OkButtonKey[] = "ok.button";
    // Initialize() compares the model's button key with this one to choose TapAnswer::OnceRested,
    // so a button under another key answers at once.
    static constexpr char RetryKey[] = "retry";

    // The kind of error chooses one of the panel's models.
    Task<Result> ShowAndWaitForResult(ErrorType type) { return ShowAndWaitForResult(ModelOf(type)); }
    Task<Result> ShowAndWaitForResult(ErrorModel model);
    void Show(ErrorType type) { Show(ModelOf(type)); }
    void Show(ErrorModel model);
    Task<> ShowAndWaitForHideAsync(ErrorType type) { return ShowAndWaitForHideAsync(ModelOf(type)); }
    Task<> ShowAndWaitForHideAsync(ErrorModel model);

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    virtual void OnAction();
    void SetTitleText(std::string text) { _title->Text = std::move(text); }
    void SetDescriptionText(std::string text) { _description->Text = std::move(text); }
    void SetActionButtonText(std::string text) { _actionButtonLabel->Text = std::move(text); }
    Button& GetActionButton() const { return *_actionButton; }

    // Stands until a caller gives a model: the description says that something went wrong, the
    // action button is off and closing is allowed.
    ErrorModel Model{.DescriptionKey = SomethingWentWrongKey};

private:
    const ErrorModel& ModelOf(ErrorType type) const;

    // Used where a model has no title, as in the NoInternet entry below.
    std::string _defaultTitleKey = "oops";
    Handle<Label> _title, _description, _actionButtonLabel;
    Handle<Button> _actionButton;
    Handle<Utilities::TransformShaker> _shaker;
    // The first entry is also what ModelOf() falls back to, so the order matters. The values
    // follow the order of ErrorModel's fields; CloseButtonEnabled is left out and so stays true.
    std::vector<ErrorModel> _errors{
        {ErrorType::Failed, SomethingWentWrongKey, SomethingWentWrongKey, true, RetryKey},
        {ErrorType::NoInternet, "", NoInternetKey, true, RetryKey},
    };
    Need<NetworkService> _network{this};
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
