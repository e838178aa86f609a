/*
 * Keeps a list of spawned entries in step with their nodes, and hands out their data as plain
 * values. CreateDropObject spawns an entry, initializes it and listens for its removal, which
 * comes back through the virtual OnRemove. Derived panels decide in FillPanel and AddCellDrop
 * which data becomes an entry.
 */
#pragma once

#include "Engine/Scene/Templates.hpp"
#include "LevelEditor/Panels/DropPanelElement.hpp"
#include "LevelEditor/Panels/ISelectablePanel.hpp"
#include "LevelEditor/Panels/LevelEditorButtonsConfig.hpp"

namespace Corvanne::LevelEditor {

// A list of entries that can be edited, with a button that adds one.
template <class TElement, class TDropData>
class DropPanel : public Component, public IEditorPanel, public IInitializable, public IDisposable {
public:
    const std::vector<Handle<TElement>>& DropPanelElements() const { return _dropPanelElements; }
    std::vector<TDropData> GetPanelDropDatas() const
    {
        std::vector<TDropData> datas;
        // Handles are dereferenced without a test here, so an entry has to leave the list when its
        // node is destroyed, as OnRemove and ClearPanel see to.
        for (auto& element : _dropPanelElements)
            datas.push_back(element->DropData);
        return datas;
    }

    void Initialize() override
    {
        // The button is optional, as Describe doesn't mark it as required; without it, AddCellDrop
        // is reached only by a direct call.
        if (_addButton)
            _adding = _addButton->Clicked().Subscribe([this] { AddCellDrop(); });
    }
    void Dispose() override { _adding.Dispose(); }
    virtual void FillPanel(const std::vector<TDropData>& dropDatas) = 0;
    virtual void AddCellDrop() = 0;
    virtual void OnRemove(TElement& element)
    {
        std::erase(_dropPanelElements, Handle<TElement>(element));
        element.GetNode().Destroy();
    }
    virtual void ClearPanel()
    {
        // The list is emptied before the first node is destroyed, and a handle that has already
        // become null is skipped.
        for (auto& element : std::exchange(_dropPanelElements, {}))
            if (element)
                element->GetNode().Destroy();
    }

    static void Describe(MemberTable& table)
    {
        table.Member("ElementsContainer", &DropPanel::_elementsContainer).Required();
        table.Member("AddButton", &DropPanel::_addButton);
    }

protected:
    TElement& CreateDropObject(const TDropData& dropData, const std::string& templatePath)
    {
        auto& node = Templates::Spawn(templatePath, _elementsContainer, _container);
        auto& element = node.template Require<TElement>();
        element.Initialize(dropData);
        // The cast holds because the publisher is the very TElement required above.
        element.UntilDestroyed() += element.RemoveClick().Subscribe(
            [this](DropPanelElement<TDropData>& removed) { OnRemove(static_cast<TElement&>(removed)); });
        return *_dropPanelElements.emplace_back(element);
    }

    Need<LevelEditorButtonsConfig> _config{this};

private:
    Need<Container> _container{this};
    Handle<Node> _elementsContainer;
    Handle<Button> _addButton;
    std::vector<Handle<TElement>> _dropPanelElements;
    Subscription _adding;
};

} // namespace Corvanne::LevelEditor
