#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/SupportPopup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// The offer of help with a title of its own.
class SupportPopupWithHeader final : public SupportPopup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Label> _header;
    std::string _headerKey = "oops.core.template";
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
