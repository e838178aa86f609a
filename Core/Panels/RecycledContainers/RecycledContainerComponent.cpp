/*
 * Ties a named pool of rows to the life of a scene node: Construct registers and fills it,
 * Destroyed removes it. Both use the same name, so that is settled before anything else.
 */
#include "Core/Panels/RecycledContainers/RecycledContainerComponent.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RecycledContainerComponent);

void RecycledContainerComponent::RecycledItem::Describe(MemberTable& table)
{
    table.Member("Template", &RecycledItem::Template);
    table.Member("PreCreatedItemsCount", &RecycledItem::PreCreatedItemsCount);
}

void RecycledContainerComponent::Describe(MemberTable& table)
{
    table.Member("ContainerName", &RecycledContainerComponent::_containerName);
    table.Member("CustomContainerName", &RecycledContainerComponent::_customContainerName);
    table.Member("Items", &RecycledContainerComponent::_items);
}

void RecycledContainerComponent::Construct()
{
    // Any choice but Custom overwrites the text that was set in the template, so the text counts
    // only with Custom.
    if (_containerName != RecycledContainerNames::Custom)
        _customContainerName = Utilities::EnumName(_containerName);
    _containerManager->Add(GetNode(), _customContainerName);
    for (auto& item : _items)
        _containerManager->CreateCellViews(_customContainerName, item.Template, item.PreCreatedItemsCount, _container);
}

void RecycledContainerComponent::Destroyed()
{
    // The manager may already have gone when the scene is torn down, so it is tested first.
    if (_containerManager)
        _containerManager->Remove(_customContainerName);
}

} // namespace Corvanne::Core
