/*
 * Brings one panel instance at a time from its source into the scene and takes it out again. Load
 * preloads the source, instantiates it, injects and places the node, and then follows the panel's
 * state: Showing is copied to the loader, Hide leads to Unload. The loader's own state tells
 * others, such as PanelHelper, what is on the screen. Dispose ends all this for good, and a Load
 * that is still waiting is then cancelled.
 */
#include "Core/Panels/PanelLoader.hpp"

#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Panels/PanelHelper.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

void PanelLoaderBase::Initialize()
{
    _helper->AddLoader(*this);
    _subscriptions += Subscription([this] { _helper->RemoveLoader(*this); });
    if (HasFlagFast(_options, PanelOptions::ShowAtStart))
        Detach(ShowAtStart());
    else if (HasFlagFast(_options, PanelOptions::PreloadAtStart))
        Detach(Preload(false));
}

Task<> PanelLoaderBase::ShowAtStart()
{
    auto panel = co_await Load(std::nullopt);
    co_await panel->ShowAsync();
}

Task<> PanelLoaderBase::Preload(bool sync)
{
    while (_state == PanelLoaderState::Loading)
        co_await NextFrame();
    if (_state != PanelLoaderState::Unloaded)
        co_return;
    // Set before the wait for a frame, so that a second call waits in the loop above instead of
    // loading the source twice.
    _state = PanelLoaderState::Loading;
    if (!sync)
        co_await NextFrame();
    if (_source->Load()) {
        _state = PanelLoaderState::Loaded;
        co_return;
    }
    // Set back before throwing, so that a call waiting above goes on and makes its own attempt.
    _state = PanelLoaderState::Unloaded;
    auto type = PanelType();
    throw std::runtime_error(fmt::format("Failed to load panel {} from {}", TypeName(type), _source->LocationName()));
}

Task<Panel*> PanelLoaderBase::Load(std::optional<PanelParent> parent)
{
    // A second call waits for the first, so that each gets an instance of its own.
    while (_isLoading)
        co_await NextFrame();
    if (_state == PanelLoaderState::Showing)
        throw std::logic_error(fmt::format("Can't load Panel {} from state {}", TypeName(PanelType()),
                                           Utilities::EnumName(_state.Value())));
    FailIfDisposed();
    _isLoading = true;
    // Resets the flag on every way out, exceptions included; otherwise the calls waiting above
    // would never go on.
    Subscription loading([this] { _isLoading = false; });
    // A panel hidden a moment ago may still wait for its delayed destruction, and one that was
    // loaded but not shown is still there.
    DestroyInstance();
    co_await Preload(!HasFlagFast(_options, PanelOptions::AsyncLoad));
    // Asked again, because Dispose may have come during the wait.
    FailIfDisposed();

    auto root = Choose(parent);
    std::shared_ptr<Node> node;
    try {
        node = _source->Instantiate();
    } catch (...) {
        Unload(); // the next call tries anew
        throw;
    }
    auto panel = node ? FindPanel(*node) : nullptr;
    if (!panel) {
        if (node)
            _source->Destroy(*node);
        _source->Unload();
        _state = PanelLoaderState::Unloaded;
        throw std::runtime_error(
            fmt::format("[{}]: Can't find TPanel in {}", _source->LoaderName(), _source->LocationName()));
    }
    _instance = node;
    _panel = panel;
    _destroyCancellation = std::make_shared<std::stop_source>();
    auto module = _history ? _history->Module() : nullptr;
    if (_source->InjectionRequired())
        node->InjectAll(module ? *module : *_root);
    _source->Place(node, root);
    // Only changes count: a fresh panel is in Hide, and taking that for a finished hide would
    // unload it at once.
    _disposer += panel->State().SubscribeChanges([this](PanelState state) {
        if (state == PanelState::Hide)
            Unload();
        else if (state == PanelState::Showing)
            _state = PanelLoaderState::Showing;
    });
    co_return panel;
}

void PanelLoaderBase::FailIfDisposed() const
{
    if (_disposed)
        throw OperationCancelled();
}

Node* PanelLoaderBase::Choose(const std::optional<PanelParent>& parent) const
{
    if (parent && !parent->Embedded)
        return parent->Transform;
    // The default node serves only calls without a parent. Load with the System layer goes to the
    // system root even if a default node is set.
    if (!parent && _defaultParent)
        return _defaultParent;
    switch (parent ? *parent->Embedded : _layer) {
    case PanelParentType::Game:
        return _gamePanelsRoot;
    case PanelParentType::System:
        return _systemPopupsRoot;
    case PanelParentType::Overlay:
        return _overlayPopupsRoot;
    }
    throw std::out_of_range("Embedded: Unexpected panel root.");
}

void PanelLoaderBase::Unload()
{
    if (_instance) {
        // Runs inside the panel's own change to Hide, whose code has yet to return. So the node
        // only disappears now and is destroyed a frame later.
        _instance->SetActive(false);
        Detach(DestroyLater(_destroyCancellation->get_token()));
    }
    _panel = nullptr;
    _disposer.Clear();
    if (!HasFlagFast(_options, PanelOptions::KeepInMemory))
        _source->Unload();
    _state = HasFlagFast(_options, PanelOptions::KeepInMemory) ? PanelLoaderState::Loaded : PanelLoaderState::Unloaded;
}

Task<> PanelLoaderBase::DestroyLater(std::stop_token token)
{
    if (co_await TryNextFrame(token))
        DestroyInstance();
}

void PanelLoaderBase::DestroyInstance()
{
    auto instance = std::exchange(_instance, nullptr);
    if (!instance)
        return;
    // Ends a DestroyLater that still waits for this instance. The next instance gets a stop source
    // of its own.
    _destroyCancellation->request_stop();
    _disposer.Clear();
    if (instance->IsAlive())
        _source->Destroy(*instance);
}

void PanelLoaderBase::Dispose()
{
    _disposed = true;
    // Ended first, so that whoever waits for a shown popup still gets an answer. A hide that still runs gives it
    // itself.
    if (_panel && _panel->State() != PanelState::Hiding)
        _panel->TerminateInternal();
    DestroyInstance();
    _panel = nullptr;
    // Set while the subscriptions still live, so that PanelHelper drops the panel from its list
    // before the loader is removed there.
    _state = PanelLoaderState::Unloaded;
    _disposer.Dispose();
    _subscriptions.Dispose();
}

} // namespace Corvanne::Core
