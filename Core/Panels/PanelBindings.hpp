// How installers bind panels, and small helpers around them.
#pragma once

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Panels/PanelHelper.hpp"
#include "Core/Panels/PanelLoader.hpp"

#include <stdexcept>
#include <string>
#include <variant>

namespace Corvanne::Core {

using PanelRoot = std::variant<std::monostate, PanelParentType, Node*>;

namespace Detail {

inline std::unique_ptr<PanelSource> MakeSource(const Utilities::AssetReference& reference)
{
    return reference.IsEmpty() ? nullptr : std::make_unique<TemplatePanelSource>(reference);
}
inline std::unique_ptr<PanelSource> MakeSource(const Utilities::ResourceRef& resource)
{
    return resource.Path.empty() ? nullptr : std::make_unique<TemplatePanelSource>(resource);
}
inline std::unique_ptr<PanelSource> MakeSource(const char* path) { return MakeSource(Utilities::AssetReference{path}); }

template <class TPanel>
std::shared_ptr<PanelLoader<TPanel>> MakeLoader(std::unique_ptr<PanelSource> source, const PanelRoot& root,
                                                PanelOptions options)
{
    auto loader = std::make_shared<PanelLoader<TPanel>>(std::move(source), options);
    if (auto layer = std::get_if<PanelParentType>(&root))
        loader->SetDefaultParent(*layer);
    else if (auto node = std::get_if<Node*>(&root))
        loader->SetDefaultParent(*node);
    return loader;
}

} // namespace Detail

// Binds a loader as IPanel<TPanel>, without an id and, where one is given, under it too. The template is a path in
// Assets/ or a reference from the settings. False for an empty reference.
template <class TPanel, class Reference>
bool TryBindPanel(Container& container, const Reference& panelRef, std::string id = {}, PanelRoot root = {},
                  PanelOptions options = PanelOptions::None)
{
    auto source = Detail::MakeSource(panelRef);
    if (!source)
        return false;
    auto& loader = container.BindInstance(Detail::MakeLoader<TPanel>(std::move(source), root, options));
    if (!id.empty())
        container.BindReady(loader, std::move(id));
    return true;
}

template <class TPanel, class Reference>
void BindPanel(Container& container, const Reference& panelRef, std::string id = {}, PanelRoot root = {},
               PanelOptions options = PanelOptions::None)
{
    if (!TryBindPanel<TPanel>(container, panelRef, id, root, options))
        throw std::invalid_argument("Invalid panelRef can't be used as IPanel (" + TypeName(typeid(TPanel)) + " \"" +
                                    id + "\")");
}

// A panel that stands in a scene.
template <class TPanel>
void BindScenePanel(Container& container, TPanel* panel, std::string id = {}, PanelOptions options = PanelOptions::None)
{
    if (!panel)
        throw std::invalid_argument("Invalid panel can't be used as IPanel (" + TypeName(typeid(TPanel)) + " \"" + id +
                                    "\")");
    PanelRoot root = panel->GetNode().Parent();
    auto& loader =
        container.BindInstance(Detail::MakeLoader<TPanel>(std::make_unique<ScenePanelSource>(*panel), root, options));
    if (!id.empty())
        container.BindReady(loader, std::move(id));
}

// Replaces what is bound under the id while the container runs: the old loader is disposed with what it shows.
template <class TPanel>
IPanel<TPanel>& RebindPanel(Container& container, const Utilities::AssetReference& panelRef, std::string id,
                            PanelRoot root = {}, PanelOptions options = PanelOptions::None)
{
    if (auto old = dynamic_cast<PanelLoader<TPanel>*>(container.TryResolve<IPanel<TPanel>>(id))) {
        auto keepAlive = Share(*old);
        container.Unbind(*old);
        old->Dispose();
    }
    BindPanel<TPanel>(container, panelRef, id, root, options);
    return container.Resolve<IPanel<TPanel>>(id);
}

// Ends a subscription when the panel has next finished hiding.
inline void TakeUntilHide(Subscription disposable, Panel& panel) { panel.AddToHideDisposers(std::move(disposable)); }

// Hears a subject or property until the panel starts hiding; nothing at all from a panel that is hidden.
template <class Source, class Handler>
void TakeUntilHide(const Source& source, Panel& panel, Handler handler)
{
    if (IsHiddenOrHiding(panel.State()))
        return;
    auto hearing = std::make_shared<Subscription>(source.Subscribe(std::move(handler)));
    panel.AddToHideDisposers(panel.State().SubscribeChanges([hearing](PanelState state) {
        if (IsHiddenOrHiding(state))
            hearing->Dispose();
    }));
}

} // namespace Corvanne::Core
