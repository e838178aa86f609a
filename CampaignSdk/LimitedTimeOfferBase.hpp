#pragma once

#include "CampaignSdk/LtoView.hpp"
#include "CampaignSdk/Types/LtoInfo.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Orbisk {

// The badge of the offer that stands at one spot: its picture, and its label or the time that is left. It is seen only
// while there is an offer. The game derives its badges from it and decides what a tap does.
class LimitedTimeOfferBase : public Component {
public:
    std::string OfferSpot; // whose offers it shows

    const std::optional<LtoInfo>& Offer() const { return _offer; } // that is shown
    Utilities::TimeSpan OfferTimeLeft() const;                     // negative once the offer has ended
    // Shows an offer that nobody tells of any more, see IsStillWanted.
    void Keep(LtoInfo offer) { Detach(AddOffer(std::move(offer))); }

    // A class that overrides these calls them too.
    void Awake() override;
    void Update() override;
    void Destroyed() override;
    static void Describe(MemberTable& table);

protected:
    const std::string& Title() const { return _title->Text; }
    virtual void OnButtonClick() = 0;
    virtual std::string GetFormattedTitle() { return _offer->BadgeCreative ? _offer->BadgeCreative->LabelText : ""; }
    virtual std::string GetFormattedTimer();
    // After the badge has taken the offer in, taken its news in, or let it go.
    virtual void OfferAdded(const LtoInfo&) {}
    virtual void OfferUpdated(const LtoInfo&) {}
    virtual void OfferRemoved(const LtoInfo&) {}
    // Whether the badge stays although its offer has ended.
    virtual bool IsStillWanted() { return false; }
    // Lets the offer go and hides the badge.
    virtual void CleanUp();

    // While the badge shows the picture that came with the game, it looks once more for the offer's own as soon as the
    // other answers true.
    bool IsDefaultView() const { return _isDefaultView; }
    virtual bool CanUpdateDefaultView() { return false; }

private:
    Task<> Initialize();
    Task<> FollowSpot();
    Task<> AddOffer(LtoInfo offer);
    Task<> UpdateOffer(LtoInfo offer);
    void RemoveOffer(const LtoInfo& offer);
    bool IsMine(const LtoInfo& offer) const;

    Task<> TakeOffer(LtoInfo offer);
    Task<Handle<LtoView>> GetView(LtoInfo offer, std::stop_token token);
    Task<> UpdateDefaultView();
    void SetVisible(bool visible);
    static void Release(const Handle<LtoView>& view);

    Handle<Node> _content, _badgeContainer;
    Handle<Label> _title;
    Handle<Button> _button;

    std::optional<LtoInfo> _taken; // shown, or about to be
    std::optional<LtoInfo> _offer;
    Handle<LtoView> _view;
    std::stop_source _loading;
    bool _isDefaultView = false, _needsDefaultUpdate = false;
};

} // namespace Corvanne::Orbisk
