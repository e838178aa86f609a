#pragma once

#include "CampaignSdk/Types/Campaigns.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"

#include <vector>

namespace Corvanne::Core {

// Names that the campaigns and screens of endless promos use.
struct EndlessPromoConstants {
    // ---- Settings of products
    static constexpr const char* AvailableToGetAttribute =
        "available_for_getting"_setting; // how often it is bought before it's done
    static constexpr const char* ProgressBarPoints = "progress_bar_points"_setting;
    // ---- Settings of the creative
    static constexpr const char* StagesKey = "stages"_setting; // { "stage_1": 10, "stage_2": 25 }, in points
    static constexpr char StageIndexKey[] = "stage_";
    static constexpr const char* ProgressBarCurrency = "progress_bar_currency"_setting; // the points' name in reports
    static constexpr const char* DelayCloseAfterGettingProduct = "delay_close_after_getting_product"_setting;
    static constexpr char ProductId[] = "product_id", TimeSec[] = "time_sec"; // inside that one
    // ---- What a stage pays
    static constexpr const char* PayoutStageKey = "stage"_setting;
    // ---- Parts of the screen
    static constexpr char ProgressBarComponent[] = "progress_bar_component";
    // ---- Parts of a place
    static constexpr char CurrencyTooltip[] = "currency_tooltip"; // the points that its product brings
    static constexpr char AvailableToGetPanelComponent[] = "available_to_get_panel";
    static constexpr char AvailableToGetTextComponent[] = "available_to_get_text";
    static constexpr char BonusText[] = "bonus_text", RewardText[] = "reward_text", InAppText[] = "in_app_text";

    static constexpr char FreeKey[] = "free";
    static constexpr char TransactionSource[] = "EndlessPromoProgressBar"; // of what stages pay
};

// One stage of the progress bar: the points that it takes on top of the stages before it, and what it pays.
struct EndlessPromoStageData {
    int Target = 0;
    Orbisk::ProductDef::Payouts Payouts;
};

// What the campaign of an endless promo sells. If any product brings points, the offer has a progress bar, and the
// first product isn't sold: it holds what the stages pay.
struct EndlessPromoOffer {
    Orbisk::ProductList Products;
    Orbisk::ProductPtr StageHolder; // null without a bar
    std::vector<EndlessPromoStageData> Stages;

    // The products that are sold.
    static Orbisk::ProductList ProductsOf(const Orbisk::ICampaign& campaign);
    // Throws what is wrong with the campaign.
    explicit EndlessPromoOffer(const Orbisk::ICampaignWithCreative& campaign);

    // So many stages are complete; the fraction is the part of the next one.
    float ClampedProgress(int points) const;

private:
    void InitializeStages(const Orbisk::ICampaignWithCreative& campaign);
};

} // namespace Corvanne::Core
