#pragma once

#include "Engine/Log.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Engine/Scene/Component.hpp"

#include <functional>
#include <memory>

namespace Corvanne::Core {

// A counted switch: something can be used as long as nobody holds it. With a component, that one is switched off
// meanwhile.
class TabBarInteractableElement {
public:
    explicit TabBarInteractableElement(Handle<Component> component = {})
        : _state(std::make_shared<State>(State{component}))
    {
    }

    bool Interactable() const { return _state->holds == 0; }
    Subscription Disable()
    {
        if (_state->holds++ == 0)
            _state->Switch(false);
        return Subscription([state = _state] {
            if (--state->holds == 0)
                state->Switch(true);
        });
    }

private:
    struct State {
        Handle<Component> component;
        int holds = 0;
        void Switch(bool on) const
        {
            if (component)
                component->SetEnabled(on);
        }
    };
    std::shared_ptr<State> _state; // holds may outlive the element
};

} // namespace Corvanne::Core
