#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "Core/Offers/Store/StoreOfferElement.hpp"
#include "Core/Panels/RecycledContainers/RecyclingList.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

class CommonProfile;
class PurchasesService;
struct ILocalizer;

// How the rows come in when the store opens: from the right, one after another.
struct StoreAnimationModel {
    Curve ShowingCurve;
    bool ChangeVisibility = true; // they also fade in
    float ShowingDelay = 0.05f;   // how much longer each row takes than the one above
    float ShowingTime = 0.3f;
    static void Describe(MemberTable& table);
};

// A row of the store: a product, what it gives, and a button that says what it costs.
class StoreItem : public RecycledListItem {
public:
    const std::string& Tag() const { return _tag; }
    bool TagOnly() const { return _tagOnly; }
    int Offers() const { return static_cast<int>(_offers.size()); }

    virtual void Initialize(Orbisk::ProductPtr product, const std::vector<StoreBonusData>& bonuses,
                            std::function<void(Orbisk::ProductPtr)> onPurchaseButtonClick);
    void Show(int index, const StoreAnimationModel& animation);

    void Created() override;
    void PrepareToReuse() override;
    void Destroyed() override { _disposables.Clear(); }
    static void Describe(MemberTable& table);

protected:
    virtual void SetupBonuses(const std::vector<StoreBonusData>& bonuses);

private:
    void Rest();
    void SetupPrice(const Orbisk::ProductDef& product);
    void SetupText(Label* text, Node* shown, const std::string& key) const;

    Handle<CanvasGroup> _root; // what moves
    Handle<Label> _tittleText, _priceText, _badgeText;
    Handle<Button> _button;
    Handle<Node> _adLabel, _badge; // the first is shown when videos pay
    std::vector<Handle<StoreOfferElement>> _offers;
    std::string _tag;      // products choose a row by it
    bool _tagOnly = false; // this one is for nobody else
    Vector2 _restingPlace;
    Tween _slide;
    Disposables _disposables; // of the present content
    Need<CommonProfile> _commonProfile{this};
    Need<ILocalizer> _localizer{this};
    Need<PurchasesService> _purchasesService{this};
};

} // namespace Corvanne::Core
