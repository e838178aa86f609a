/*
 * Brings together the views, products and services behind one battle pass screen, on top of
 * CreativePanel. Control comes in through the overrides, while the private methods carry out
 * opening, claiming, bubbles and the sale of premium. A reward is addressed by a track flag and a
 * level, and that pair goes through clicks, claims, bubbles and the promo that can follow a claim.
 * Steps that take time are tasks, so the panel's fields can change between one step and the next.
 */
#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Offers/BattlePass/BaseBattlePassProgressProcessor.hpp"
#include "Core/Offers/BattlePass/BaseBattlePassPurchasePostprocessor.hpp"
#include "Core/Offers/BattlePass/BattlePassPurchaseControlView.hpp"
#include "Core/Offers/BattlePass/BattlePassRewardClaimerView.hpp"
#include "Core/Offers/BattlePass/BattlePassScrollView.hpp"
#include "Core/Offers/BattlePass/BattlePassTooltipItem.hpp"
#include "Core/Offers/BattlePass/BattlePassTutorialView.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"

#include <tuple>

namespace Corvanne::Core {

class AnalyticsService;
class BattlePassConfig;
class BattlePassProfile;
class BattlePassPromoPanelProvider;
class BattlePassService;
class PurchasesService;
class QuellonService;
class SocialService;
// An enum class declared without a type has int beneath it, so it is complete enough here for
// Rewards() and Status() to return by value. The full definition must keep int as well, or the two
// declarations clash.
enum class BattlePassRewards;
enum class BattlePassStatus;
struct ICrashHandler;
struct ILocalizer;

// A battle pass: its stages, the rewards to take there, and premium to buy. It first counts up to what the player has
// earned since they last looked. Whoever opens a pass for the first time is told its rules and led through it.
class BattlePassPanel final : public CreativePanel {
public:
    BattlePassPanel();

    bool DoNotCloseOnCampaignEnd() const override { return true; } // what was reached can still be taken
    void SetNormalState() override { _isBuying = true; }
    void AttemptEnded() override { _isBuying = false; }
    void SetNoInternetState() override;
    void SetErrorState() override;

    // The time label is renewed with each Update call, so UpdateTimerLabel has to stay cheap.
    void Update() override { UpdateTimerLabel(); }
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;
    void HideByCloseButton() override;
    void Choose(Orbisk::ProductPtr product) override;

private:
    // ---- Opening
    void Open();
    void HandleError(std::exception_ptr failure);
    Orbisk::ProductPtr GetBonusProductByIndex(std::size_t index) const;
    void AddHeaderView();
    void AddListeners();
    Task<> StartInitialDisplaySequence();
    Task<> UpdateProgressValues();
    Task<> UpdateProgressState();
    Task<> TryDisplayTutorial();
    // The element is taken by reference, so it has to stay alive until the wait is over.
    Task<> WaitForTapOn(Node& element);
    // The source is passed by value, so a caller's temporary string may end while the task is
    // still under way.
    Task<> ShowInfoPanel(std::string source);

    // ---- Rewards
    void ElementClicked(bool isPaid, int level);
    void ElementInfoClicked(bool isPaid, int level);
    // isPaid picks the track and level the stage, so the free and the paid reward of the same
    // stage are two separate claims.
    void ClaimRewards(bool isPaid, int level);
    void TryOpenPromoAfterClaim(bool isPaid, int level);

    // ---- Bubbles
    void ShowTooltip(bool isPaid, int level, bool isOpened, bool isClaimed);
    // Returns a reference, so the chosen string must outlive the call, as the key fields of this
    // class do. A string built inside the method would dangle.
    const std::string& TooltipKey(bool isPaid, bool isOpened, bool isClaimed) const;
    bool IsSameAsLastTooltip(bool isPaid, int level, bool isRewards);
    void HideAndClearLastOpenedTooltip();

    // ---- Premium
    bool IsPremiumActive() const;
    void PurchasePremium(const char* placement, const char* source);
    Task<> ShowPurchasePanel(std::string source);
    void TryClosePromo();
    Task<> TryUpdateView();
    void TryUpdatePremiumStatus();
    Task<> OnPremiumActivated();

    void UpdateView();
    void UpdateTimerLabel();
    BattlePassRewards Rewards() const;
    BattlePassStatus Status() const;

    // These fields hold localization keys and not the words that the player reads.
    std::string _tooltipActivateKey = "battle.pass.activate.to.get.reward";
    std::string _tooltipUnlockKey = "battle.pass.unlock.stage";
    std::string _tooltipCollectKey = "battle.pass.collect.more.stars";
    std::string _tooltipCollectedKey = "battle.pass.reward.collected";
    std::string _tooltipFinishedKey = "battle.pass.locked.stage";
    std::string _timerFinishedKey = "battle.pass.timer.finished";
    std::string _collectFirstRewardKey = "battle.pass.first.reward";
    float _scrollDeltaToHideTooltip = 1.1f, _scrollTutorialSpeed = 0.3f;
    std::vector<Handle<Button>> _purchasePanelButtons; // smaller ones that lead to premium, too
    Handle<Button> _infoButton, _progressBarButton, _privacyPolicyButton, _termsOfUseButton;
    Handle<Label> _timeLabel;
    Handle<Node> _headerRoot; // may be none
    Handle<BattlePassPurchaseControlView> _purchaseControlView;
    Handle<BattlePassScrollView> _scrollView;
    Handle<BattlePassTutorialView> _tutorialView;
    Handle<BattlePassTooltipItem> _tooltip;
    Handle<BaseBattlePassProgressProcessor> _progressProcessor;
    Handle<BaseBattlePassPurchasePostprocessor> _purchasePostprocessor;
    Handle<BattlePassRewardClaimerView> _claimerView;

    // A plain pointer, null at first, which doesn't keep its target alive. Whoever removes the
    // entry it points to must see that it is no longer used here.
    BattlePassInfo* _battlePassInfo = nullptr;
    Orbisk::ProductPtr _freeBonusProduct, _paidBonusProduct;
    Orbisk::ProductPtr _purchasableProduct; // none while there is nothing to sell
    Orbisk::ProductPtr _chosen;             // last
    Property<bool> _isPremiumActive;
    // Holds the same three values, in the same order, that IsSameAsLastTooltip takes: track, level
    // and isRewards. With the track included, (true, 3, false) and (false, 3, false) are different
    // bubbles. Empty means that none is remembered.
    std::optional<std::tuple<bool, int, bool>> _lastTooltip;
    IPanel<CreativePanel>* _purchasePanel = nullptr;
    bool _isBattlePassFinished = false, _isInitialSequenceDisplayed = false, _isTutorialCompleteAtOpen = false,
         _isInitialized = false, _isBuying = false;

    // The panel is still being constructed when it hands itself over here, and the members
    // declared further down don't exist yet.
    Need<AnalyticsService> _analyticsService{this};
    Need<BattlePassConfig> _battlePassConfig{this};
    Need<BattlePassProfile> _battlePassProfile{this};
    Need<BattlePassPromoPanelProvider> _promoPanelProvider{this};
    Need<BattlePassService> _battlePassService{this};
    Need<Container> _container{this};
    Need<ICrashHandler*> _crashHandler{this};
    Need<ILocalizer> _localizer{this};
    // The type alone doesn't say which panel is wanted, so the id is given with it.
    Need<IPanel<Panel>, PanelIds::BattlePassInfo> _infoPanel{this};
    Need<IPlatformNavigationStack> _platformNavigation{this};
    Need<PurchasesService> _purchasesService{this};
    Need<QuellonService> _quellonService{this};
    Need<SocialService> _socialService{this};
};

} // namespace Corvanne::Core
