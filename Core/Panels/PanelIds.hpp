/*
 * Gives the container ids of panels one spelling, shared by the code that binds a panel and the
 * code that resolves it. The text is the key, and no two constants here have the same one, so a
 * new id must differ from all of them. Being inline constants, they can be included from many
 * sources without clashing.
 */
#pragma once

namespace Corvanne::Core::PanelIds {

// The framework's panels are bound and asked for under these ids. Offers and their panels share the campaign service's
// ids.
inline constexpr char StaticSplash[] = "StaticSplashId";
inline constexpr char ConsentBackground[] = "ConsentBackgroundId";
inline constexpr char Loading[] = "LoadingId";
inline constexpr char Gdpr[] = "GdprId";
inline constexpr char Exit[] = "ExitId";
inline constexpr char Rate[] = "RateId";
inline constexpr char Support[] = "SupportId";
inline constexpr char ContactUsAlert[] = "ContactUsAlertId";
// The text is not always the constant's name plus "Id", as here, so take the constant instead of
// building the text from its name.
inline constexpr char Spinner[] = "SpinId";
inline constexpr char AppSplash[] = "AppSplashId";
inline constexpr char Error[] = "ErrorPanelId";
inline constexpr char Info[] = "InfoPanelId";
inline constexpr char BannerBackground[] = "BannerBackgroundId";
inline constexpr char Store[] = "default_store";
inline constexpr char Email[] = "email_creative";
inline constexpr char NewsFeed[] = "default_news_feed";
// This text is also the beginning of the next one, as with daily_challenge and default_battle_pass
// below. Ids therefore have to be compared whole, not by prefix.
inline constexpr char DailyGift[] = "daily_gift";
inline constexpr char DailyRewardGift[] = "daily_gift_reward";
inline constexpr char ProgressChest[] = "progress_chest";
inline constexpr char EndlessPromoSuccess[] = "endless_promo_success";
inline constexpr char EndlessPromoIndependentBundle[] = "endless_promo_independent_offers";
inline constexpr char EndlessPromoChainBundle[] = "endless_promo_chain_offers";
inline constexpr char EndlessPromoOrderOpenBundle[] = "endless_promo_order_open_offers";
inline constexpr char WheelOfferSuccess[] = "wheel_offer_success";
inline constexpr char WheelOfferBundle[] = "wheel_offer_bundle";
inline constexpr char WheelDiscountBundle[] = "wheel_discount_bundle";
inline constexpr char DiscoPartySuccess[] = "disco_party_success";
inline constexpr char DiscoPartyBundle[] = "disco_party_bundle";
inline constexpr char DailyChallenge[] = "daily_challenge";
inline constexpr char DailyChallengeChestPopup[] = "daily_challenge_chest";
inline constexpr char BattlePass[] = "default_battle_pass";
inline constexpr char BattlePassInfo[] = "default_battle_pass_info";
inline constexpr char BattlePassPromo[] = "default_battle_pass_promo";
inline constexpr char BattlePassLtoTemplate[] = "default_battle_pass_lto";

} // namespace Corvanne::Core::PanelIds
