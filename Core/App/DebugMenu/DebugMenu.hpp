#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Math/Vector.hpp"

#include <map>
#include <set>
#include <vector>

namespace Corvanne::Core {

class CommonProfile;
class Service;
class UserInfo;
class Wallet;
struct IAdsMediator;
struct IModuleHistory;

// The menu over the whole screen in which testers and developers reach any state of the game. It shows who plays, what
// still loads, and every page (IDebugEntry). While it is open the game hears of no touch and no key.
class DebugMenu final : public Object, public IInitializable, public IDisposable, public IGuiRenderable {
public:
    static constexpr float FooterHeight = 35; // of the row with the way out

    void Open();
    void Close();
    bool IsShowed() const { return _isShowed; }
    // Those whose states are shown while the game starts, in the order in which they load.
    void SetServicesOrder(std::vector<Service*> services) { _services = std::move(services); }

    // Whether the menu opens when the device is shaken; kept from one run to the next.
    static bool DetectShakeEnabled();
    static void SetDetectShakeEnabled(bool isEnabled);
    // Lets it open so while this is held, whatever is kept.
    [[nodiscard]] static Subscription TemporaryEnableOpeningByShake();

    void Initialize() override;
    void Dispose() override;
    void GuiRender() override;

private:
    void DrawWindow();
    void Scroll();
    void DrawGeneral();
    void DrawInitialization();
    void DrawPages();
    std::multimap<float, IDebugEntry*> Pages() const; // by weight
    DebugEntryResult DrawPage(IDebugEntry& page);
    void DrawFooter();
    static void Restart();

    Need<All<IDebugEntry>> _debugEntries{this};
    Need<UserInfo> _userInfo{this};
    Need<CommonProfile> _profile{this};
    Need<Wallet> _wallet{this};
    Need<IAdsMediator*> _mediator{this};
    Need<IModuleHistory> _moduleHistory{this};

    Utilities::Prefs _prefs{"DebugMenu"};
    std::map<Container*, std::vector<IDebugEntry*>> _moduleEntries;
    std::vector<Service*> _services;
    std::set<IDebugEntry*> _failed; // their failures stand in the log already
    bool _showWeights = false;
    bool _isShowed = false;
    int _passesToScroll = 0;        // until the heights are known
    IDebugEntry* _opened = nullptr; // low on the screen, in the last pass
    Vector2 _lastScroll;
    Subscription _cover;
    Disposables _subscriptions;
};

} // namespace Corvanne::Core
