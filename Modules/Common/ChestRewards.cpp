/*
 * Plays the opening of a chest and the flight of its rewards, for as long as the panel stays. Open
 * waits for the panel to be shown, starts ShowRewards alongside, triggers the animation and brings
 * up the claim buttons after a delay. Both coroutines heed one stop token, which is triggered when
 * the panel hides. ShowRewards chooses a layout by the number of rewards and sends each one to its
 * own place there.
 */
#include "Modules/Common/ChestRewards.hpp"

#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Panels/Panel.hpp"
#include "Game/Components/AnimationEventHelper.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/Services/SkinsCollectionsService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ChestRewards);

void ChestRewards::Describe(MemberTable& table)
{
    table.Member("Animator", &ChestRewards::_animator).Required();
    table.Member("ClaimButtonsContainer", &ChestRewards::_claimButtonsContainer).Required();
    table.Member("OffersLayoutSetups", &ChestRewards::_offersLayoutSetups);
    table.Member("ShowButtonsDelay", &ChestRewards::_showButtonsDelay);
    table.Member("DelayBeforeRefiling", &ChestRewards::_delayBeforeRefiling);
    table.Member("StartDelay", &ChestRewards::_startDelay);
    table.Member("Duration", &ChestRewards::_duration);
    table.Member("SpeedCurve", &ChestRewards::_speedCurve);
    table.Member("XPositionCurve", &ChestRewards::_xPositionCurve);
    table.Member("YPositionCurve", &ChestRewards::_yPositionCurve);
    table.Member("OnOpenEvent", &ChestRewards::_onOpenEvent);
}

void ChestRewards::Close() { _claimButtonsContainer->SetActive(false); }

Task<> ChestRewards::Open(Core::Panel& panel, Payouts rewards)
{
    // The subscription holds a copy of this source. Copies share one stop state, so hiding the
    // panel still stops the flights after this coroutine has ended.
    std::stop_source leaving;
    panel.AddToHideDisposers(panel.State().SubscribeChanges([leaving](Core::PanelState state) mutable {
        if (Core::IsHiddenOrHiding(state))
            leaving.request_stop();
    }));
    auto token = leaving.get_token();
    if (!co_await TryWaitUntil([&panel] { return panel.State() == Core::PanelState::Show; }, token))
        co_return;
    if (_onOpenEvent)
        _onOpenEvent->SendEvent();
    // Not awaited, so that the animation and the delay of the buttons run while the rewards fly.
    Detach(ShowRewards(std::move(rewards), token));
    _animator->SetTrigger("Open");
    if (co_await TryDelay(_showButtonsDelay, token))
        _claimButtonsContainer->SetActive(true);
}

Task<> ChestRewards::ShowRewards(Payouts rewards, std::stop_token token)
{
    if (rewards.empty())
        co_return;
    auto last = std::to_string(rewards.size());
    // A layout fits if it has a child named after the last reward, "3" for three rewards. One with
    // five places has a "3" too, and the first match wins, so smaller layouts have to stand before
    // larger ones in the list.
    auto layout = std::ranges::find_if(_offersLayoutSetups, [&](auto& setup) { return setup->Find(last) != nullptr; });
    if (layout == _offersLayoutSetups.end())
        throw std::logic_error(Place() + " has no places for " + last + " rewards");
    std::vector<Task<>> flights;
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        auto& [type, quantity, context] = rewards[i];
        bool isSkin = type.starts_with(SkinsCollectionsService::SkinsCollectionsKey);
        // The exact skin type is handed over here, since the flight below knows skins only by the
        // one currency they share.
        if (isSkin)
            _skins->TryAddNonApplySkinsRewardsType(type);
        auto currency = isSkin ? std::string(Utilities::EnumText(BaseCurrencyType::Skins)) : type;
        if (i == 0)
            _refills->SetCurrencyDelay(currency, _delayBeforeRefiling);
        // Indices begin at 0 and the children's names at 1, so the first reward flies to "1". The
        // start is the layout's own position.
        flights.push_back(
            _refills->ShowPreviewObject({.Currency = currency,
                                         .Count = static_cast<int>(quantity),
                                         .Delay = _startDelay,
                                         .Start = (*layout)->WorldPosition(),
                                         .Finish = (*layout)->Find(std::to_string(i + 1))->WorldPosition(),
                                         .Duration = _duration,
                                         .SpeedCurve = _speedCurve,
                                         .XCurve = _xPositionCurve,
                                         .YCurve = _yPositionCurve},
                                        token));
    }
    co_await WhenAll(std::move(flights));
}

} // namespace Corvanne::Pimbrel
