/*
 * Declares two adapters that stand between the board and the rest of the game. One answers the
 * board's questions about the level session and passes its news on; the other gives the boxes
 * their plates, with the number to show, the offers for more and the wait for rewards. Both get
 * the objects they work with through Construct, so that has to come before any call that needs
 * them.
 */
#pragma once

#include "Engine/Container/Container.hpp"
#include "Scripts/Session/IBoardSession.hpp"
#include "Scripts/Session/Merges/IMergesSession.hpp"
#include "Scripts/Session/View/Board/Boxes/IPlates.hpp"

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
class Wallet;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// Only pointers and references to these types appear here, so declarations are enough; code that
// calls into them needs their full headers.
class AdditionalBoxRefillTarget;
class GameplayHudController;
class PimbrelEventService;
class PimbrelGameplayHudPanel;
class PimbrelProgressService;
class PurchaseMadeHandler;
class SessionInfo;
class SessionManager;
class SessionProfile;

// What the board sees of the level session, of the HUD around it and of the game's events.
class BoardSession final : public Engine::Object, public IBoardSession, public IMergesSession {
public:
    void Construct(PimbrelProgressService& progress, SessionManager& session, SessionProfile& profile,
                   SessionInfo& sessionInfo, Core::IPanel<PimbrelGameplayHudPanel>& hud,
                   GameplayHudController& hudController, PimbrelEventService& events);

    Gameplay::ModesType CurrentMode() const override;
    int CurrentSubLevel() const override;
    Engine::Node* BoardRect() const override;
    Engine::Node* FlexBoxTarget() const override;

    Gameplay::SkinType GetSkinType(Gameplay::CellType type) const override;
    bool IsLastSubLevel() const override;
    void SetWinInvisibleObjectsState(bool isVisible) override;
    // Gives back a plain task, while the event service's method of the same name ends with a
    // CampaignResult: the board can wait for the end but does not learn how the campaign went.
    Engine::Task<> SublevelInter() override;
    // The event service's WrongMove takes only a bool for a full box, so a reason passed on there
    // shrinks to that.
    void WrongMove(WrongMoveType reason) override;
    // Does nothing, so a caller must not count on a tip appearing.
    void ShowTip(ShiftTip) override {}

private:
    // Borrowed objects: the pointers are null at first, and nothing is deleted with this one, so
    // the session's objects must outlive it.
    PimbrelProgressService* _progress = nullptr;
    SessionManager* _session = nullptr;
    SessionProfile* _profile = nullptr;
    SessionInfo* _sessionInfo = nullptr;
    Core::IPanel<PimbrelGameplayHudPanel>* _hud = nullptr;
    GameplayHudController* _hudController = nullptr;
    PimbrelEventService* _events = nullptr;
};

// The plates of the player's wallet. Boxes show as many as the HUD does.
class WalletPlates final : public Engine::Object,
                           public Engine::IInitializable,
                           public Engine::IDisposable,
                           public IPlates {
public:
    void Construct(Core::Wallet& wallet, PimbrelEventService& events, PurchaseMadeHandler& purchases,
                   Core::IPanel<PimbrelGameplayHudPanel>& hud);
    void Initialize() override;
    void Dispose() override { _subscriptions.Dispose(); }

    int Count() const override;
    // Hands out the stored property itself and not a copy, so a box can subscribe to changes; the
    // reference is good only while this object lives.
    const Engine::Property<int>& ShownCount() const override { return _shownCount; }
    bool HasRewardedVideo() const override;
    bool HasOffer() const override;
    void Use() override;
    Engine::Task<bool> OfferWhenTapped(std::stop_token token) override;
    Engine::Task<bool> OfferWhenEmpty(std::stop_token token) override;
    Engine::Task<bool> WaitForRewards(std::stop_token token) override;

private:
    // The HUD's counter, or the wallet without one.
    void Follow(AdditionalBoxRefillTarget* counter);

    Core::Wallet* _wallet = nullptr;
    PimbrelEventService* _events = nullptr;
    PurchaseMadeHandler* _purchases = nullptr;
    Core::IPanel<PimbrelGameplayHudPanel>* _hud = nullptr;
    Engine::Property<int> _shownCount;
    // A single subscription apart from the collection below, so it can be replaced by itself when
    // another counter is followed.
    Engine::Subscription _following;
    Engine::Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel
