#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Modules/Common/TaskPopup/TaskBoosterSelector.hpp"

namespace Corvanne::Pimbrel {

enum class BoostContainerState { Selected, Unselected, Lock };

// One booster that can be chosen for a level.
class BoostContainer final : public Component {
public:
    // By the booster's id.
    const Subject<const std::string&, BoostContainerState>& OnStateChanged() const { return _stateChanged; }

    void Setup(Sprite icon, std::string id, int count, bool isLock);
    void OnClick() { UpdateState(); }

    void Created() override;
    static void Describe(MemberTable& table);

private:
    void UpdateState();

    Handle<Label> _countText;
    Handle<Image> _iconImage;
    Handle<Button> _button;
    Handle<TaskBoosterSelector> _selector;
    BoostContainerState _state = BoostContainerState::Selected; // so that it is set up as one that nobody has chosen
    std::string _id;
    bool _isLock = false;
    Subject<const std::string&, BoostContainerState> _stateChanged;
};

} // namespace Corvanne::Pimbrel
