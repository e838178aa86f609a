/*
 * Fills a picture of the next item by the levels won since the popup was last due, and plays an
 * unlock sequence when the item is complete. Initialize picks the item, then ShowProgress waits
 * for the popup to be fully shown, animates the fill and, if nothing is veiled any more, goes on
 * to Unlock. The item, its sprites and the subtitle key hang on _item, which is null when the plan
 * has nothing left. Closing stops the sequence through _closing and releases the input block.
 */
#include "Modules/Gameplay/Panels/PimbrelWinNewItemPopup.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Game/Configs/IconsConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "SceneUtilities/InputUtility.hpp"
#include "Utilities/EnumExtensions.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelWinNewItemPopup);

namespace {

constexpr int LevelsOfOrder = 3; // how often the player sees this popup
constexpr float BeforeUnlock = 0.6f, UnlockTime = 1.8f;

} // namespace

void PimbrelWinNewItemPopup::Describe(MemberTable& table)
{
    using P = PimbrelWinNewItemPopup;
    GameplayWinPopup::Describe(table);
    table.Member("Animator", &P::_animator).Required();
    table.Member("ElementContainer", &P::_elementContainer).Required();
    table.Member("ItemInPopup", &P::_itemInPopup).Required();
    table.Member("UnlockFullScreenItem", &P::_unlockFullScreenItem).Required();
    table.Member("Progress", &P::_progress).Required();
    table.Member("FillAnimationDuration", &P::_fillAnimationDuration);
    table.Member("NewElementAudio", &P::_newElementAudio).Required();
    table.Member("SubtitleItemProgressKey", &P::_subtitleItemProgressKey);
}

void PimbrelWinNewItemPopup::Initialize()
{
    int level = _progressService->MaxLevel();
    // NextLineKey depends on _item, so the item is chosen before the base class sets itself up.
    ShowItem(FindItem(level, level - LevelsOfOrder));
    GameplayWinPopup::Initialize();
    if (auto scene = Scenes::Active(); scene && scene->Name != "Gameplay") {
        // Other modes have no items to earn, and a win screen of their own.
        InstantHide = true;
        OnUserChoice(ModuleResult::Menu);
        return Hide();
    }
    // DeInitialize has stopped the source of the last opening, so each new one needs its own.
    _closing = {};
    Detach(ShowProgress(_closing.get_token()));
}

void PimbrelWinNewItemPopup::DeInitialize()
{
    _closing.request_stop();
    // Unlock returns early when it is stopped and then doesn't reach its own Dispose. Without this
    // line, input would stay disabled after the popup has closed.
    _inputBlock.Dispose();
    GameplayWinPopup::DeInitialize();
}

const std::string& PimbrelWinNewItemPopup::NextLineKey() const
{
    return _item ? _subtitleItemProgressKey : GameplayWinPopup::NextLineKey();
}

Task<> PimbrelWinNewItemPopup::OnContinue()
{
    if (_progressService->FtuePassed())
        return OnMenu();
    _events->GameplaySource = GameplaySource::WinScreenNextLevel;
    return OnNext();
}

// ---- The item

const ProgressItemData* PimbrelWinNewItemPopup::FindItem(int level, int since) const
{
    auto& plan = _sessionConfig->ItemUnlockProgressNew;
    auto item = std::ranges::find_if(plan, [=](const ProgressItemData& item) {
        // Finds the first item in the plan whose span overlaps the levels between the two bounds.
        // For level 10 and since 7, an item from 4 to 9 matches, as it was completed on the way;
        // one that ended at exactly 7 doesn't.
        return item.Duration > 0 && item.Start < level && item.Start + item.Duration > since;
    });
    return item == plan.end() ? nullptr : &*item;
}

float PimbrelWinNewItemPopup::Veiled(const ProgressItemData& item, int level)
{
    if (item.Duration <= 0)
        return 0;
    // An item with Start 10 and Duration 6 is half veiled at level 13: 1 - 3/6. The clamp covers
    // levels before the start and after the end.
    return std::clamp(1 - static_cast<float>(level - item.Start) / static_cast<float>(item.Duration), 0.f, 1.f);
}

void PimbrelWinNewItemPopup::ShowItem(const ProgressItemData* item)
{
    _item = item;
    _elementContainer->SetActive(item != nullptr);
    Gameplay::SkinType skin;
    // An id that matches no skin leaves the former sprites in place, though the container is
    // already visible.
    if (!item || !Utilities::EnumExtensions::TryGetFromEnumMember(item->Id, skin))
        return;
    _itemInPopup->Sprite = _progress->Sprite = _iconsConfig->GetSkinIcon(skin);
}

Task<> PimbrelWinNewItemPopup::ShowProgress(std::stop_token token)
{
    if (!_item)
        co_return;
    int level = _progressService->MaxLevel();
    float veiled = Veiled(*_item, level);
    // The fill starts where it stood three levels ago. For Start 10, Duration 6 and level 13 it
    // runs from 0 to 0.5.
    _progress->FillAmount = 1 - Veiled(*_item, level - LevelsOfOrder);
    // The clamp yields exactly 0 for a completed item, so comparing floats works here. Input is
    // blocked before the popup has fully appeared, so that no tap can cut the unlock short.
    if (veiled == 0) {
        _inputBlock = Utilities::InputUtility::DisableEventSystem();
        _nextLevelButton->GetNode().SetActive(false); // it comes when it can be tapped
    }
    if (!co_await TryWaitUntil([this] { return State() == Core::PanelState::Show; }, token))
        co_return;
    co_await Tweens::Change([this] { return _progress->FillAmount; },
                            [this](float fill) { _progress->FillAmount = fill; }, 1 - veiled, _fillAnimationDuration)
        .Ease(Ease::ExpoInOut)
        .Owner(*this)
        .Until(token);
    // The tween also ends when the popup closes, and the unlock must not start then.
    if (veiled == 0 && !token.stop_requested())
        co_await Unlock(level, token);
}

// The new item covers the screen while the next one takes its place behind it.
Task<> PimbrelWinNewItemPopup::Unlock(int level, std::stop_token token)
{
    if (!co_await TryDelay(BeforeUnlock, token))
        co_return;
    // Copied before ShowItem below puts the next item's sprite in its place.
    _unlockFullScreenItem->Sprite = _itemInPopup->Sprite;
    _animator->SetTrigger("play_open");
    if (!co_await TryDelay(UnlockTime, token))
        co_return;
    // These bounds leave out the item just earned and let in one that starts right now. At level
    // 13, an item ending at 13 fails 13 > 13, while one starting at 13 passes 13 < 14 and begins
    // with an empty fill.
    ShowItem(FindItem(level + 1, level));
    ShowSubtitle();
    if (_item)
        _progress->FillAmount = 1 - Veiled(*_item, level);
    _nextLevelButton->GetNode().SetActive(true);
    _animator->SetTrigger("play_hide_new_item");
    _newElementAudio->InvokeAudio();
    _inputBlock.Dispose();
}

} // namespace Corvanne::Pimbrel
