#pragma once

#include "Core/Panels/Popup.hpp"

#include <typeindex>

namespace Corvanne::Core {

enum class PanelLoaderState { Unloaded, Loading, Loaded, Showing };
constexpr auto EnumTable(PanelLoaderState) { return Utilities::OwnNames<PanelLoaderState>(); }

enum class PanelOptions { None = 0, PreloadAtStart = 1, ShowAtStart = 2, KeepInMemory = 4, AsyncLoad = 8 };
constexpr PanelOptions operator|(PanelOptions a, PanelOptions b)
{
    return static_cast<PanelOptions>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool HasFlagFast(PanelOptions value, PanelOptions flag)
{
    return (static_cast<int>(value) & static_cast<int>(flag)) != 0;
}

// The layer in which a panel stands; the boot scene decides which draws above which.
enum class PanelParentType { Game, System, Overlay };

template <class TPanel = void>
class IPanel;

// A panel's loader without its type, for lists of loaders.
template <>
class IPanel<void> {
public:
    virtual ~IPanel() = default;
    virtual Core::Panel* GetPanel() const = 0; // the present instance, if there is one
    virtual std::type_index PanelType() const = 0;
    virtual bool IsPopup() const = 0;
    virtual const Property<PanelLoaderState>& State() const = 0;
    virtual PanelOptions Options() const = 0;
};

// The way to a screen or popup: await LoadPanel, which gives a fresh instance, then show that.
template <class TPanel>
class IPanel {
public:
    virtual ~IPanel() = default;
    virtual TPanel* GetPanel() const = 0;
    virtual const Property<PanelLoaderState>& State() const = 0;

    virtual Task<std::int64_t> GetDownloadSize() = 0;
    virtual Task<> PreloadPanel() = 0;
    virtual void UnloadPanel() = 0;
    virtual Task<TPanel*> LoadPanel() = 0;
    virtual Task<TPanel*> LoadPanel(Node* parent) = 0;
    virtual Task<TPanel*> LoadPanel(PanelParentType layer) = 0;
    virtual void SetDefaultParent(Node* parent) = 0;
    virtual void SetDefaultParent(PanelParentType layer) = 0;
};

} // namespace Corvanne::Core
