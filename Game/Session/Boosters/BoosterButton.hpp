#pragma once

#include "Core/Base/Modules/ModuleRoles.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Game/Board/BoosterPress.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Session/SessionController.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

enum class BoosterState { None, Locked, Active, Inactive };

// How a booster's button looks in one of its states.
struct BoosterStateData {
    Sprite BoosterIcon, BadgeCountIcon, EmptyBadgeIcon;
    static void Describe(MemberTable& table);
};

// A booster that is fired from the HUD. It can be pressed while it would do something; a player who owns none is
// offered some.
class BoosterButton : public Component {
public:
    // A press begins; the second value waits for its end.
    const Subject<BaseCurrencyType, const WaitBoosterClick&>& OnBoosterClick() const { return _press.OnBegin(); }
    bool Intractable = true; // presses are heard

    // Around every show of the HUD.
    virtual void Initialize();
    virtual void Dispose();

    BoosterState State() const { return _state; }
    bool IsActive() const { return _state == BoosterState::Active; }
    BoosterState GetCurrentState() const;
    // Draws the player's eye to the button.
    virtual Task<> TryBounce(std::stop_token token);

    static void Describe(MemberTable& table);

protected:
    virtual BaseCurrencyType BoosterType() const = 0;
    virtual bool IsAvailable() const { return true; } // the player has come far enough
    virtual bool CanBeActive() const { return true; } // it would do something now
    // Does its work, and then either pays or cancels the press.
    virtual void UseBooster() = 0;

    void UpdateCurrentState();
    // Ends the press as used and takes one booster from the wallet.
    void Pay();
    void FinishClick(BoosterClickResult result);
    // Offers more after the last one has been used.
    Task<> OfferWhenEmpty();
    std::stop_token ModuleToken() const;

    Disposables _shown; // while the HUD is

private:
    int Count() const;
    Task<> OnBoosterButtonPressed();

    Handle<Button> _boosterButton;
    Handle<Node> _counterBadge, _filledInfo, _emptyMarker;
    Handle<Graphic> _counter;
    Handle<Image> _boosterImage, _emptyBadgeImage, _countBadgeImage;
    BoosterStateData _lockedStateData, _activeStateData, _unActiveStateData;
    Vector2 _bounceSize{0.1f, 0.1f};
    float _bounceDuration = 0.25f;
    int _vibrato = 6;
    float _elasticity = 1;

    BoosterState _state = BoosterState::None;
    bool _isApply = false; // a press is being worked on
    BoosterPress _press;

    Need<Core::ModuleLifetime> _lifetime{this};
    Need<SessionController> _session{this};
    Need<MergesBoard> _board{this};
    Need<MovingController> _movingController{this};
    Need<Gameplay::MergesGame> _game{this};
    Need<Core::Wallet> _wallet{this};
    Need<PimbrelEventService> _events{this};
    Need<Core::PurchaseMadeHandler> _purchases{this};
};

} // namespace Corvanne::Pimbrel
