/*
 * Decides when a campaign popup shows its close buttons, whether a cancelled purchase calls for an
 * error popup, and how a tap or a retry becomes a choice. Both end in _onBuyProductClicked, the
 * tap directly and the retry through Choose, so a subclass that overrides Choose sees only the
 * retry here.
 */
#include "Core/Money/Campaigns/CreativePanel.hpp"

#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Core {

const Utilities::BoxedMap& CreativePanel::Attributes() const
{
    static const Utilities::BoxedMap none;
    return Creative() ? Creative()->Attributes : none;
}

void CreativePanel::ArgumentsUpdated()
{
    // Arguments that come again while the panel is open don't start the close button delay a
    // second time.
    if (State() == PanelState::Hide && Campaign())
        Detach(ShowCloseButtonsAfter(CampaignExtensions::GetCloseButtonTimeout(*Campaign(), Placement())));
}

bool CreativePanel::ShowErrorOnCancel(const Orbisk::ICampaign& campaign, const Orbisk::ProductDef& product) const
{
    using enum Orbisk::CampaignType;
    if (!NeedShowErrorPopupAfterCancelPurchase || !_quellonConfig->ShowErrorPopupAfterCancelPurchase)
        return false;
    // A mixed campaign's type doesn't tell how the product is paid for, so there the product's own
    // class decides.
    switch (campaign.Type) {
    case Subscription:
    case InApp:
    case LtoInApp:
    case LtoSubscription:
        return true;
    case Mixed:
    case LtoMixed:
        return dynamic_cast<const Orbisk::InAppProduct*>(&product) ||
               dynamic_cast<const Orbisk::SubscriptionProduct*>(&product);
    default:
        return false;
    }
}

Task<> CreativePanel::ChooseAfterClick(Orbisk::ProductPtr product)
{
    {
        auto block = Utilities::InputUtility::DisableEventSystem();
        if (auto sound = _audio->TryPlay(SoundId(CommonSounds::DefaultClick).ToString()))
            co_await sound->WaitCompletion(DestroyToken());
    }
    // Published outside the block, so input is no longer held when subscribers react.
    _onBuyProductClicked(std::move(product));
}

Task<> CreativePanel::OfferRetry(ErrorType failure, Orbisk::ProductPtr product)
{
    if (!_errorPanel || _errorPanel->GetPanel())
        co_return;
    auto popup = co_await WaitFor(_errorPanel->LoadPanel(), DestroyToken());
    auto answer = co_await WaitFor(popup->ShowAndWaitForResult(failure), DestroyToken());
    // The panel may have closed while the popup waited for an answer; a retry then counts for
    // nothing.
    if (answer == ErrorResult::Retry && IsShownOrShowing(State()))
        Choose(std::move(product));
}

Color CreativePanel::GetColor(const Utilities::BoxedMap& attributes, std::string_view key)
{
    std::string text;
    Utilities::DictionaryExtensions::TryGetValue(attributes, key, text);
    return Color::Parse(text).value_or(Color{1, 0, 1, 1});
}

} // namespace Corvanne::Core
