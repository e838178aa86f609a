#pragma once

#include "Core/App/TabBar/NavigatorInput.hpp"
#include "Core/App/TabBar/TabBarIndicator.hpp"
#include "Core/App/TabBar/TabBarInstruction.hpp"
#include "Core/App/TabBar/TabBarNavigator.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"

#include <map>

namespace Corvanne::Core {

// The shell of the menu: screens side by side, of which one is seen, and a bar of buttons to choose among them. It is
// shown when every screen is ready. The bar stays away while there is nothing to choose.
class TabBarPanel : public Panel {
public:
    std::string TabBarInstructionKey = "default";
    TabBarNavigator ScreenNavigator;
    TabBarInteractableElement InteractableElement;

    void NavigateTo(const std::string& screenId, bool isAnimated) { ScreenNavigator.NavigateTo(screenId, isAnimated); }
    virtual void SelectScreen(const std::string& screenId, bool isAnimated);
    // Takes everything out of use until it is given back.
    virtual void SetInteractable(bool isInteractable);
    virtual Task<> PlayShowAnimation();
    virtual Task<> PlayHideAnimation();

    TabBarSelector* Selector(const std::string& screenId) const;
    NavigatorInput& Input() const { return *_navigatorInput; }
    const Subject<>& OnTabChanged() const { return _onTabChanged; }
    void LateUpdate() override { _indicator.Follow(); }
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

    virtual Task<> SetupScreens();
    virtual void ApplyInitialSettings();
    virtual void SetupTabs();
    virtual void SetupNavigator();
    virtual void SaveInstruction();
    virtual void OnNavigatorScreenChanged(const std::string& screenId);

    Need<TabBarInstruction> _tabBarInstruction{this};

private:
    Task<> LazyInitialize();
    TabBarInstruction::TabBarInstructionModel* Instruction() const;
    IPanel<>* FindPanel(TabBarSelector& selector) const;
    Task<> AddScreen(Handle<TabBarSelector> selector, IPanel<>* panel);
    Task<> FollowCampaign(Handle<TabBarScreen> screen, IPanel<CreativePanel>* panel, std::stop_token end);
    void FollowBackKey(bool isHome);
    Task<> MoveBar(float y, float seconds, Ease ease, float delay);
    int IndexOf(const TabBarSelector* selector) const;

    int _initialScreenIndex = 0;
    bool _returnToPrevScreen = false;
    bool _autosizeIndicator = true;
    float _autosizeIndicatorOffset = 0;
    Handle<NavigatorInput> _navigatorInput;
    Handle<Node> _holdersParent, _buttonsParent, _indicatorRectTransform, _bottomBarRect;
    Color _backgroundColor; // behind every screen
    float _activeTabScaleCoefficient = 1.5f;
    float _highlightMoveDuration = 0.2f;
    Ease _showEase = Ease::BackOut, _hideEase = Ease::BackIn;
    float _showDuration = 0.3f, _showDelay = 0, _hideDuration = 0.3f, _hideDelay = 0;
    std::vector<Handle<TabBarSelector>> _selectors; // in the order of the bar, once it is set up
    Subject<> _onTabChanged;

    std::vector<Handle<TabBarScreen>> _screens;
    Handle<TabBarSelector> _selectedScreenSelector;
    TabBarIndicator _indicator;
    Tween _tween;
    Subscription _backKey; // only while another screen than the first is shown
    Disposables _navigateDisposables;
    Need<IPlatformNavigationStack> _platformNavigationStack{this};
    Need<QuellonService> _quellon{this};
    Need<Container> _container{this};
};

} // namespace Corvanne::Core
