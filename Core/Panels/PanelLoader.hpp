/*
 * Splits a panel loader into an untyped base, which holds the source, options, parent, state and
 * present instance, and a thin template that supplies the panel's type. The template's public
 * calls go down to Preload, Load and Unload in the base. Load yields an untyped panel, which the
 * template casts on its way out. In the other direction the base reaches the type through the
 * virtual FindPanel.
 */
#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelSource.hpp"

#include <optional>

namespace Corvanne::Core {

struct IModuleHistory;
class PanelHelper;

// Owns the life of one kind of panel: makes a fresh, injected instance for every show, follows its state, and destroys
// it one frame after it has hidden. PanelLoader adds the panel's type.
class PanelLoaderBase : public Object, public IPanel<>, public IInitializable, public IDisposable {
public:
    PanelLoaderBase(std::unique_ptr<PanelSource> source, PanelOptions options)
        : _source(std::move(source)), _options(options)
    {
    }

    void Initialize() override;
    void Dispose() override;

    Core::Panel* GetPanel() const override { return _panel; }
    const Property<PanelLoaderState>& State() const override { return _state; }
    PanelOptions Options() const override { return _options; }

    // Panels stand in the layer once the parent has gone.
    void SetParent(Node* parent) { _defaultParent = parent; }
    void SetParent(PanelParentType layer)
    {
        // The node is cleared along with setting the layer, so a parent given earlier cannot
        // outlast this newer choice.
        _layer = layer;
        _defaultParent = nullptr;
    }

protected:
    // The parent for a single load. LoadPanel with a layer fills Embedded and leaves Transform
    // null, LoadPanel with a node does the reverse, and LoadPanel without arguments passes no
    // PanelParent at all, which keeps it distinct from an explicit null node.
    struct PanelParent {
        std::optional<PanelParentType> Embedded;
        Handle<Node> Transform;
    };
    // Finds the panel on a node for a base that does not know its type. What ends up in _panel
    // must be of the type looked for here, because GetPanel and Typed in PanelLoader cast it
    // without a check.
    virtual Core::Panel* FindPanel(Node& node) const = 0;

    Task<> Preload(bool sync);
    Task<Core::Panel*> Load(std::optional<PanelParent> parent);
    void Unload();

private:
    Task<> ShowAtStart();
    Task<> DestroyLater(std::stop_token token);
    void DestroyInstance();
    void FailIfDisposed() const; // as a cancellation
    Node* Choose(const std::optional<PanelParent>& parent) const;

    std::unique_ptr<PanelSource> _source;
    PanelOptions _options;
    PanelParentType _layer = PanelParentType::Game;
    Handle<Node> _defaultParent;
    Property<PanelLoaderState> _state;
    Disposables _disposer; // follows the present instance
    Disposables _subscriptions;
    std::shared_ptr<std::stop_source> _destroyCancellation;
    std::shared_ptr<Node> _instance; // not yet destroyed
    Handle<Core::Panel> _panel;
    bool _isLoading = false;
    bool _disposed = false;
    Need<Container> _root{this};
    Need<PanelHelper> _helper{this};
    Need<IModuleHistory*> _history{this};
    Need<Node*, "GamePopupsRootId"> _gamePanelsRoot{this};
    Need<Node*, "SystemPopupsRootId"> _systemPopupsRoot{this};
    Need<Node*, "OverlayPopupsRootId"> _overlayPopupsRoot{this};
};

template <class TPanel>
class PanelLoader final : public PanelLoaderBase, public IPanel<TPanel> {
public:
    using PanelLoaderBase::PanelLoaderBase;

    std::type_index PanelType() const override { return typeid(TPanel); }
    // A class counts as derived from itself, hence the second test: Popup gives true, while Panel
    // and PopupBase itself give false.
    bool IsPopup() const override { return std::derived_from<TPanel, PopupBase> && !std::same_as<TPanel, PopupBase>; }
    TPanel* GetPanel() const override { return static_cast<TPanel*>(PanelLoaderBase::GetPanel()); }
    const Property<PanelLoaderState>& State() const override { return PanelLoaderBase::State(); }

    // Everything lies on this machine.
    Task<std::int64_t> GetDownloadSize() override { return FinishedTask(std::int64_t(0)); }
    Task<> PreloadPanel() override { return Preload(false); }
    void UnloadPanel() override { Unload(); }
    Task<TPanel*> LoadPanel() override { return Typed(Load(std::nullopt)); }
    Task<TPanel*> LoadPanel(Node* parent) override { return Typed(Load(PanelParent{std::nullopt, parent})); }
    Task<TPanel*> LoadPanel(PanelParentType layer) override { return Typed(Load(PanelParent{layer, nullptr})); }
    void SetDefaultParent(Node* parent) override { SetParent(parent); }
    void SetDefaultParent(PanelParentType layer) override { SetParent(layer); }

protected:
    Core::Panel* FindPanel(Node& node) const override { return node.Get<TPanel>(); }

private:
    // The task is taken by value so that it lives in the coroutine's frame for as long as the wait
    // lasts. A null panel stays null through the cast.
    Task<TPanel*> Typed(Task<Core::Panel*> loading) { co_return static_cast<TPanel*>(co_await loading); }
};

} // namespace Corvanne::Core
