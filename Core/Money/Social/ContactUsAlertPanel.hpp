#pragma once

#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Panel.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Tells where to write to when no mail program has opened.
class ContactUsAlertPanel final : public Panel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    std::string _descriptionKey = "contact.us.alert.description";
    Handle<Label> _description;
    Need<SocialConfig> _socialConfig{this};
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
