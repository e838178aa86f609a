/*
 * Collects buttons, listens to their clicks and remembers which one is selected. Initialize lets
 * the derived class supply the buttons through AddButton or SubscribeButton, and then may select
 * the first. A click runs through OnSelectableEditorButtonClick, which updates the highlight and
 * the selection before it publishes the panel, so listeners already see the new state.
 * ChangePanelStatus(false) drops the selection from outside and publishes nothing.
 */
#pragma once

#include "Engine/Scene/Templates.hpp"
#include "LevelEditor/Panels/ISelectablePanel.hpp"
#include "LevelEditor/Panels/LevelEditorButtonsConfig.hpp"

namespace Corvanne::LevelEditor {

// A palette: buttons over one enumeration, of which at most one is chosen. Clicking the chosen one lets it go.
template <class TSelectableEditorButton, class TEnum>
class SelectablePanel : public Component, public ISelectablePanel, public IInitializable, public IDisposable {
public:
    TSelectableEditorButton* SelectedButton() const { return _selected; }
    const std::vector<Handle<TSelectableEditorButton>>& PanelSelectableButtons() const { return _buttons; }
    // A status of true counts for nothing while no button is selected.
    bool IsSelected() const override { return _selected && _isSelected; }
    bool CanApplyWithOtherPanels() const override { return _canApplyWithOtherPanels; }
    const Subject<ISelectablePanel&>& OnPanelButtonClick() const override { return _panelButtonClick; }
    void ChangePanelStatus(bool status) override
    {
        _isSelected = status;
        if (_selected)
            _selected->SelectState(status);
        // The button is forgotten only after its highlight has been switched off above. A later
        // ChangePanelStatus(true) therefore can't bring the selection back; it takes a click.
        if (!status)
            _selected = nullptr;
    }

    void Initialize() final
    {
        InitializeButtons();
        // With this flag set, InitializeButtons must have supplied at least one button, since
        // front() of an empty vector is undefined.
        if (_selectButtonOnStart)
            OnSelectableEditorButtonClick(*_buttons.front());
    }
    void Dispose() override { ClearPanelButtons(); }
    virtual void OnSelectableEditorButtonClick(TSelectableEditorButton& button)
    {
        // This is compared before _selected changes. With A selected, a click on B switches A off,
        // stores B and ends in ChangePanelStatus(true); another click on B ends in
        // ChangePanelStatus(false), which clears the selection.
        bool isChosen = _selected == &button;
        if (_selected)
            _selected->SelectState(false);
        if (!isChosen)
            _selected = button;
        ChangePanelStatus(!isChosen);
        _panelButtonClick.Publish(*this);
    }

    static void Describe(MemberTable& table)
    {
        table.Member("SelectButtonOnStart", &SelectablePanel::_selectButtonOnStart);
        table.Member("CellObjectsContainer", &SelectablePanel::_cellObjectsContainer);
        table.Member("CanApplyWithOtherPanels", &SelectablePanel::_canApplyWithOtherPanels);
    }

protected:
    // Makes the buttons or takes over those of the scene.
    virtual void InitializeButtons() = 0;
    TSelectableEditorButton& AddButton(const std::string& templatePath)
    {
        auto& node = Templates::Spawn(templatePath, _cellObjectsContainer, _container);
        auto& button = node.template Require<TSelectableEditorButton>();
        SubscribeButton(button);
        return button;
    }
    void SubscribeButton(TSelectableEditorButton& button)
    {
        _buttons.emplace_back(button);
        _clicks += button.ClickObservable().Subscribe([this](SelectableButton<TEnum>& clicked) {
            // The cast holds because SubscribeButton accepts nothing but a
            // TSelectableEditorButton.
            OnSelectableEditorButtonClick(static_cast<TSelectableEditorButton&>(clicked));
        });
    }
    void ClearPanelButtons()
    {
        // Clicks are cut off before the nodes go. The list is left empty, so a panel can call this
        // and then add new buttons, as SkinsSelectablePanel does for each category.
        _clicks.Clear();
        for (auto& button : std::exchange(_buttons, {}))
            if (button)
                button->GetNode().Destroy();
    }

    Need<LevelEditorButtonsConfig> _config{this};

private:
    Need<Container> _container{this};
    bool _selectButtonOnStart = true, _canApplyWithOtherPanels = true, _isSelected = false;
    Handle<Node> _cellObjectsContainer;
    Handle<TSelectableEditorButton> _selected;
    std::vector<Handle<TSelectableEditorButton>> _buttons;
    Disposables _clicks;
    Subject<ISelectablePanel&> _panelButtonClick;
};

} // namespace Corvanne::LevelEditor
