/*
 * Ties panel classes to their templates in one pass over the container. InstallBindings first
 * binds the splash that already stands in the scene, through the handle that Describe declares,
 * then gives the other panels a template, a parent and, for most of them, an id. Panel,
 * CreativePanel, SuccessPopup and AdsCountdownPanel are bound more than once, so there the id has
 * to tell the bindings apart.
 */
#include "Core/App/CorePanelsInstaller.hpp"

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/SuccessPopup.hpp"
#include "Core/Money/Purchases/StoreCard.hpp"
#include "Core/Money/Social/ContactUsAlertPanel.hpp"
#include "Core/Outside/Banner/BannerBackground.hpp"
#include "Core/Outside/Consent/ConsentLayerPanel.hpp"
#include "Core/Outside/Consent/GdprPanelBase.hpp"
#include "Core/Panels/Advertisement/AdsCountdownPanel.hpp"
#include "Core/Panels/Advertisement/RewardLoadErrorPopup.hpp"
#include "Core/Panels/Localization/LocalizationPanel.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Core/Panels/SystemPanels/ExitPopup.hpp"
#include "Core/Panels/SystemPanels/InfoPanel.hpp"
#include "Core/Panels/SystemPanels/RatePopup.hpp"
#include "Core/Panels/SystemPanels/SupportPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(CorePanelsInstaller);

void CorePanelsInstaller::Describe(MemberTable& table)
{
    // InstallBindings takes this panel with no template to fall back on, so the scene has to fill
    // the member.
    table.Member("StaticSplash", &CorePanelsInstaller::_staticSplash).Required();
}

void CorePanelsInstaller::InstallBindings(Container& container)
{
    // Short names for the two parents that nearly all rows use. Game is written out below, since
    // the banner's background alone hangs there.
    constexpr auto system = PanelParentType::System, overlay = PanelParentType::Overlay;
    // This panel exists already, so the object itself is bound, without a template or a parent. It
    // is also the one binding here with ShowAtStart.
    BindScenePanel(container, _staticSplash.Get(), PanelIds::StaticSplash, PanelOptions::ShowAtStart);
    // Screens that need no class of their own are bound as plain Panel and differ by template and
    // id.
    BindPanel<Panel>(container, "Templates/Panels/Loading.json", PanelIds::Loading, system);
    BindPanel<Panel>(container, "Templates/Panels/AppSplash.json", PanelIds::AppSplash, system);
    BindPanel<ExitPopup>(container, "Templates/Panels/Exit.json", PanelIds::Exit, system);
    BindPanel<Panel>(container, "Templates/Panels/ConsentBackground.json", PanelIds::ConsentBackground, system);
    BindPanel<GdprPanelBase>(container, "Templates/Panels/Gdpr.json", PanelIds::Gdpr, system);
    // An empty id will do where a class is bound once: whoever needs the panel can ask for the
    // class, as LocalConsentPlatform does with IPanel<ConsentLayerPanel>. StoreCard,
    // LocalizationPanel and RewardLoadErrorPopup are bound the same way. A second binding of one
    // of these classes would need an id to tell the two apart.
    BindPanel<ConsentLayerPanel>(container, "Templates/Panels/ConsentLayer.json", {}, system);
    BindPanel<ErrorPanel>(container, "Templates/Panels/Error.json", PanelIds::Error, overlay);
    BindPanel<InfoPanel>(container, "Templates/Panels/Info.json", PanelIds::Info, overlay);
    BindPanel<StoreCard>(container, "Templates/Panels/StoreCard.json", {}, overlay);
    BindPanel<Panel>(container, "Templates/Panels/Spinner.json", PanelIds::Spinner, overlay);
    BindPanel<LocalizationPanel>(container, "Templates/Panels/Localization.json", {}, overlay);
    // One class and one template serve three offers, but each id gets a binding of its own. A
    // change to Success.json therefore shows in all three.
    for (auto id : {PanelIds::EndlessPromoSuccess, PanelIds::WheelOfferSuccess, PanelIds::DiscoPartySuccess})
        BindPanel<SuccessPopup>(container, "Templates/Panels/Success.json", id, system);
    // Campaigns that are a picture.
    BindPanel<CreativePanel>(container, "Templates/Panels/ImageCreative.json", QuellonConfig::ImageCreativePanel,
                             system);
    BindPanel<CreativePanel>(container, "Templates/Panels/FullscreenCreative.json",
                             QuellonConfig::FullscreenCreativePanel, system);
    // The two pictures above take their ids from QuellonConfig, the rows from here on from
    // PanelIds. The class is the same throughout, so a mixed-up id brings up another campaign's
    // template.
    BindPanel<CreativePanel>(container, "Templates/Panels/Store.json", PanelIds::Store, system);
    BindPanel<CreativePanel>(container, "Templates/Panels/DailyGift.json", PanelIds::DailyGift, system);
    BindPanel<CreativePanel>(container, "Templates/Panels/DailyGiftReward.json", PanelIds::DailyRewardGift, system);
    BindPanel<CreativePanel>(container, "Templates/Panels/ProgressChest.json", PanelIds::ProgressChest, system);
    BindPanel<CreativePanel>(container, "Templates/Panels/Email.json", PanelIds::Email, system);
    // Campaigns that bring their screen with them; some of them are little games.
    BindPanel<CreativePanel>(container, "Templates/Panels/BundleCreative.json", QuellonConfig::BundleCreativePanel,
                             system);
    BindPanel<CreativePanel>(container, "Templates/Panels/WheelOffer.json", PanelIds::WheelOfferBundle, system);
    BindPanel<CreativePanel>(container, "Templates/Panels/DiscoParty.json", PanelIds::DiscoPartyBundle, system);
    BindPanel<CreativePanel>(container, "Templates/Panels/WheelDiscount.json", PanelIds::WheelDiscountBundle, system);
    BindPanel<CreativePanel>(container, "Templates/BattlePass/Panel.json", PanelIds::BattlePass, system);
    BindPanel<CreativePanel>(container, "Templates/BattlePass/Promo.json", PanelIds::BattlePassPromo, system);
    // Unlike the battle pass and its promo, the info screen is a plain Panel, though it shares
    // their folder.
    BindPanel<Panel>(container, "Templates/BattlePass/Info.json", PanelIds::BattlePassInfo, system);
    // Advertisements, and what stands before and behind them.
    BindPanel<AdsCountdownPanel>(container, "Templates/Panels/TestAdvertisement.json",
                                 AdsCountdownPanel::TestAdvertisement, overlay);
    BindPanel<RewardLoadErrorPopup>(container, "Templates/Panels/RewardLoadError.json", {}, overlay);
    BindPanel<BannerBackground>(container, "Templates/Panels/BannerBackground.json", PanelIds::BannerBackground,
                                PanelParentType::Game);
    // The same class as the test advertisement above, with another template; the id
    // InterCountdownPanel picks this one.
    BindPanel<AdsCountdownPanel>(container, "Templates/Panels/InterCountdown.json", QuellonConfig::InterCountdownPanel,
                                 overlay);
    // With PanelIds::Spinner above, this makes four bindings of Spinner.json, all on the overlay,
    // so an edit of that template touches all four.
    for (auto id : {QuellonConfig::RewardLoaderPanel, QuellonConfig::InterLoaderPanel, QuellonConfig::InterInformPanel})
        BindPanel<Panel>(container, "Templates/Panels/Spinner.json", id, overlay);
    BindPanel<RatePopup>(container, "Templates/Panels/Rate.json", PanelIds::Rate, system);
    BindPanel<SupportPopup>(container, "Templates/Panels/Support.json", PanelIds::Support, system);
    BindPanel<ContactUsAlertPanel>(container, "Templates/Panels/ContactUsAlert.json", PanelIds::ContactUsAlert, system);
}

} // namespace Corvanne::Core
