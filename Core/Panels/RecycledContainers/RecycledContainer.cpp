/*
 * Parks unused rows under an inactive node and tracks them by plain pointer. Rows come in when
 * created or recycled, go out by identifier, and those still parked are destroyed together in
 * Release.
 */
#include "Core/Panels/RecycledContainers/RecycledContainer.hpp"

#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

RecycledContainer::RecycledContainer(Node& container) : _recycledCellViewContainer(container.AddChild("Recycled Cells"))
{
    _recycledCellViewContainer->Rect();
    _recycledCellViewContainer->SetActive(false);
}

void RecycledContainer::CreateCellViews(const std::string& templatePath, int count, Container* injector)
{
    for (int i = 0; i < count; ++i)
        _recycledCellViews.push_back(
            &Templates::Spawn(templatePath, _recycledCellViewContainer, injector).Require<IRecycledCellView>());
}

IRecycledCellView* RecycledContainer::GetRecycledCellView(const std::string& cellIdentifier)
{
    auto found = std::ranges::find(_recycledCellViews, cellIdentifier, &IRecycledCellView::CellIdentifier);
    if (found == _recycledCellViews.end())
        return nullptr;
    auto view = *found;
    // Taken off the list so that no second caller gets the same row. Its node stays under the
    // inactive container until the caller moves it.
    _recycledCellViews.erase(found);
    return view;
}

void RecycledContainer::RecycleCell(IRecycledCellView& view)
{
    _recycledCellViews.push_back(&view);
    view.CellNode().SetParent(_recycledCellViewContainer);
}

void RecycledContainer::PrepareToReuse()
{
    for (auto view : _recycledCellViews)
        view->PrepareToReuse();
}

void RecycledContainer::Release()
{
    // The list is emptied before the first row is destroyed. If the container node has gone, the
    // pointers are dropped without being followed.
    for (auto view : std::exchange(_recycledCellViews, {}))
        if (_recycledCellViewContainer)
            view->CellNode().Destroy();
}

} // namespace Corvanne::Core
