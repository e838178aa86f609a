#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Common/CommonPopup.hpp"

namespace Corvanne::Pimbrel {

// Tells the player something by the keys of its texts.
class CommonInfoPopup : public CommonPopup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    // Other texts from the next show on.
    void Configure(std::string titleKey, std::string messageKey, std::string buttonKey);

    std::string _titleKey, _messageKey, _buttonKey;

private:
    Handle<Label> _title, _message, _buttonLabel;
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel
