/*
 * Adds two queries over the bound palettes: one finds a palette by its class, the other gathers
 * those whose IsSelected is true, in binding order.
 */
#pragma once

#include "LevelEditor/Panels/PanelsContainer.hpp"

#include <vector>

namespace Corvanne::LevelEditor {

// The palettes, and which of them have something chosen.
class SelectablePanelContainer final : public PanelsContainer<ISelectablePanel> {
public:
    // Returns the first palette that is a T, whether or not something is chosen in it, or null.
    template <class T>
    T* GetSelectedPanel() const
    {
        for (auto panel : Panels())
            if (auto found = dynamic_cast<T*>(panel))
                return found;
        return nullptr;
    }
    std::vector<ISelectablePanel*> GetSelectedPanels() const
    {
        std::vector<ISelectablePanel*> selected;
        for (auto panel : Panels())
            if (panel->IsSelected())
                selected.push_back(panel);
        return selected;
    }
};

} // namespace Corvanne::LevelEditor
