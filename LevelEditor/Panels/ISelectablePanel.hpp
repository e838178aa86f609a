#pragma once

#include "Engine/Observables/Subject.hpp"

namespace Corvanne::LevelEditor {

// Any panel at the sides of the editor.
struct IEditorPanel {
    virtual ~IEditorPanel() = default;
};

// A palette, whatever it chooses from. A stroke on the grid paints what all selected palettes hold.
struct ISelectablePanel : IEditorPanel {
    virtual bool IsSelected() const = 0;
    virtual bool CanApplyWithOtherPanels() const = 0;
    // Raised after every click on one of the buttons.
    virtual const Subject<ISelectablePanel&>& OnPanelButtonClick() const = 0;
    virtual void ChangePanelStatus(bool status) = 0;
};

} // namespace Corvanne::LevelEditor
