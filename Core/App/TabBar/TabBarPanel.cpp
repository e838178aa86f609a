/*
 * Runs a row of screens and the bar of buttons that chooses among them. Setup is one chain: the
 * buttons are pruned and sorted, the remaining active ones get a screen, a first selection is
 * made, and the indicator and the navigator start from it. After that the navigator leads. Clicks,
 * swipes and the Back key ask it to move, and its change event updates the selected button, the
 * indicator, the Back key and the drag exceptions. Campaign screens also have a detached coroutine
 * each, which requests and hides their content as they come and go.
 */
#include "Core/App/TabBar/TabBarPanel.hpp"

#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Widgets/Layout.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(TabBarPanel);

void TabBarPanel::Describe(MemberTable& table)
{
    using C = TabBarPanel;
    Panel::Describe(table);
    table.Member("TabBarInstructionKey", &C::TabBarInstructionKey);
    table.Member("InitialScreenIndex", &C::_initialScreenIndex);
    table.Member("ReturnToPrevScreen", &C::_returnToPrevScreen);
    table.Member("AutosizeIndicator", &C::_autosizeIndicator);
    table.Member("AutosizeIndicatorOffset", &C::_autosizeIndicatorOffset);
    // The handles marked as required are dereferenced further down without a null check, so the
    // mark has to stay with them.
    table.Member("NavigatorInput", &C::_navigatorInput).Required();
    table.Member("HoldersParent", &C::_holdersParent).Required();
    table.Member("ButtonsParent", &C::_buttonsParent).Required();
    table.Member("Indicator", &C::_indicatorRectTransform).Required();
    table.Member("BottomBar", &C::_bottomBarRect).Required();
    table.Member("BackgroundColor", &C::_backgroundColor);
    table.Member("ActiveTabScaleCoefficient", &C::_activeTabScaleCoefficient);
    table.Member("HighlightMoveDuration", &C::_highlightMoveDuration);
    table.Member("ShowEase", &C::_showEase);
    table.Member("ShowDuration", &C::_showDuration);
    table.Member("ShowDelay", &C::_showDelay);
    table.Member("HideEase", &C::_hideEase);
    table.Member("HideDuration", &C::_hideDuration);
    table.Member("HideDelay", &C::_hideDelay);
    table.Member("Selectors", &C::_selectors);
}

void TabBarPanel::Initialize()
{
    Panel::Initialize();
    // Setup has to wait for panels to load, so it is registered as a task instead of being run
    // here.
    AddInitializer([this] { return LazyInitialize(); });
}

// The order is fixed: the selection is made from the list that SetupScreens has pruned and sorted,
// and the two steps after it dereference that selection. The show animation is detached, so setup
// ends without waiting for the bar to arrive.
Task<> TabBarPanel::LazyInitialize()
{
    co_await SetupScreens();
    ApplyInitialSettings();
    SetupTabs();
    SetupNavigator();
    Detach(PlayShowAnimation());
}

TabBarInstruction::TabBarInstructionModel* TabBarPanel::Instruction() const
{
    // The result points into the map itself, so writing through it changes the stored instruction.
    // It is null when there is no entry for the key.
    auto found = _tabBarInstruction->Instructions.find(TabBarInstructionKey);
    return found == _tabBarInstruction->Instructions.end() ? nullptr : &found->second;
}

// ---- Setting up

// A button stays only if its screen exists: a panel that is bound, or a campaign that waits and has one.
IPanel<>* TabBarPanel::FindPanel(TabBarSelector& selector) const
{
    if (!selector.IsCreativePanel())
        return dynamic_cast<IPanel<>*>(_container->TryResolve<IPanel<Panel>>(selector.ScreenId));
    auto campaign = _quellon->CampaignFor(selector.RequestCampaign, {}, true);
    // A campaign of another kind gives null here, which leaves the id empty and makes the caller
    // remove the button.
    auto shown =
        campaign ? std::dynamic_pointer_cast<const Orbisk::ICampaignWithCreative>(campaign->Campaign) : nullptr;
    auto id = shown ? CampaignExtensions::GetScreenId(*shown) : std::string();
    if (id.empty())
        return nullptr;
    // The campaign decides the id. It is written back before the lookup because AddScreen, the
    // navigator and Selector() all go by the selector's ScreenId afterwards.
    selector.ScreenId = id;
    return dynamic_cast<IPanel<>*>(_container->TryResolve<IPanel<CreativePanel>>(selector.ScreenId));
}

Task<> TabBarPanel::SetupScreens()
{
    // These indexes count in the list as it was configured, so they must be applied before empty
    // entries are dropped and the rest is sorted.
    if (auto instruction = Instruction())
        for (auto index : instruction->DisabledScreensIndexes)
            if (index >= 0 && index < static_cast<int>(_selectors.size()) && _selectors[index])
                _selectors[index]->GetNode().SetActive(false);
    // Empty handles go first, since the sort dereferences each one that is left.
    std::erase_if(_selectors, [](auto& selector) { return !selector; });
    std::ranges::sort(_selectors, {}, [](auto& selector) { return selector->GetNode().SiblingIndex(); });
    // The loop runs over a copy because it erases from _selectors on the way. Inactive buttons
    // stay in that list without a screen, so _selectors can be longer than _screens and later
    // steps test for active nodes.
    for (auto selector : std::vector(_selectors)) {
        if (!selector->GetNode().IsActive())
            continue;
        if (auto panel = FindPanel(*selector)) {
            co_await AddScreen(selector, panel);
            continue;
        }
        // Taken off the list before its node is destroyed, so that _selectors keeps no handle to a
        // dead button.
        std::erase(_selectors, selector);
        selector->GetNode().Destroy();
    }
    _bottomBarRect->SetActive(_screens.size() > 1);
}

Task<> TabBarPanel::AddScreen(Handle<TabBarSelector> selector, IPanel<>* panel)
{
    auto id = selector->ScreenId;
    // Screens are found by id alone, so a second button with the same id could never be told from
    // the first.
    if (std::ranges::any_of(_screens, [&](auto& screen) { return screen->Id() == id; }))
        throw std::runtime_error(Place() + " has two buttons for the screen " + id);
    auto& holder = _holdersParent->AddChild(id + "_Holder");
    holder.Rect() = RectTransform::Stretch();
    auto& background = holder.Add<Image>();
    background.Color = _backgroundColor;
    background.RaycastTarget = false;
    auto& screen = holder.Add<TabBarScreen>();
    screen.Initialize(*selector);
    screen.Panel = panel;
    // SetupScreens waits for each call before it makes the next, so _screens follows the order of
    // the bar.
    _screens.push_back(screen);
    // Campaign content is preloaded and followed in the background, so a slow campaign doesn't
    // hold up the menu. An ordinary panel is loaded and shown before the next screen is added.
    if (auto creative = dynamic_cast<IPanel<CreativePanel>*>(panel)) {
        creative->SetDefaultParent(&holder);
        Detach(creative->PreloadPanel());
        Detach(FollowCampaign(screen, creative, _disposers.Token()));
    } else {
        auto shown = co_await dynamic_cast<IPanel<Panel>&>(*panel).LoadPanel(&holder);
        co_await shown->ShowAsync();
    }
    // The click handler outlives this call, so it holds its own copy of the id.
    co_await selector->Initialize(_activeTabScaleCoefficient, _highlightMoveDuration,
                                  [this, id] { ScreenNavigator.NavigateTo(id, true); });
}

// Asks for the campaign of a screen whenever that comes into view, and takes it away with the screen. One that comes by
// another way, such as a link, brings its screen along.
Task<> TabBarPanel::FollowCampaign(Handle<TabBarScreen> screen, IPanel<CreativePanel>* panel, std::stop_token end)
{
    // The handle is tested first because the screen may be destroyed while this coroutine still
    // waits.
    auto isSeen = [=] { return screen && IsVisible(screen->State()); };
    auto isShown = [=] { return panel->State() == PanelLoaderState::Showing; };
    // The subscription lives as long as the coroutine, so it also catches campaigns that start
    // while the loop below waits for a visit.
    auto coming = panel->State().SubscribeChanges([=, this](PanelLoaderState) {
        if (screen && isShown() && !isSeen())
            ScreenNavigator.NavigateTo(screen->Id(), false);
    });
    // A campaign that is already showing is taken over at once. Otherwise the session must have
    // started and no other campaign may be in progress.
    auto canBegin = [=, this] {
        return isSeen() && (isShown() || (_quellon->SessionStarted() && !_quellon->AnyCampaignInProgress()));
    };
    // Each pass is one visit to the screen.
    while (co_await TryWaitUntil(canBegin, end)) {
        // Cancels a pending request as soon as the screen leaves view or the whole panel ends. The
        // subscription below refers to it, and being declared later it is destroyed earlier.
        LinkedCancellation gone({end});
        auto leaving = screen->State().SubscribeChanges([&gone](TabBarScreenState state) {
            if (!IsVisible(state))
                gone.Cancel();
        });
        panel->SetDefaultParent(&screen->GetNode());
        if (!isShown())
            co_await _quellon->RequestCampaign(screen->Selector().RequestCampaign, gone.Token());
        // One that the player has closed comes back with the next visit.
        if (!co_await TryWaitWhile(isSeen, end))
            co_return;
        // Waiting for the hidden state keeps a quick return to the screen from starting a new pass
        // while the old panel is still leaving.
        if (auto shown = panel->GetPanel(); shown && IsShownOrShowing(shown->State())) {
            shown->HideWithResult(CreativeResult::ClosedByUser);
            co_await shown->WaitForState(PanelState::Hide);
        }
    }
}

// Picks the start screen in three tries: the index in the instruction, the configured index, then
// the first active button. With three active buttons, an instruction index of 5 and a configured
// index of 1, the 5 is out of range and the second button is chosen.
void TabBarPanel::ApplyInitialSettings()
{
    auto count = static_cast<int>(_selectors.size());
    // Later code reads _selectors[_initialScreenIndex] unchecked, so the index is brought into
    // range here. For an empty list it becomes 0, but then the throw below ends the setup.
    if (_initialScreenIndex < 0 || _initialScreenIndex >= count)
        _initialScreenIndex = 0;
    auto usable = [](auto& selector) { return selector->GetNode().IsActive(); };
    // Does nothing once a selection exists, so the order of the calls is the order of preference.
    auto choose = [&](int index) {
        if (!_selectedScreenSelector && index >= 0 && index < count && usable(_selectors[index]))
            _selectedScreenSelector = _selectors[index];
    };
    if (auto instruction = Instruction())
        choose(instruction->InitScreenIndex);
    choose(_initialScreenIndex);
    if (auto first = std::ranges::find_if(_selectors, usable); !_selectedScreenSelector && first != _selectors.end())
        _selectedScreenSelector = *first;
    if (!_selectedScreenSelector)
        throw std::runtime_error(Place() + " has no screen to show");
}

void TabBarPanel::SetupTabs()
{
    // The bar starts below its place by its own height: one of height 120 starts at y = -120, and
    // PlayShowAnimation brings it to 0.
    _bottomBarRect->Rect().Position.y = -_bottomBarRect->LocalRect().height;
    // Selected without animation and before the layout is rebuilt, so that the buttons have their
    // final widths when the indicator is made.
    Detach(_selectedScreenSelector->PlaySelected(true, false));
    Layout::Rebuild(*_buttonsParent);
    std::vector<Handle<TabBarSelector>> shown;
    std::ranges::copy_if(_selectors, std::back_inserter(shown),
                         [](auto& selector) { return selector->GetNode().IsActive(); });
    _indicator = TabBarIndicator(*_buttonsParent, *_indicatorRectTransform, std::move(shown), *_selectedScreenSelector,
                                 _activeTabScaleCoefficient, _highlightMoveDuration, _autosizeIndicator,
                                 _autosizeIndicatorOffset);
}

void TabBarPanel::SetupNavigator()
{
    // Set up before the change event is subscribed to, since the start screen is already selected.
    ScreenNavigator.Setup(_screens, _selectedScreenSelector->ScreenId, false);
    _disposers +=
        ScreenNavigator.ScreenChanged().Subscribe([this](const std::string& id) { OnNavigatorScreenChanged(id); });
    auto& input = *_navigatorInput;
    if (auto canvas = Canvas::Root(GetNode()))
        input.Scale = canvas->ScaleFactor();
    // A drag moves the screens along with the pointer, letting go settles on the nearest one, and
    // a swipe goes on in its direction.
    _disposers +=
        input.OnSwiped().Subscribe([this](Vector2 delta) { ScreenNavigator.ScrollToScreenByDirection(delta); });
    _disposers += input.OnPositionChanged().Subscribe([this](Vector2 delta) { ScreenNavigator.Scroll(delta); });
    _disposers += input.OnPointerUp().Subscribe([this] { ScreenNavigator.ScrollToNearestScreen(); });
    input.SetDisabledDragObjects(ScreenNavigator.Current()->DisabledDrags());
}

// ---- In use

int TabBarPanel::IndexOf(const TabBarSelector* selector) const
{
    // Gives the size of the list when the selector isn't in it.
    return static_cast<int>(std::ranges::find(_selectors, selector, &Handle<TabBarSelector>::Get) - _selectors.begin());
}

TabBarSelector* TabBarPanel::Selector(const std::string& screenId) const
{
    auto found =
        std::ranges::find_if(_selectors, [&](auto& selector) { return selector && selector->ScreenId == screenId; });
    return found == _selectors.end() ? nullptr : found->Get();
}

void TabBarPanel::OnNavigatorScreenChanged(const std::string& screenId)
{
    SelectScreen(screenId, true);
    // Home is the configured screen, even if the instruction opened the menu on another one.
    FollowBackKey(screenId == _selectors[_initialScreenIndex]->ScreenId);
    // Each screen has its own parts with drags, so the input needs the new screen's set after
    // every change.
    _navigatorInput->SetDisabledDragObjects(ScreenNavigator.Current()->DisabledDrags());
}

// From other screens the Back key leads home.
void TabBarPanel::FollowBackKey(bool isHome)
{
    if (isHome)
        return _backKey.Dispose();
    // Going from one screen away from home to another keeps the subscription, so one press is
    // answered once.
    if (!_backKey)
        _backKey = _platformNavigationStack->Subscribe(
            [this](int) { ScreenNavigator.NavigateTo(_selectors[_initialScreenIndex]->ScreenId, true); });
}

void TabBarPanel::SelectScreen(const std::string& screenId, bool isAnimated)
{
    // Choosing the current screen again starts no animation and publishes nothing.
    if (_selectedScreenSelector && _selectedScreenSelector->ScreenId == screenId)
        return;
    if (_selectedScreenSelector)
        Detach(_selectedScreenSelector->PlaySelected(false, isAnimated));
    // An unknown id leaves nothing selected: the old button is already released, and neither the
    // indicator nor the event follows.
    _selectedScreenSelector = Selector(screenId);
    if (!_selectedScreenSelector)
        return;
    Detach(_selectedScreenSelector->PlaySelected(true, isAnimated));
    _indicator.MoveTo(*_selectedScreenSelector, isAnimated);
    _onTabChanged.Publish();
}

void TabBarPanel::SetInteractable(bool isInteractable)
{
    if (isInteractable)
        return _navigateDisposables.Clear();
    // Repeated calls with false don't pile up, so a single call with true gives everything back.
    if (_navigateDisposables.Count() > 0)
        return;
    _navigateDisposables += InteractableElement.Disable();
    _navigateDisposables += _navigatorInput->InteractableElement().Disable();
    for (auto& screen : _screens) {
        _navigateDisposables += screen->Selector().InteractableElement().Disable();
        _navigateDisposables += screen->InteractableElement().Disable();
    }
}

Task<> TabBarPanel::PlayShowAnimation() { return MoveBar(0, _showDuration, _showEase, _showDelay); }

Task<> TabBarPanel::PlayHideAnimation()
{
    return MoveBar(-_bottomBarRect->LocalRect().height, _hideDuration, _hideEase, _hideDelay);
}

Task<> TabBarPanel::MoveBar(float y, float seconds, Ease ease, float delay)
{
    // Showing and hiding move the same bar, so the earlier tween is stopped before a new one
    // starts.
    _tween.Kill();
    auto& bar = *_bottomBarRect;
    _tween = Tweens::MoveRectTo(bar, {bar.Rect().Position.x, y}, seconds).Ease(ease).Delay(delay);
    // Waits on a copy, because another call may replace _tween in the meantime.
    auto moving = _tween;
    co_await moving;
}

// ---- The end

void TabBarPanel::SaveInstruction()
{
    auto instruction = Instruction();
    // An entry is made only where none exists; one that is there keeps its own ReturnToPrevScreen,
    // whatever this panel is set to.
    if (!instruction && _returnToPrevScreen)
        instruction = &(_tabBarInstruction->Instructions[TabBarInstructionKey] = {.ReturnToPrevScreen = true});
    // With the third button selected, 2 is stored, and ApplyInitialSettings tries that index first
    // at the next setup with this key.
    if (instruction && instruction->ReturnToPrevScreen && _selectedScreenSelector)
        instruction->InitScreenIndex = IndexOf(_selectedScreenSelector);
}

void TabBarPanel::DeInitialize()
{
    // Comes first, while the selection and the list it is counted in are still there.
    SaveInstruction();
    for (auto& screen : _screens) {
        if (!screen)
            continue;
        screen->Selector().DeInitialize();
        if (auto panel = screen->Panel->GetPanel(); panel && IsShownOrShowing(panel->State())) {
            // Set before Hide, so that the panel goes at once and no animation outlasts the menu.
            panel->InstantHide = true;
            panel->Hide();
        }
    }
    _backKey.Dispose();
    ScreenNavigator.DeInitialize();
    Panel::DeInitialize();
}

} // namespace Corvanne::Core
