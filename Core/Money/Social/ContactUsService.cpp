/*
 * Opens a letter in the mail program and judges by how the game comes back whether one has opened.
 * The letter travels inside a mailto link, so its text passes through Escape first. If no program
 * took over, a panel with the address is shown, one at a time, and the answer is Failed.
 */
#include "Core/Money/Social/ContactUsService.hpp"

#include "Core/Base/Device/ApplicationHelper.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Social/ContactUsAlertPanel.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

namespace {

// Mail programs take a "+" for what it is, so a space has to be written out.
std::string Escape(std::string_view text)
{
    std::string escaped;
    // Unsigned, so that bytes above 127 stay positive: "é" in UTF-8 becomes "%c3%a9", and a space
    // "%20".
    for (unsigned char c : text) {
        if (c <= ' ' || c > '~' || std::string_view("@&;:<>=?/\\!#%+$,{}|^[]'\"`").contains(static_cast<char>(c)))
            escaped += fmt::format("%{:02x}", c);
        else
            escaped += static_cast<char>(c);
    }
    return escaped;
}

} // namespace

Task<ContactUsResult> ContactUsService::OpenContactPopup(std::stop_token token)
{
    auto restored = co_await ApplicationHelper::CallAndWaitForApplicationRestore(
        [this] { Application::OpenAddress(MailLink()); }, token);
    if (restored == RestoreType::Foreground)
        co_return ContactUsResult::Success;
    if (std::exchange(_isTelling, true)) // pressed twice: one notice is enough
        co_return ContactUsResult::Failed;
    // Clears the flag however the coroutine ends, also when a wait throws; otherwise no notice
    // would show again.
    Subscription told([this] { _isTelling = false; });
    auto notice = co_await WaitFor(_alertPanel->LoadPanel(), token);
    co_await WaitFor(notice->ShowAndWaitForHideAsync(), token);
    co_return ContactUsResult::Failed;
}

std::string ContactUsService::MailLink() const
{
    auto name = Application::ProductName();
    auto body = fmt::format("{}\r\n\r\n\r\n"
                            "App Name: {}\r\nApp Version: {}\r\nOS Version: {}\r\nDevice: {}\r\nCountry: {}\r\n"
                            "ClientId: {}",
                            _localizer->Translate("contact.us.text"), name, BuildInfo::Version(),
                            Application::SystemDescription(), Application::DeviceModel(),
                            _userInfo->CountryCode.Value(), _userInfo->Id());
    // The address stays as it is, since Escape would turn its "@" into "%40". Name and body need
    // escaping: a bare "&" would begin a new field.
    return fmt::format("mailto:{}?subject={}&body={}", _config->MailAddress, Escape(name), Escape(body));
}

RateReviewResult ContactUsService::GetRateUsResult(ContactUsResult result)
{
    return result == ContactUsResult::Success ? RateReviewResult::MailOpen : RateReviewResult::MailNotFound;
}

} // namespace Corvanne::Core
