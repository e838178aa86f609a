/*
 * Takes over buttons that the scene already has, and lets keys as well as clicks choose among
 * them. A key passes the filter in TakeKey, and OnKeyDown turns it into a Click on the matching
 * button, so both ways meet in OnSelectableEditorButtonClick. That method also dims the other
 * palettes unless the Selection tool is chosen.
 */
#include "LevelEditor/Panels/ToolsSelectablePanel.hpp"

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Log.hpp"
#include "Engine/Widgets/InputField.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(ToolsSelectablePanel);

void ToolsSelectablePanel::Describe(MemberTable& table)
{
    SelectablePanel::Describe(table);
    table.Member("SelectionButton", &ToolsSelectablePanel::_selectionButton).Required();
    table.Member("AdditionalCellButton", &ToolsSelectablePanel::_additionalCellButton).Required();
    table.Member("EmptyButton", &ToolsSelectablePanel::_emptyButton).Required();
    table.Member("VoidButton", &ToolsSelectablePanel::_voidButton).Required();
    table.Member("Palettes", &ToolsSelectablePanel::_palettes).Required();
}

void ToolsSelectablePanel::InitializeButtons()
{
    // Selection comes first because Initialize clicks the front button when SelectButtonOnStart is
    // set.
    for (auto& [button, type] : {std::pair(_selectionButton, ToolsType::Selection),
                                 std::pair(_additionalCellButton, ToolsType::AdditionalCell),
                                 std::pair(_emptyButton, ToolsType::Empty), std::pair(_voidButton, ToolsType::Void)}) {
        SubscribeButton(*button);
        button->Initialize(type);
    }
    UntilDestroyed() += EventSystem::KeyDown().Subscribe([this](Key key) { TakeKey(key); });
}

void ToolsSelectablePanel::TakeKey(Key key)
{
    // Digits that somebody types into a field choose no tool.
    auto selected = EventSystem::Selected();
    auto field = selected ? selected->Get<InputField>() : nullptr;
    // Keys from Space up to but not including Delete are cast straight to a character, so the key
    // for 1 arrives as "1". Other keys are dropped.
    if (!(field && field->IsTyping()) && key >= Key::Space && key < Key::Delete)
        OnKeyDown(std::string(1, static_cast<char>(key)));
}

void ToolsSelectablePanel::OnKeyDown(const std::string& key)
{
    if (key == _currentKey)
        return;
    // The keys don't follow the order in which the buttons were subscribed: 2 is the Empty tool
    // and 3 the additional cell.
    for (auto& [name, button] : {std::pair("1", _selectionButton), std::pair("2", _emptyButton),
                                 std::pair("3", _additionalCellButton), std::pair("4", _voidButton)})
        if (key == name) {
            button->Click();
            _currentKey = key;
        }
}

void ToolsSelectablePanel::OnSelectableEditorButtonClick(ToolSelectableButton& button)
{
    // The base class would let go of a button that is clicked again. Returning first keeps the
    // tool chosen, and nothing is published.
    if (SelectedButton() == &button)
        return;
    SelectablePanel::OnSelectableEditorButtonClick(button);
    for (auto& palette : _palettes)
        palette->Alpha = button.Type == ToolsType::Selection ? 1 : 0.35f;
    if (button.Type == ToolsType::Empty)
        Log::Info("Slots make a standing box from the top down, and a lying one along a row");
}

} // namespace Corvanne::LevelEditor
