#pragma once

#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::LevelEditor {

// Shows how many pictures are taken, and ends it when asked to.
class ScreenShotsSaverPanel final : public Component {
public:
    const Subject<bool>& OnCanceled() const { return _onCanceled; }
    void UpdateProgress(int index, int count);
    void OnCanceledClick() { _onCanceled.Publish(true); }
    void Created() override;
    static void Describe(MemberTable& table);

private:
    Handle<Label> _progressField;
    Handle<Button> _cancelButton;
    Subject<bool> _onCanceled;
};

} // namespace Corvanne::LevelEditor
