/*
 * Ties an enumeration value to a clickable component with a background that marks the choice. A
 * click doesn't change the state by itself: it publishes the button, and the listening panel
 * decides and calls SelectState in return.
 */
#pragma once

#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Render/Image.hpp"
#include "LevelEditor/Rules.hpp"

namespace Corvanne::LevelEditor {

// A button of a palette: it stands for one member of an enumeration and shows whether it is chosen.
template <class TEnum>
class SelectableButton : public Component, public IPointerClick {
public:
    TEnum Type{};

    bool ActiveState() const { return _activeState; }
    const Subject<SelectableButton&>& ClickObservable() const { return _click; }

    virtual void Initialize(TEnum type)
    {
        // Type has to be set first, because the overrides of SetGraphics look up their icon by it.
        Type = type;
        SetGraphics();
    }
    virtual void SetGraphics() {}
    void Click() { _click.Publish(*this); }
    void SelectState(bool state)
    {
        _activeState = state;
        if (_selectBackground)
            _selectBackground->SetActive(state);
    }

    void OnPointerClick(PointerEvent& event) override
    {
        if (event.Button == PointerButton::Left)
            Click();
    }
    // Brings the background in line with _activeState, whatever the template had switched on.
    void Created() override { SelectState(false); }
    static void Describe(MemberTable& table)
    {
        table.Member("Icon", &SelectableButton::_icon);
        table.Member("SelectBackground", &SelectableButton::_selectBackground).Required();
    }

protected:
    Handle<Image> _icon;
    Handle<Node> _selectBackground;

private:
    Subject<SelectableButton&> _click;
    bool _activeState = false;
};

} // namespace Corvanne::LevelEditor
