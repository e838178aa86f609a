#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Engine/Observables/ObservableList.hpp"

#include <initializer_list>
#include <map>
#include <typeindex>

namespace Corvanne::Core {

// The registry of all panel loaders: which panels are on the screen, and whether a popup is among them. There is no
// queue of popups: whoever must not open a second one asks here first.
class PanelHelper final : public Object {
public:
    // The panels being shown, in the order in which they came.
    const ObservableList<Panel*>& Panels() const { return _panels; }

    void AddLoader(IPanel<>& loader);
    void RemoveLoader(IPanel<>& loader);

    // Excepted types are compared exactly: a subclass of one still counts.
    bool IsAnyPopupShown(std::initializer_list<std::type_index> except = {}) const;
    template <class... Except>
        requires(sizeof...(Except) > 0)
    bool IsAnyPopupShown() const
    {
        return IsAnyPopupShown({std::type_index(typeid(Except))...});
    }

private:
    struct Registered {
        Subscription state;
        Panel* panel = nullptr; // the loader forgets it before its own state changes
    };
    void OnState(IPanel<>& loader, PanelLoaderState state);

    std::map<IPanel<>*, Registered> _registeredLoaders;
    ObservableList<Panel*> _panels;
};

} // namespace Corvanne::Core
