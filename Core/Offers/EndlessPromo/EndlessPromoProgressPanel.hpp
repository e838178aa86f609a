#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Panels/Components/ProgressBar.hpp"
#include "Engine/Motion/Curve.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Core {

class CommonConfig;
struct EndlessPromoOffer;

// A picture with an amount: what a stage pays, or the points that a product brings.
class EndlessPromoTooltipItem final : public Component {
public:
    void SetData(Sprite sprite, const std::string& amount);
    void Clear() { SetData({}, {}); }

    static void Describe(MemberTable& table);

private:
    Handle<Image> _image;
    Handle<Label> _amount;
};

// The progress bar of an endless promo. It shows the stage in progress, and beside it what that one pays.
class EndlessPromoProgressPanel final : public Component {
public:
    // Shows the points at once. The offer has to outlive what is shown.
    void Initialize(const EndlessPromoOffer& offer, int points);
    // Fills the bar up to them, stage by stage.
    Task<> SetProgress(int points);
    // The points of a product on its place, if that has room for them.
    void UpdateProductPlace(const Node& place, const Orbisk::ProductDef& product) const;

    static void Describe(MemberTable& table);

private:
    Task<> Play(float from, float to, int target);
    void SetVisualProgress(float share, int target);
    void ShowReward(int stage);
    int CurrentStage() const { return static_cast<int>(_currentProgress); }

    Handle<ProgressBar> _slider;
    Handle<EndlessPromoTooltipItem> _rewardTooltip; // has an animator with the trigger "play_stage_filled"
    Handle<Node> _bundle;                           // shown in place of its picture if a stage pays several things
    Sprite _currencySprite;
    Curve _animation{Ease::SineInOut};
    float _timeAnimation = 0.6f; // seconds in which a stage fills
    const EndlessPromoOffer* _offer = nullptr;
    float _currentProgress = 0;
    Need<AudioService> _audioService{this};
    Need<CommonConfig> _commonConfig{this};
};

} // namespace Corvanne::Core
