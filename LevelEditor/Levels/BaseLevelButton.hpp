/*
 * Base of a list row: it holds the handles and the look, and leaves to the derived class what
 * clicks do, apart from the highlight.
 */
#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::LevelEditor {

// A row of the level list with its buttons.
class BaseLevelButton : public Component {
public:
    const std::string& InfoText() const { return _levelInfo->Text; }
    void SetInfoText(std::string text) { _levelInfo->Text = std::move(text); }
    void ButtonState(bool selected);

    // An override that wants the highlight must call this one.
    virtual void OnClickLevel() { ButtonState(true); }
    virtual void ResetButton() { ButtonState(false); }
    virtual void OnClickDown() = 0;
    virtual void OnClickUp() = 0;
    virtual void OnClickDelete() = 0;
    virtual void OnClickCopyLevel() = 0;
    virtual void TrySolveLevel() = 0;

    // Subscribes to the buttons. A derived class that overrides it without calling it gets no
    // clicks.
    void Created() override;
    static void Describe(MemberTable& table);

private:
    Handle<Label> _levelInfo;
    Handle<Image> _background;
    Handle<Button> _levelButton, _upButton, _downButton, _deleteButton, _copyButton, _autoSolverButton;
};

} // namespace Corvanne::LevelEditor
