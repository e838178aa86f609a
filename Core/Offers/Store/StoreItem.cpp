/*
 * Shows one product in a row of a recycled list and slides that row into place. Created notes
 * where the row rests, Initialize fills in button, texts, price and bonuses, and Show plays the
 * entrance, which ends in Rest. Subscriptions for the present product gather in _disposables;
 * PrepareToReuse drops them and stops the slide before the row takes another product.
 */
#include "Core/Offers/Store/StoreItem.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(StoreItem);

void StoreAnimationModel::Describe(MemberTable& table)
{
    table.Member("ShowingCurve", &StoreAnimationModel::ShowingCurve);
    table.Member("ChangeVisibility", &StoreAnimationModel::ChangeVisibility);
    table.Member("ShowingDelay", &StoreAnimationModel::ShowingDelay);
    table.Member("ShowingTime", &StoreAnimationModel::ShowingTime);
}

void StoreItem::Describe(MemberTable& table)
{
    RecycledListItem::Describe(table);
    table.Member("Root", &StoreItem::_root).Required();
    table.Member("TittleText", &StoreItem::_tittleText).Required();
    table.Member("Button", &StoreItem::_button).Required();
    table.Member("PriceText", &StoreItem::_priceText).Required();
    table.Member("AdLabel", &StoreItem::_adLabel);
    table.Member("Badge", &StoreItem::_badge);
    table.Member("BadgeText", &StoreItem::_badgeText);
    table.Member("TagOnly", &StoreItem::_tagOnly);
    table.Member("Offers", &StoreItem::_offers);
    table.Member("Tag", &StoreItem::_tag);
}

// Read before a slide has moved the root, since Show and Rest both reckon from this place.
void StoreItem::Created() { _restingPlace = _root->GetNode().Rect().Position; }

void StoreItem::Initialize(Orbisk::ProductPtr product, const std::vector<StoreBonusData>& bonuses,
                           std::function<void(Orbisk::ProductPtr)> onPurchaseButtonClick)
{
    // The last product's subscriptions go first, or a click would still call for that product and
    // its price could overwrite the new one.
    _disposables.Clear();
    _button->SetAnswer(ProductDefExtensions::AnswerFor(product));
    _disposables += _button->Clicked().Subscribe([product, call = std::move(onPurchaseButtonClick)] { call(product); });
    using Utilities::DictionaryExtensions;
    SetupText(_tittleText, _tittleText ? &_tittleText->GetNode() : nullptr,
              DictionaryExtensions::GetString(product->Context, "title"_text));
    SetupText(_badgeText, _badge, DictionaryExtensions::GetString(product->Context, "badge"_text));
    SetupPrice(*product);
    SetupBonuses(bonuses);
}

void StoreItem::SetupPrice(const Orbisk::ProductDef& product)
{
    auto video = dynamic_cast<const Orbisk::RewardProduct*>(&product);
    if (_adLabel)
        _adLabel->SetActive(video != nullptr);
    // The goal is copied into the handler, because the product is only a reference here and the
    // count may change long after this call.
    if (video)
        _disposables +=
            _commonProfile->RewardedProducts[product.Id].Subscribe([this, goal = video->Count](int watched) {
                _priceText->Text = _localizer->LocalizeRewardGoal(watched, goal, "button.free.short");
            });
    else if (ProductDefExtensions::Purchasable(product))
        _disposables += _purchasesService->Prices[product.Id].Subscribe(
            [this](const PriceInfo& price) { _priceText->Text = price.ToString(); });
    else
        _priceText->Text = _localizer->Translate("button.get");
}

void StoreItem::SetupText(Label* text, Node* shown, const std::string& key) const
{
    // An empty key hides the node, so a reused row doesn't show the last product's badge.
    if (shown)
        shown->SetActive(!key.empty());
    if (text && !key.empty())
        text->Text = _localizer->TranslateOrKeep(key);
}

void StoreItem::SetupBonuses(const std::vector<StoreBonusData>& bonuses)
{
    // With three places and two bonuses the third place is hidden. Bonuses beyond the last place
    // are not shown.
    for (std::size_t i = 0; i < _offers.size(); ++i)
        i < bonuses.size() ? _offers[i]->SetupOffer(bonuses[i]) : _offers[i]->Hide();
}

void StoreItem::Show(int index, const StoreAnimationModel& animation)
{
    auto move = [this, &animation](float time) {
        auto part = animation.ShowingCurve.Evaluate(time);
        // At part 0 the root stands one row's width to the right, at part 1 in its resting place.
        // With a width of 400, part 0.25 leaves it 300 to the right.
        auto outside = _restingPlace + Vector2{GetNode().LocalRect().Size().x, 0};
        _root->GetNode().Rect().Position = outside + (_restingPlace - outside) * part;
        _root->Alpha = animation.ChangeVisibility ? part : 1;
    };
    // Placed at once, so the row isn't seen at rest before the first step of the tween.
    move(0);
    _root->Interactable = false;
    // The rows start together and the lower ones take longer: with the default times, index 4
    // takes 0.3 + 0.05 * 4 = 0.5 seconds. The tween is linear because ShowingCurve already shapes
    // the movement.
    auto seconds = animation.ShowingTime + animation.ShowingDelay * static_cast<float>(index);
    _slide = Tweens::Value(0, 1, seconds, move).Ease(Ease::Linear).Owner(*this).OnComplete([this] { Rest(); });
}

void StoreItem::Rest()
{
    // Set outright, so the row ends in its place whatever value the curve ends on.
    _root->GetNode().Rect().Position = _restingPlace;
    _root->Alpha = 1;
    _root->Interactable = true;
}

void StoreItem::PrepareToReuse()
{
    // The slide is stopped before Rest, or its next step would move the row away again.
    _slide.Kill();
    Rest();
    _disposables.Clear();
}

} // namespace Corvanne::Core
