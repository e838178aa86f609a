/*
 * Takes an e-mail address from the input field, checks its shape and, if it passes, hands the
 * campaign's first product over to be bought. The check runs when editing ends and again on the
 * send button, and each run also switches the popup between its default and its error look. After
 * the purchase SetPurchasedState swaps the form for the thanks.
 */
#include "Core/Offers/Email/EmailPopup.hpp"

#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(EmailPopup);

namespace {

bool IsContinuation(char byte) { return (byte & 0xc0) == 0x80; }

// Counts characters rather than bytes, taking the text as UTF-8: continuation bytes are left out,
// so "é" has two bytes but a length of 1.
std::ptrdiff_t Length(std::string_view text) { return std::ssize(text) - std::ranges::count_if(text, IsContinuation); }

// Letters of all languages count.
bool IsWord(std::string_view text, std::string_view more = "")
{
    return !text.empty() && std::ranges::all_of(text, [=](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || (c & 0x80) ||
               more.contains(c);
    });
}

} // namespace

bool EmailValidator::IsValidEmail(std::string_view text)
{
    constexpr int tooLong = 50;
    // The dot is sought from the "@" on, so dots before it aren't taken for the start of an
    // ending.
    auto at = text.find('@'), dot = text.find('.', at);
    if (at == text.npos || dot == text.npos || Length(text) >= tooLong || !IsWord(text.substr(0, at), ".-") ||
        !IsWord(text.substr(at + 1, dot - at - 1), "-"))
        return false;
    while (dot != text.npos) {
        auto next = text.find('.', dot + 1);
        auto ending = text.substr(dot + 1, next == text.npos ? next : next - dot - 1);
        if (!IsWord(ending) || Length(ending) < 2 || Length(ending) > 3)
            return false;
        dot = next;
    }
    return true;
}

void EmailPopup::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("PurchasedState", &EmailPopup::_purchasedState);
    table.Member("NormalState", &EmailPopup::_normalState).Required();
    table.Member("Input", &EmailPopup::_input).Required();
    table.Member("InputDescription", &EmailPopup::_inputDescription).Required();
    table.Member("SendButton", &EmailPopup::_sendButton).Required();
    table.Member("Shaker", &EmailPopup::_shaker).Required();
    table.Member("VisibleInDefaultState", &EmailPopup::_visibleInDefaultState);
    table.Member("VisibleInInvalidEmailState", &EmailPopup::_visibleInInvalidEmailState);
}

void EmailPopup::Initialize()
{
    CreativePanel::Initialize();
    _disposers += _sendButton->Clicked().Subscribe([this] { Send(); });
    _disposers += _input->EditEnded().Subscribe([this](const std::string&) { ValidateEmail(); });
    Invalidate(EmailPopupState::Default);
    // What the player gets for it flies to its counter after the thanks.
    _disposers += _refills->TemporaryDisableRefill();
}

void EmailPopup::DeInitialize()
{
    CreativePanel::DeInitialize();
    _refills->UpdateAllRefillTarget();
}

void EmailPopup::Invalidate(EmailPopupState state)
{
    bool isInvalid = state == EmailPopupState::InvalidEmail;
    for (auto& node : _visibleInDefaultState)
        node->SetActive(!isInvalid);
    for (auto& node : _visibleInInvalidEmailState)
        node->SetActive(isInvalid);
    _inputDescription->Text =
        _localizer->Translate(isInvalid ? "email.input.description.invalid.email" : "email.input.description");
}

bool EmailPopup::ValidateEmail()
{
    bool isValid = EmailValidator::IsValidEmail(Email());
    Invalidate(isValid ? EmailPopupState::Default : EmailPopupState::InvalidEmail);
    return isValid;
}

void EmailPopup::Send()
{
    // Checks again here, so that a purchase doesn't depend on EditEnded having come first.
    if (ValidateEmail())
        _onBuyProductClicked(Products().front());
    else
        _shaker->Shake();
}

void EmailPopup::SetPurchasedState()
{
    // PurchasedState isn't a required member, so a popup without it just closes.
    if (!_purchasedState)
        return Hide();
    _normalState->SetActive(false);
    _purchasedState->SetActive(true);
}

} // namespace Corvanne::Core
