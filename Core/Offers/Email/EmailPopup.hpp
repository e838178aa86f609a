#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Engine/Widgets/InputField.hpp"
#include "SceneUtilities/TransformShaker.hpp"

namespace Corvanne::Core {

class RefillService;
struct ILocalizer;

// Whether a text looks like an address: letters, digits, "_", "-" and, before the "@", "."; then a name and endings of
// two or three letters, such as "co.uk". Less than 50 characters in all.
struct EmailValidator {
    static bool IsValidEmail(std::string_view text);
};

// Asks for the player's e-mail address in exchange for the campaign's product, then thanks them.
class EmailPopup final : public CreativePanel {
public:
    enum class EmailPopupState { Default, InvalidEmail };

    const std::string& Email() const { return _input->Text; }
    void SetPurchasedState();
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

private:
    void Invalidate(EmailPopupState state);
    bool ValidateEmail();
    void Send();

    Handle<Node> _purchasedState, _normalState;
    Handle<InputField> _input;
    Handle<Label> _inputDescription;
    Handle<Button> _sendButton;
    Handle<Utilities::TransformShaker> _shaker; // says no to a wrong address
    std::vector<Handle<Node>> _visibleInDefaultState, _visibleInInvalidEmailState;
    Need<ILocalizer> _localizer{this};
    Need<RefillService> _refills{this};
};

} // namespace Corvanne::Core
