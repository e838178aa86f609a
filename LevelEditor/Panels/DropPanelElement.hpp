#pragma once

#include "Engine/Widgets/Button.hpp"
#include "LevelEditor/Panels/UiHelper.hpp"

namespace Corvanne::LevelEditor {

// An entry of a list that can be edited: a dropdown for its type, a text field for its value and a button that removes
// it. Lists without values leave the field out.
template <class TDropData>
class DropPanelElement : public Component {
public:
    TDropData DropData{};

    Dropdown& TypeDropDownFiled() const { return *_typeDropDownFiled; }
    InputField* DropValueField() const { return _dropValueField; }
    const Subject<DropPanelElement&>& RemoveClick() const { return _remove; }

    virtual void Initialize(const TDropData& dropData)
    {
        DropData = dropData;
        _listeners += _typeDropDownFiled->Value.SubscribeChanges([this](int option) { ChangeTypeDropValue(option); });
        if (_dropValueField)
            _listeners += _dropValueField->Text.SubscribeChanges([this](auto& text) { ChangeDropValue(text); });
        _listeners += _removeButton->Clicked().Subscribe([this] { Remove(); });
        InitializeTypeDropDown();
        InitializeDropValue();
    }
    virtual void Remove()
    {
        _remove.Publish(*this);
        _listeners.Clear();
    }
    virtual void ChangeTypeDropValue(int option) = 0;
    virtual void ChangeDropValue(const std::string&) {}

    static void Describe(MemberTable& table)
    {
        table.Member("TypeDropDownFiled", &DropPanelElement::_typeDropDownFiled).Required();
        table.Member("DropValueField", &DropPanelElement::_dropValueField);
        table.Member("RemoveButton", &DropPanelElement::_removeButton).Required();
    }

protected:
    virtual void InitializeTypeDropDown() = 0;
    virtual void InitializeDropValue() {}

    Disposables _listeners;

private:
    Handle<Dropdown> _typeDropDownFiled;
    Handle<InputField> _dropValueField;
    Handle<Button> _removeButton;
    Subject<DropPanelElement&> _remove;
};

} // namespace Corvanne::LevelEditor
