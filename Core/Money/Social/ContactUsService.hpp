#pragma once

#include "Core/Base/Analytics/Events/SocialEvents.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

class ConfigService;
class ContactUsAlertPanel;
class SocialConfig;
class UserInfo;
template <class TPanel>
class IPanel;

enum class ContactUsResult { Failed, Success };

// Lets the player write to the makers: a letter opens in the mail program, with what they need to know of the game and
// the device. Where there is no such program, a notice tells the address.
class ContactUsService final : public Service {
public:
    Task<ContactUsResult> OpenContactPopup(std::stop_token token = {});
    // What a rating that has ended in a letter says.
    static RateReviewResult GetRateUsResult(ContactUsResult result);

private:
    std::string MailLink() const;

    bool _isTelling = false; // that there is no mail program
    Need<ILocalizer> _localizer{this};
    Need<IPanel<ContactUsAlertPanel>> _alertPanel{this};
    Need<SocialConfig> _config{this};
    Ready<UserInfo> _userInfo{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core
