#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::LevelEditor {

// Lies over the editor while a board is shown: masks keep the hands off the side panels, and a button ends it.
class GameplayPanel final : public Component {
public:
    const Subject<bool>& OnHide() const { return _onHide; }
    void ShowMasks(bool isShow);
    void OnHideClick() { _onHide.Publish(true); }
    void Created() override;
    static void Describe(MemberTable& table);

private:
    std::vector<Handle<Node>> _masks; // the button among them: a replay has one of its own
    Handle<Button> _hideButton;
    Subject<bool> _onHide;
};

} // namespace Corvanne::LevelEditor
