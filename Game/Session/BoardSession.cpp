/*
 * Joins the board to the level session, the HUD and the game's events. BoardSession keeps no
 * state: it passes questions on to the services and turns the board's enums into those of events
 * and tutorials. WalletPlates works with two counts: the real one is read from the wallet, and the
 * shown one follows the HUD's counter while the HUD is showing, and the wallet otherwise.
 */
#include "Game/Session/BoardSession.hpp"

#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/GameplayHudController.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Game/Tutorial/TipsTutorialManager.hpp"

namespace Corvanne::Pimbrel {

Gameplay::ModesType BoardSession::CurrentMode() const { return _progress->CurrentMode(); }
int BoardSession::CurrentSubLevel() const { return _session->CurrentSubLevel(); }
bool BoardSession::IsLastSubLevel() const { return _session->IsLastSubLevel(); }

Node* BoardSession::BoardRect() const
{
    auto hud = _hud->GetPanel();
    return hud ? hud->BoardRect() : nullptr;
}

Node* BoardSession::FlexBoxTarget() const
{
    auto hud = _hud->GetPanel();
    return hud ? &hud->FlexBoxTarget()->GetNode() : nullptr;
}

Gameplay::SkinType BoardSession::GetSkinType(Gameplay::CellType type) const
{
    // The mode is the one noted in the session's info, not the one that CurrentMode gets from the
    // progress service.
    return _profile->GetSkinType(_sessionInfo->GameplayMode, type);
}

void BoardSession::SetWinInvisibleObjectsState(bool isVisible)
{
    _hudController->SetWinInvisibleObjectsState(isVisible);
}

Task<> BoardSession::SublevelInter() { co_await _events->SublevelInter(); }

void BoardSession::WrongMove(WrongMoveType reason)
{
    _events->WrongMove(reason == WrongMoveType::Full ? WrongMovedEvent::Type::Full : WrongMovedEvent::Type::NotMatched);
}

void BoardSession::ShowTip(ShiftTip tip)
{
    _tips->ShowTip(tip == ShiftTip::FailShift ? TutorialType::FailShift : TutorialType::UnavailableShift);
}

// ---- Plates

void WalletPlates::Initialize()
{
    // The panel is asked for its counter only in the Showing state. Any other state drops the
    // counter, so that the count doesn't hang on a panel that is going away.
    _subscriptions += _hud->State().Subscribe([this](Core::PanelLoaderState state) {
        Follow(state == Core::PanelLoaderState::Showing ? _hud->GetPanel()->FlexBoxTarget() : nullptr);
    });
}

void WalletPlates::Follow(AdditionalBoxRefillTarget* counter)
{
    auto show = [this](int count) { _shownCount.SetAndNotify(count); };
    auto& owned = _wallet->Currencies.Get(BaseCurrencyType::AdditionalBox);
    // The new subscription takes the place of the former one, so a single source feeds the shown
    // count at a time.
    _following = counter ? counter->OnUpdateCurrentCount().Subscribe(show) : owned.SubscribeChanges(show);
    // Takes over the source's present value at once instead of waiting for its next change. If the
    // wallet holds 3 and the HUD's counter still stands at 1, Count gives 3 and ShownCount 1.
    _shownCount = counter ? counter->CurrentCount().Value() : owned.Value();
}

int WalletPlates::Count() const { return _wallet->Currencies.Get(BaseCurrencyType::AdditionalBox); }

bool WalletPlates::HasRewardedVideo() const
{
    // There may be a campaign of another type, so HasOffer can be true while this is false, but
    // not the other way round.
    auto campaign = _events->GetBoosterCampaign(BoosterUsedEvent::Type::Plate);
    return campaign && campaign->Campaign->Type == Orbisk::CampaignType::RewardedVideo;
}

bool WalletPlates::HasOffer() const { return _events->GetBoosterCampaign(BoosterUsedEvent::Type::Plate) != nullptr; }

void WalletPlates::Use()
{
    // The count isn't checked here, so the caller has to know that there is a plate. It is gone
    // from the wallet before the use is reported.
    _wallet->Remove(BaseCurrencyType::AdditionalBox, 1);
    _events->BoosterUsed(BoosterUsedEvent::Type::Plate);
}

Task<bool> WalletPlates::OfferWhenTapped(std::stop_token token)
{
    return _events->RunBoosterTappedFlow(BoosterUsedEvent::Type::Plate, std::move(token));
}

Task<bool> WalletPlates::OfferWhenEmpty(std::stop_token token)
{
    return _events->RunBoosterEmptyFlow(BoosterUsedEvent::Type::Plate, std::move(token));
}

Task<bool> WalletPlates::WaitForRewards(std::stop_token token)
{
    co_await _purchases->WaitWhileInProgress(token);
    co_return !token.stop_requested();
}

} // namespace Corvanne::Pimbrel
