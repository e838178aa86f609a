#pragma once

#include "Core/App/BaseApp.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Game/Popups/PimbrelNoInternetErrorPopup.hpp"

namespace Corvanne::Core {
class PanelHelper;
}

namespace Corvanne::Pimbrel {

// Keeps the game from being played without a connection, where the makers want that: whatever popup stands gives way to
// one that says so, until there is a connection again.
class TimerHelper final : public Object, public IDisposable {
public:
    static constexpr double NoInternetCheckInterval = 10; // real seconds

    // Looks from now on, once.
    void InitializeNoInternetChecker();
    void Dispose() override { _end.request_stop(); }

private:
    Task<> Watch(std::stop_token token);
    Task<> ShowNoInternetPopup(std::stop_token token);
    bool IsErrorPopupShowing() const;
    // Until the handle is released.
    Subscription HideOpenedPopups();

    bool _isStarted = false;
    std::stop_source _end;
    Need<Core::NetworkService> _network{this};
    Need<Core::PanelHelper> _panels{this};
    Need<Node, Core::BaseApp::GamePopupsRootId> _gamePopups{this};
    Need<Node, Core::BaseApp::SystemPopupsRootId> _systemPopups{this};
    Need<Core::IPanel<PimbrelNoInternetErrorPopup>, PimbrelNoInternetErrorPopup::NoInternetPopupId> _popup{this};
};

} // namespace Corvanne::Pimbrel
