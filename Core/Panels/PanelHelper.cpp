/*
 * Keeps the list of shown panels in step with the states of the registered loaders. Loaders are
 * keyed by address, so one has to be removed before it is destroyed.
 */
#include "Core/Panels/PanelHelper.hpp"

namespace Corvanne::Core {

void PanelHelper::AddLoader(IPanel<>& loader)
{
    auto [place, isNew] = _registeredLoaders.try_emplace(&loader);
    if (!isNew)
        throw std::logic_error("Duplicated panel loader: " + TypeName(typeid(loader)));
    // The entry exists before the subscription, since OnState looks it up and would throw if it
    // were called during Subscribe.
    auto subscription = loader.State().Subscribe([this, &loader](PanelLoaderState state) { OnState(loader, state); });
    place->second.state = std::move(subscription);
}

void PanelHelper::OnState(IPanel<>& loader, PanelLoaderState state)
{
    auto& registered = _registeredLoaders.at(&loader);
    // Taken out on every change, even to Showing again, so a loader never has two panels listed.
    if (auto panel = std::exchange(registered.panel, nullptr))
        _panels.Remove(panel);
    if (state != PanelLoaderState::Showing)
        return;
    registered.panel = loader.GetPanel();
    _panels.Add(registered.panel);
}

void PanelHelper::RemoveLoader(IPanel<>& loader)
{
    // This leaves _panels alone: a loader has to leave Showing first, as PanelLoaderBase::Dispose
    // does.
    if (!_registeredLoaders.erase(&loader))
        throw std::logic_error("Unexpected panel loader: " + TypeName(typeid(loader)));
}

bool PanelHelper::IsAnyPopupShown(std::initializer_list<std::type_index> except) const
{
    return std::ranges::any_of(_registeredLoaders, [&](auto& entry) {
        auto& loader = *entry.first;
        return loader.IsPopup() && loader.State() == PanelLoaderState::Showing &&
               std::ranges::find(except, loader.PanelType()) == except.end();
    });
}

} // namespace Corvanne::Core
