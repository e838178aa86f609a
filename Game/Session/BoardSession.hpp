/*
 * Declares two adapters that let the board work with interfaces alone. BoardSession serves two of
 * them, IBoardSession and IMergesSession, with one object. WalletPlates serves IPlates and, unlike
 * the other, has a life of its own: Initialize starts its watch on the HUD's state, and Dispose
 * ends it.
 */
#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Game/Board/Boxes/IPlates.hpp"
#include "Game/Board/IBoardSession.hpp"
#include "Game/Board/IMergesSession.hpp"

namespace Corvanne::Core {
// Declarations are enough, since the members below name these types only as arguments of Need. The
// source file, which calls them, includes their headers.
template <class TPanel>
class IPanel;
class PurchaseMadeHandler;
class Wallet;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class AdditionalBoxRefillTarget;
class GameplayHudController;
class PimbrelEventService;
class PimbrelGameplayHudPanel;
class PimbrelProgressService;
class SessionInfo;
class SessionManager;
class SessionProfile;
class TipsTutorialManager;

// What the board sees of the level session, of the HUD around it and of the game's events.
class BoardSession final : public Object, public IBoardSession, public IMergesSession {
public:
    Gameplay::ModesType CurrentMode() const override;
    int CurrentSubLevel() const override;
    // This node and the next belong to the HUD's panel and are null while there is none.
    Node* BoardRect() const override;
    Node* FlexBoxTarget() const override;

    Gameplay::SkinType GetSkinType(Gameplay::CellType type) const override;
    bool IsLastSubLevel() const override;
    void SetWinInvisibleObjectsState(bool isVisible) override;
    Task<> SublevelInter() override;
    void WrongMove(WrongMoveType reason) override;
    void ShowTip(ShiftTip tip) override;

private:
    Need<PimbrelProgressService> _progress{this};
    Need<SessionManager> _session{this};
    Need<SessionProfile> _profile{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<GameplayHudController> _hudController{this};
    Need<PimbrelEventService> _events{this};
    Need<TipsTutorialManager> _tips{this};
};

// The plates of the player's wallet. Boxes show as many as the HUD does.
class WalletPlates final : public Object, public IInitializable, public IDisposable, public IPlates {
public:
    // ShownCount is first filled by Follow, which is called only from the subscription made here.
    void Initialize() override;
    void Dispose() override { _subscriptions.Dispose(); }

    int Count() const override;
    const Property<int>& ShownCount() const override { return _shownCount; }
    bool HasRewardedVideo() const override;
    bool HasOffer() const override;
    void Use() override;
    Task<bool> OfferWhenTapped(std::stop_token token) override;
    Task<bool> OfferWhenEmpty(std::stop_token token) override;
    // False if the token was cancelled by the time the wait ended.
    Task<bool> WaitForRewards(std::stop_token token) override;

private:
    // The HUD's counter, or the wallet without one.
    void Follow(AdditionalBoxRefillTarget* counter);

    Need<Core::Wallet> _wallet{this};
    Need<PimbrelEventService> _events{this};
    Need<Core::PurchaseMadeHandler> _purchases{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    // Written by Follow and by the callback that it leaves with its source; boxes get it as const.
    Property<int> _shownCount;
    // Kept apart from _subscriptions because it is replaced whenever Follow runs, while those last
    // from Initialize to Dispose.
    Subscription _following;
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel
