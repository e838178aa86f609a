/*
 * Keeps one badge in step with the offer at its spot. Events about offers lead through FollowSpot
 * or UpdateOffer to TakeOffer, which loads the picture, and Update then writes the title and lets
 * an ended offer go. _taken is set as soon as an offer is chosen, _offer only once its view is
 * there, so code that resumes after a wait has to look at the members again. _loading stops a load
 * that a newer offer has overtaken.
 */
#include "CampaignSdk/LimitedTimeOfferBase.hpp"

#include "CampaignSdk/Lto.hpp"
#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Orbisk {

using Lto = OrbiskManager::Lto;
using Utilities::TimeSpan;

void LimitedTimeOfferBase::Describe(MemberTable& table)
{
    table.Member("OfferSpot", &LimitedTimeOfferBase::OfferSpot);
    table.Member("Content", &LimitedTimeOfferBase::_content).Required();
    table.Member("BadgeContainer", &LimitedTimeOfferBase::_badgeContainer).Required();
    table.Member("Title", &LimitedTimeOfferBase::_title).Required();
    table.Member("Button", &LimitedTimeOfferBase::_button).Required();
}

// ---- Offers come and go

void LimitedTimeOfferBase::Awake()
{
    UntilDestroyed() += _button->Clicked().Subscribe([this] { OnButtonClick(); });
    SetVisible(false);
    Detach(Initialize());
}

Task<> LimitedTimeOfferBase::Initialize()
{
    co_await WaitUntil(OrbiskManager::Initialized, DestroyToken());
    auto follow = [this](const LtoInfo& offer) {
        if (offer.Spot == OfferSpot)
            Detach(FollowSpot());
    };
    UntilDestroyed() += Lto::OnAdded().Subscribe(follow);
    UntilDestroyed() += Lto::OnUpdated().Subscribe([this](const LtoInfo& offer) { Detach(UpdateOffer(offer)); });
    UntilDestroyed() += Lto::OnRemoved().Subscribe([this](const LtoInfo& offer) { RemoveOffer(offer); });
    UntilDestroyed() += Lto::OnFinished().Subscribe(follow);
    // Offers that came before the subscriptions raised no event here, so the spot is looked up
    // once by hand.
    Detach(FollowSpot());
}

void LimitedTimeOfferBase::Destroyed()
{
    _loading.request_stop();
    Release(_view);
}

// The badge shows the offer that a tap on it opens.
Task<> LimitedTimeOfferBase::FollowSpot()
{
    // The comparison is with _taken, not _offer, so that a second event doesn't restart the load
    // of an offer whose picture is still on its way.
    if (auto offer = Lto::GetOfferAt(OfferSpot); offer && _taken != offer)
        co_await AddOffer(*offer);
}

Task<> LimitedTimeOfferBase::AddOffer(LtoInfo offer)
{
    co_await TakeOffer(offer);
    if (_offer)
        OfferAdded(*_offer);
}

Task<> LimitedTimeOfferBase::UpdateOffer(LtoInfo offer)
{
    auto first = Lto::GetOfferAt(OfferSpot);
    if (offer.Spot == OfferSpot && first && first->CampaignName != offer.CampaignName)
        co_return co_await FollowSpot();
    if (!IsMine(offer))
        co_return;
    // Only a changed creative needs a new picture. Otherwise the data is replaced and the view
    // stays; during a load _offer is still empty, and TakeOffer picks the news up from _taken.
    if (!_taken || _taken->BadgeCreative != offer.BadgeCreative) {
        co_await TakeOffer(offer);
    } else {
        _taken = offer;
        if (_offer)
            _offer = offer;
    }
    if (_offer)
        OfferUpdated(*_offer);
}

void LimitedTimeOfferBase::RemoveOffer(const LtoInfo& offer)
{
    if (!IsMine(offer))
        return;
    // This empties _taken, so FollowSpot below is free to take whatever stands at the spot now.
    CleanUp();
    OfferRemoved(offer);
    Detach(FollowSpot());
}

// Other offers may wait at its spot.
bool LimitedTimeOfferBase::IsMine(const LtoInfo& offer) const
{
    return offer.Spot == OfferSpot && (!_taken || _taken->CampaignName == offer.CampaignName);
}

// ---- What is seen of them

// Ends as cancelled if another offer comes before this one's picture is there.
Task<> LimitedTimeOfferBase::TakeOffer(LtoInfo offer)
{
    CleanUp();
    _taken = offer;
    // A stopped source stays stopped, so each load needs a fresh one after CleanUp has stopped the
    // last.
    _loading = std::stop_source();
    auto view = co_await GetView(offer, _loading.get_token());
    if (!view)
        co_return;
    // A second look is planned only if CanUpdateDefaultView still answers false now that the first
    // has ended.
    _needsDefaultUpdate = _isDefaultView && !CanUpdateDefaultView();
    _offer = _taken;
    _view = view;
    _view->Show();
    SetVisible(true);
    Update();
}

Task<Handle<LtoView>> LimitedTimeOfferBase::GetView(LtoInfo offer, std::stop_token token)
{
    auto view = co_await Lto::GetLto(offer, _badgeContainer, token);
    // The load was given up during the wait, and nothing else holds this view, so it is released
    // here before the cancellation goes on to the caller.
    if (token.stop_requested()) {
        Release(view);
        throw OperationCancelled();
    }
    _isDefaultView = !view;
    co_return view ? view : Lto::GetDefaultLto(offer, _badgeContainer);
}

Task<> LimitedTimeOfferBase::UpdateDefaultView()
{
    // Cleared before the wait, or Update would start another look in the meantime.
    _needsDefaultUpdate = false;
    auto view = co_await GetView(*_offer, _loading.get_token());
    // The second look brought a default view again, so the one on show stays and the new one is
    // freed.
    if (_isDefaultView) {
        Release(view);
        co_return;
    }
    Release(_view);
    _view = view;
    _view->Show();
}

void LimitedTimeOfferBase::CleanUp()
{
    _loading.request_stop();
    Release(_view);
    _view = nullptr;
    SetVisible(false);
    _title->Text = "";
    _offer = _taken = std::nullopt;
}

void LimitedTimeOfferBase::Release(const Handle<LtoView>& view)
{
    if (!view)
        return;
    view->ReleaseContent();
    view->GetNode().Destroy();
}

void LimitedTimeOfferBase::SetVisible(bool visible)
{
    _content->SetActive(visible);
    GetNode().SetActive(visible);
}

// ---- The title

void LimitedTimeOfferBase::Update()
{
    if (!_offer)
        return;
    if (_needsDefaultUpdate && CanUpdateDefaultView())
        Detach(UpdateDefaultView());
    auto left = OfferTimeLeft();
    if (left < TimeSpan() && !IsStillWanted())
        return CleanUp();
    auto badge = _offer->BadgeCreative.value_or(LtoBadgeCreative());
    // With LastMinutesTimer at 10 and 9.5 minutes left the time is shown even without HasTimer;
    // with 0 this rule is off.
    bool isLastMinutes = badge.LastMinutesTimer > 0 && left.TotalMinutes() <= badge.LastMinutesTimer;
    _title->Text = badge.HasTimer || isLastMinutes ? GetFormattedTimer() : GetFormattedTitle();
}

TimeSpan LimitedTimeOfferBase::OfferTimeLeft() const { return _offer ? _offer->RemainingTime() : TimeSpan(); }

std::string LimitedTimeOfferBase::GetFormattedTimer()
{
    auto left = OfferTimeLeft();
    // Hours are the total, so 1 day, 2 hours, 3 minutes and 4 seconds give "26:3:4".
    return fmt::format("{}:{}:{}", static_cast<int>(left.TotalHours()), left.Minutes(), left.Seconds());
}

} // namespace Corvanne::Orbisk
