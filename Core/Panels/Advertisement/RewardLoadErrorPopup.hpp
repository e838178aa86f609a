#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/Popup.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Core {

// Tells the player that there is no video to watch at the moment.
class RewardLoadErrorPopup final : public Popup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    Handle<Label> _description, _ok;
    Handle<Button> _okButton;
    std::string _descriptionKey = "popup.rewarded.queue.title", _okKey = "ok";
    Need<ILocalizer> _localizer{this};
};

} // namespace Corvanne::Core
