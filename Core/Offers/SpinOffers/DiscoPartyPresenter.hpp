#pragma once

#include "CampaignSdk/Creatives/CreativeControls.hpp"
#include "Core/Offers/SpinOffers/SpinOfferPanel.hpp"

namespace Corvanne::Core {

// The parts of the party's screen.
class DiscoPartyCreativeControls final : public Orbisk::CreativeControls {
public:
    // Each has an animator beside it: "play_highlight_reward_animation", "play_finish_spin_reward_animation".
    std::vector<Handle<RewardViewComponent>> Rewards;
    int AnimationSpeed = 1; // how often the light goes round before it stops
    float SpinDuration = 2;
    Handle<ButtonViewComponent> SpinButton;
    Handle<ExtraPanelsViewComponent> SpinButtonExtraPanelsView;
    float DelayBeforeAnimation = 0; // seconds before a dance that was paid for

    static void Describe(MemberTable& table);
};

// A dance floor: a light runs over the rewards that are left and stays on the one that is won.
class DiscoPartyPresenter final : public SpinOfferPanel {
public:
    DiscoPartyPresenter();

    // The cells that light up, one after another. Taken ones are left out, but for the last.
    static std::vector<int> MakeRun(int cells, int taken, int target, int rounds);

protected:
    void SetupProducts() override;
    std::string FindProblem(const SpinStep& step, const Orbisk::ProductDef& product) const override;
    void ShowStep() override { ShowRewards(Floor().Rewards); }
    Task<bool> Spin() override;
    ButtonViewComponent& SpinButton() const override { return *Floor().SpinButton; }
    Button* CloseButton() const override { return Floor().CloseButton; }
    ExtraPanelsViewComponent* SpinButtonExtras() const override { return Floor().SpinButtonExtraPanelsView; }

private:
    DiscoPartyCreativeControls& Floor() const { return dynamic_cast<DiscoPartyCreativeControls&>(Controls()); }
};

} // namespace Corvanne::Core
