/*
 * Loads a campaign's screen from an asset bundle, fills it from the campaign's attributes and
 * products, and sells what is tapped. PrepareCreative has to come first: it sets _content,
 * _controls and, for a limited offer, _offer, and TakeCampaign checks that the screen has room for
 * the products. Initialize then dresses the screen and connects the buttons, ArgumentsUpdated
 * spawns the items anew, and Update moves the timer. A tap leaves its product in _chosen, which
 * the no-internet and error states use for a retry.
 */
#include "Core/Offers/Bundle/BundleCreativePanel.hpp"

#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "CampaignSdk/Lto.hpp"
#include "CampaignSdk/Storage.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Purchases/PriceExtensions.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Offers/Bundle/ProductViews.hpp"
#include "Core/Offers/Bundle/TimerPanel.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Utilities/DictionaryExtensions.hpp"

#include <fmt/format.h>
#include <set>

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

SCENE_COMPONENT(BundleCreativePanel);

namespace {

// A part that the designer has named; null if the place has none.
template <class T>
T* FindElement(const ProductPlaceView& place, std::string_view id)
{
    auto elements = place.Get<Orbisk::UniversalElementsContainer>();
    return elements ? elements->TryGetElement<T>(id) : nullptr;
}

// The set lasts as long as the process and compares whole messages, so the same problem on another
// screen, with another text, is still told.
void TellOnce(const std::string& problem)
{
    static std::set<std::string> told;
    if (told.insert(problem).second)
        Log::Warning(problem);
}

// Whoever made the bundle may not have seen it in this language.
void TellOfLongTexts(const Node& screen, const std::string& url)
{
    for (auto label : screen.GetAllInChildren<Label>())
        if (!label->Text.empty() && !label->Layout().Fits())
            TellOnce(fmt::format("{}: {}: \"{}\" is longer than its place", url, label->GetNode().Path(), label->Text));
}

} // namespace

void BundleCreativePanel::Describe(MemberTable& table)
{
    CreativePanel::Describe(table);
    table.Member("Parent", &BundleCreativePanel::_parent).Required();
}

// An empty result means the screen is ready; any other text is the reason why it can't be shown.
Task<std::string> BundleCreativePanel::PrepareCreative(Orbisk::CampaignWithCreativePtr campaign, float timeout,
                                                       std::stop_token token)
{
    // A creative of another type gives null here and ends with the same message as an empty url.
    auto creative = std::dynamic_pointer_cast<const Orbisk::BundleCreative>(campaign->Creative);
    if (!creative || creative->Url.empty())
        co_return fmt::format("Creative url for {} ({}) is empty. isPortrait={}", campaign->Name,
                              Utilities::EnumName(campaign->Type), OrbiskManager::IsPortrait());
    _content = co_await OrbiskManager::Storage::LoadBundle(creative->Url, timeout, std::move(token));
    if (_content.Code != Orbisk::StorageResultCode::Success)
        co_return fmt::format("Failed to load creative for campaign {}, code: {}", campaign->Name,
                              Utilities::EnumName(_content.Code));
    auto screen = _content.Value->MakeMainObject();
    // Taken before the screen is moved into the parent below, after which the local pointer can't
    // be used.
    _controls = screen->Get<Orbisk::CreativeControls>();
    if (!_controls)
        co_return fmt::format("The bundle of {} at {} has no CreativeControls", campaign->Name, creative->Url);
    screen->InjectAll(*Container::Of(*this));
    _parent->AddChild(std::move(screen));

    auto offers = OrbiskManager::Lto::GetActiveLtoOffers();
    // Offers are matched by campaign name. Without a match _offer stays empty, and Update leaves
    // the timer alone.
    if (auto offer = std::ranges::find(offers, campaign->Name, &Orbisk::LtoInfo::CampaignName); offer != offers.end())
        _offer = *offer;
    CollectCloseButtons();
    co_return TakeCampaign(*campaign);
}

// Product i goes to place i, so three products need at least three places, and spare places are
// fine. SetupProducts indexes the places without a check of its own and relies on this one. An
// override that drops the check has to replace SetupProducts as well.
std::string BundleCreativePanel::TakeCampaign(const Orbisk::ICampaignWithCreative& campaign)
{
    auto views = _controls->Get<ProductsContainer>();
    auto& products = CampaignExtensions::GetProducts(campaign);
    if (!views || views->ProductPlacesView.size() < products.size())
        return fmt::format("The bundle has too few places for the {} products of {}", products.size(), campaign.Name);
    for (std::size_t i = 0; i < products.size(); ++i)
        for (auto& payout : products[i]->Payout) {
            // Only a place that is named gets checked. A payout without a place_id passes, and
            // ShowItems skips it if no place is found for it.
            auto id = Utilities::DictionaryExtensions::GetString(payout.Context, "place_id"_setting);
            if (!id.empty() && !views->ProductPlacesView[i]->FindItemPlace(id))
                return fmt::format("There is no place with Id {} for booster {} in product {}", id, payout.Type,
                                   products[i]->Id);
        }
    return {};
}

// Runs inside PrepareCreative, when _controls is set but TakeCampaign hasn't been called yet. The
// close button is optional.
void BundleCreativePanel::CollectCloseButtons()
{
    if (_controls->CloseButton)
        _closeButtons.push_back(_controls->CloseButton);
}

void BundleCreativePanel::Initialize()
{
    CreativePanel::Initialize();
    ShowBackground();
    FillDynamicLabels();
    HideDisabledElements();
    SetupProducts();
    // Comes last, so that the texts measured are the ones put in by the steps above and not those
    // the bundle came with.
    if (auto creative = dynamic_cast<const Orbisk::BundleCreative*>(Creative().get()))
        TellOfLongTexts(_controls->GetNode(), creative->Url);
}

void BundleCreativePanel::ShowBackground()
{
    auto creative = dynamic_cast<const Orbisk::BundleCreative*>(Creative().get());
    if (!creative || !creative->Background)
        return;
    auto& [color, opacity, isBlurred] = *creative->Background;
    for (auto& part : _controls->ColoredParts)
        part->Color = color;
    // Opacity is given in percent: 80 becomes an alpha of 0.8. A part that is in both lists ends
    // up with this colour, because this loop runs second.
    for (auto& part : _controls->OpacityParts)
        part->Color = color.WithAlpha(static_cast<float>(opacity) / 100);
}

void BundleCreativePanel::FillDynamicLabels()
{
    constexpr auto setting = "dynamic_labels"_setting;
    std::shared_ptr<const Utilities::BoxedMap> texts;
    // A campaign without the setting keeps the labels as the bundle has them, and a setting that
    // holds null is treated the same way.
    if (!Utilities::DictionaryExtensions::TryGetValue(Attributes(), setting, texts) || !texts)
        return;
    auto labels = _controls->Get<DynamicLabelsContainer>();
    if (labels)
        labels->UpdateDynamicLabels(*texts);
    // If the screen has no container for labels, each id of the setting is reported.
    for (auto& [id, values] : *texts)
        if (!labels || !labels->Has(id))
            TellOfUnknown(setting, id);
}

void BundleCreativePanel::HideDisabledElements()
{
    constexpr auto setting = "disable_elements"_setting;
    std::shared_ptr<const Utilities::BoxedList> disabled;
    if (!Utilities::DictionaryExtensions::TryGetValue(Attributes(), setting, disabled) || !disabled)
        return;
    auto elements = _controls->Get<Orbisk::UniversalElementsContainer>();
    // Entries that aren't text are passed over. An id that the screen doesn't know hides nothing
    // and is reported, and the rest of the list is still worked through.
    for (auto& id : *disabled)
        if (auto name = id.As<std::string>()) {
            if (auto element = elements ? elements->TryGetElement<Node>(*name) : nullptr)
                element->SetActive(false);
            else
                TellOfUnknown(setting, *name);
        }
}

void BundleCreativePanel::TellOfUnknown(const std::string& setting, const std::string& part) const
{
    // The message gives the setting as a path, ending for instance in
    // "screen.attributes.disable_elements: the screen has no part "title"".
    TellOnce(fmt::format("{}.screen.attributes.{}: the screen has no part \"{}\"",
                         Orbisk::CampaignCheck::Places[Campaign()->Name], setting, part));
}

// ---- What is sold

void BundleCreativePanel::ArgumentsUpdated()
{
    CreativePanel::ArgumentsUpdated();
    // The items of the last call go first, or each update would add a second set beside them. The
    // exchange leaves _items empty for ShowItems to fill.
    for (auto& item : std::exchange(_items, {}))
        item->Destroy();
    auto& places = _controls->Require<ProductsContainer>().ProductPlacesView;
    for (std::size_t i = 0; i < places.size(); ++i) {
        // The loop runs over places, not products, so that spare ones get hidden: with three
        // places and two products, the third place is switched off.
        places[i]->GetNode().SetActive(i < Products().size());
        if (i < Products().size())
            ShowItems(*Products()[i], *places[i]);
    }
}

void BundleCreativePanel::ShowItems(const Orbisk::ProductDef& product, const ProductPlaceView& place)
{
    auto& templates = _controls->Require<ProductsContainer>().Products;
    for (auto& payout : product.Payout) {
        auto found = templates.find(payout.Type);
        auto parent =
            place.FindItemPlace(Utilities::DictionaryExtensions::GetString(payout.Context, "place_id"_setting));
        // A payout is left out if its type has no template or its place isn't found, and the
        // others are still shown. TakeCampaign has checked the named places but not the templates.
        if (found == templates.end() || !parent)
            continue;
        auto& item = Templates::Spawn(found->second, parent, Container::Of(*this).get());
        item.Require<ProductItemView>().SetAmount(static_cast<int>(payout.Quantity));
        _items.push_back(item);
    }
}

// The text of a place has one of three sources: a reward product tells how many videos have been
// watched out of its count, a purchasable product its price, and anything else gets a fixed word.
// The first two are subscriptions and follow later changes.
void BundleCreativePanel::SetupProducts()
{
    auto& places = _controls->Require<ProductsContainer>().ProductPlacesView;
    for (std::size_t i = 0; i < Products().size(); ++i) {
        auto& place = *places[i];
        auto product = Products()[i];
        place.Button->SetAnswer(ProductDefExtensions::AnswerFor(product));
        _disposers += place.Button->Clicked().Subscribe([=, this] { OnProductClicked(product); });
        // Null for whatever isn't a reward product; the same pointer chooses the text further
        // down.
        auto video = dynamic_cast<const Orbisk::RewardProduct*>(product.get());
        place.SetAdState(video);
        // Hidden before the price is subscribed to, as UpdatePrice may show the panel again.
        if (auto old = FindElement<Node>(place, "old_price_panel"))
            old->SetActive(false); // only what is sold ever had a price
        // A place without a label has its button connected all the same and only goes without a
        // text.
        if (!place.Text)
            continue;
        // The handlers hold the place by reference, so the subscriptions in _disposers must end
        // before the screen is destroyed.
        if (video)
            _disposers += _profile->RewardedProducts[product->Id].Subscribe([=, this, &place](int watched) {
                place.Text->Text = _localizer->LocalizeRewardGoal(watched, video->Count, "button.free.short");
            });
        else if (ProductDefExtensions::Purchasable(*product))
            _disposers += _purchases->Prices[product->Id].Subscribe(
                [=, &place](const PriceInfo& price) { UpdatePrice(price, place, *product); });
        else
            place.Text->Text = _localizer->Translate("button.get");
    }
}

// Runs for each price that the subscription brings, so the old price is worked out anew from the
// present one.
void BundleCreativePanel::UpdatePrice(const PriceInfo& price, const ProductPlaceView& place,
                                      const Orbisk::ProductDef& product)
{
    place.Text->Text = price.ToString();
    auto panel = FindElement<Node>(place, "old_price_panel");
    if (!panel)
        return;
    auto text = FindElement<Label>(place, "old_price_text");
    Utilities::Decimal factor;
    // The order of the conditions matters: the label is tested before it is used, and factor is
    // read before it is applied. If one of them fails, the panel is hidden, even if an earlier
    // price had shown it.
    panel->SetActive(text && ProductDefExtensions::TryGetAttribute(product, "old_price_multiplier"_setting, factor) &&
                     PriceExtensions::TryModifyPrice(price, factor, text->Text));
}

// ---- The time that is left

void BundleCreativePanel::Update()
{
    // Only an offer found in PrepareCreative has an end to count down to.
    if (_offer && IsShownOrShowing(State()))
        TimerUpdate();
}

void BundleCreativePanel::TimerUpdate()
{
    auto elements = _controls->Get<Orbisk::UniversalElementsContainer>();
    if (!elements)
        return;
    // A screen that has both gets only its timer panel updated.
    if (auto timer = elements->TryGetElement<TimerPanel>("timer_panel"))
        TimerUpdate(*timer);
    else if (auto text = elements->TryGetElement<Label>("timer_text"))
        TimerUpdate(*text);
}

// The last-minutes rule works without HasTimer: if LastMinutesTimer is 30, the countdown is hidden
// with 45 minutes left and shown with 20. A value below 1 turns that rule off. Time that has run
// below zero hides the countdown in either case. The caller must have made sure that _offer is
// set.
bool BundleCreativePanel::IsTimerShown(Utilities::TimeSpan left) const
{
    auto& badge = _offer->BadgeCreative;
    return left.TotalSeconds() >= 0 && badge &&
           (badge->HasTimer || (badge->LastMinutesTimer >= 1 && left.TotalMinutes() <= badge->LastMinutesTimer));
}

void BundleCreativePanel::TimerUpdate(TimerPanel& timer)
{
    // Derived panels can call this directly, without the check in Update, and IsTimerShown reads
    // _offer unasked.
    if (!_offer)
        return;
    auto left = _offer->RemainingTime();
    if (IsTimerShown(left))
        timer.SetText(left, TimerUtils::FormatOfTimeLeft(left));
    else
        timer.SetLabel();
}

// Follows the same rule as the panel, but writes the text itself: the time left, or a fixed phrase
// while the countdown isn't shown.
void BundleCreativePanel::TimerUpdate(Label& text)
{
    if (!_offer)
        return;
    auto left = _offer->RemainingTime();
    text.Text = IsTimerShown(left) ? _localizer->Translate(left, TimerUtils::FormatOfTimeLeft(left))
                                   : _localizer->Translate("endless.offer.limited.offer");
}

// ---- Selling

void BundleCreativePanel::OnProductClicked(Orbisk::ProductPtr product)
{
    // Stored before the purchase starts, because SetNoInternetState and SetErrorState read it to
    // know what to offer again. It is a copy, as the next line moves the parameter away.
    _chosen = product;
    Detach(ChooseAfterClick(std::move(product)));
}

void BundleCreativePanel::SetNoInternetState()
{
    CreativePanel::SetNoInternetState();
    Detach(OfferRetry(ErrorType::NoInternet, _chosen));
}

// A video that can't be played has said so itself.
void BundleCreativePanel::SetErrorState()
{
    CreativePanel::SetErrorState();
    if (!dynamic_cast<const Orbisk::RewardProduct*>(_chosen.get()))
        Detach(OfferRetry(ErrorType::Failed, _chosen));
}

} // namespace Corvanne::Core
