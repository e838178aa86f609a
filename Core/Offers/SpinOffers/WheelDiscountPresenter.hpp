#pragma once

#include "CampaignSdk/Creatives/CreativeControls.hpp"
#include "Core/Offers/SpinOffers/SpinOfferPanel.hpp"
#include "Engine/Motion/Curve.hpp"

namespace Corvanne::Core {

enum class WheelDiscountTitleType { YouWin, TryMoreSpin };
constexpr auto EnumTable(WheelDiscountTitleType) { return Utilities::OwnNames<WheelDiscountTitleType>(); }

// The parts of the discount wheel's screen.
class WheelDiscountCreativeControls final : public Orbisk::CreativeControls {
public:
    struct WheelDiscountSector {
        Handle<Label> TextLabel; // its text is a form for the discount: "{0}%"
        Handle<Animator> Animator;
        int Angle = 0; // of the wheel when the sector is under the pointer
        static void Describe(MemberTable& table);
    };
    struct WheelDiscountTitle {
        WheelDiscountTitleType TitleType = WheelDiscountTitleType::YouWin;
        Handle<Node> Title;
        static void Describe(MemberTable& table);
    };

    Handle<Node> WheelRoot;
    std::vector<WheelDiscountTitle> Titles;
    std::vector<WheelDiscountSector> Sectors;
    Handle<ButtonViewComponent> SpinButton;
    Handle<ExtraPanelsViewComponent> SpinButtonExtraPanelsView;
    float DelayBeforeAnimation = 0; // seconds before a wheel that a video has paid for turns
    Curve AnimationCurve;
    int AnimationSpeed = 1; // full turns
    float SpinDuration = 2;

    static void Describe(MemberTable& table);
};

// A wheel of discounts. It closes on the one that was won; the offer with it follows.
class WheelDiscountPresenter final : public SpinOfferPanel {
public:
    WheelDiscountPresenter();

protected:
    void SetupProducts() override;
    int CountRewards(const Orbisk::ProductDef& product) const override;
    std::string FindProblem(const SpinStep& step, const Orbisk::ProductDef& product) const override;
    int FirstStep() const override;
    void ShowStep() override;
    Task<bool> Spin() override;
    void ShowEnd() override;
    Orbisk::ProductPtr MakeSoldProduct() const override;
    ButtonViewComponent& SpinButton() const override { return *Wheel().SpinButton; }
    Button* CloseButton() const override { return Wheel().CloseButton; }
    ExtraPanelsViewComponent* SpinButtonExtras() const override { return Wheel().SpinButtonExtraPanelsView; }

private:
    WheelDiscountCreativeControls& Wheel() const { return dynamic_cast<WheelDiscountCreativeControls&>(Controls()); }
    void ChangeTitle(WheelDiscountTitleType type) const;
};

} // namespace Corvanne::Core
