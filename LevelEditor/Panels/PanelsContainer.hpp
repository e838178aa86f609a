#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Log.hpp"
#include "LevelEditor/Panels/ISelectablePanel.hpp"

#include <typeindex>

namespace Corvanne::LevelEditor {

// Knows all panels of one kind in the editor, in the order in which they were bound.
template <class TPanel>
class PanelsContainer : public Object, public IInitializable, public IDisposable {
public:
    const All<TPanel>& Panels() const { return *_panels; }
    // The panel of exactly that class; null after an error if there is none.
    TPanel* GetPanel(std::type_index panelType) const
    {
        for (auto panel : _panels)
            if (typeid(*panel) == panelType)
                return panel;
        Log::Error("Can't find panel with " + TypeName(panelType));
        return nullptr;
    }

    void Initialize() override {}
    void Dispose() override {}

private:
    Need<All<TPanel>> _panels{this};
};

} // namespace Corvanne::LevelEditor
