/*
 * Fills a reusable card with one product and decides when that product stops being news. Init sets
 * up the marker, buttons, texts and picture, and ties the subscriptions and the picture's loading
 * to _disposables. PrepareToReuse has to come between two calls of Init, or the old clicks and
 * loading would go on for the new product. A new product becomes viewed either by time, counted in
 * Update, or by a click; both end in MarkViewed.
 */
#include "Core/Offers/NewsFeed/NewsFeedItem.hpp"

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Offers/NewsFeed/NewsFeedStorageHandler.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(NewsFeedItem);

void NewsFeedItem::Describe(MemberTable& table)
{
    using C = NewsFeedItem;
    RecycledListItem::Describe(table);
    table.Member("VisibleRect", &C::_visibleRect).Required();
    table.Member("ViewedMarker", &C::_viewedMarker).Required();
    table.Member("Spin", &C::_spin).Required();
    table.Member("AdMarker", &C::_adMarker);
    table.Member("RawImage", &C::_rawImage).Required();
    table.Member("TitleText", &C::_titleText);
    table.Member("DescriptionText", &C::_descriptionText);
    table.Member("ActionButtonText", &C::_actionButtonText);
    table.Member("DefaultActionButtonText", &C::_defaultActionButtonText);
    table.Member("ActionButtons", &C::_actionButtons);
    table.Member("PlaceholderSprite", &C::_placeholderSprite);
}

void NewsFeedItem::Init(Orbisk::ProductPtr product, Node& viewport, std::function<void(Orbisk::ProductPtr)> onClick)
{
    _product = std::move(product);
    _viewportRect = viewport;
    SetupAlert();
    for (auto& button : _actionButtons) {
        button->SetAnswer(ProductDefExtensions::AnswerFor(_product));
        // Holds its own copies of product and callback, so a click still has its product if the
        // card is filled anew meanwhile.
        _disposables += button->Clicked().Subscribe([product = _product, onClick] { onClick(product); });
    }
    if (_adMarker)
        _adMarker->SetActive(dynamic_cast<const Orbisk::RewardProduct*>(_product.get()) != nullptr);
    SetText(*_product->Creative);
    Detach(SetImageAsync(_product->Creative->Resource->Url, _disposables.Token()));
}

void NewsFeedItem::PrepareToReuse()
{
    _disposables.Clear();
    _isWatched = false;
    _picture.reset();
}

void NewsFeedItem::SetText(const Orbisk::ProductCreative& creative)
{
    auto set = [&](Label* label, const std::string& key) {
        if (label)
            label->Text = _localizer->TranslateOrKeep(key);
    };
    set(_titleText, creative.Title);
    set(_descriptionText, creative.Text);
    set(_actionButtonText, creative.ActionButton.empty() ? _defaultActionButtonText : creative.ActionButton);
}

Task<> NewsFeedItem::SetImageAsync(std::string url, std::stop_token token)
{
    // Set before the wait, so that a reused card doesn't show the picture of its former product.
    _rawImage->Sprite = _placeholderSprite;
    _spin->SetActive(true);
    auto picture = co_await _newsFeedStorageHandler->Load(std::move(url), token);
    // A stopped token means that the card may already show another product, whose picture and
    // spinner mustn't be touched.
    if (token.stop_requested())
        co_return;
    _spin->SetActive(false);
    // With no picture the placeholder stays, though the spinner has stopped.
    if (picture)
        _rawImage->Sprite = *picture;
    _picture = std::move(picture);
}

// ---- Whether it was seen

void NewsFeedItem::SetupAlert()
{
    bool isNew = !_commonProfile->ViewedNews.Contains(_product->Id);
    _viewedMarker->SetActive(isNew);
    _seenFor = 0;
    _isWatched = isNew;
    auto isActive = [](auto& button) { return button->GetNode().IsActive(); };
    // Leaves here if the product was viewed, or if time is to decide: the setting is off or no
    // button is active to be clicked. Otherwise the timer is switched off below and only a click
    // counts.
    if (!isNew || !_commonConfig->NewsFeedInteractAlert || std::ranges::none_of(_actionButtons, isActive))
        return;
    _isWatched = false;
    for (auto& button : _actionButtons)
        _disposables += button->Clicked().Subscribe([this] { MarkViewed(); });
}

void NewsFeedItem::Update()
{
    if (!_isWatched)
        return;
    // The time has to be unbroken: with a delay of 2, a card seen for 1.5 and then cut off for one
    // frame starts again from 0.
    _seenFor = IsFullyVisible() ? _seenFor + Time::UnscaledDelta() : 0;
    if (_seenFor >= _commonConfig->NewsFeedImpressionDelay)
        MarkViewed();
}

bool NewsFeedItem::IsFullyVisible() const
{
    if (!_viewportRect)
        return false;
    auto window = _viewportRect->WorldCorners(), card = _visibleRect->WorldCorners();
    // Corner 0 is taken as the lowest and corner 2 as the highest. Touching edges still count: in
    // a window from 0 to 800, a card from 600 to 800 is visible and one from 601 to 801 isn't.
    return card[0].x >= window[0].x && card[0].y >= window[0].y && card[2].x <= window[2].x && card[2].y <= window[2].y;
}

void NewsFeedItem::MarkViewed()
{
    _isWatched = false;
    _viewedMarker->SetActive(false);
    // Several clicks can lead here for one product, so it is added only once. Adding it also makes
    // NewsFeedAlert count again.
    if (!_commonProfile->ViewedNews.Contains(_product->Id))
        _commonProfile->ViewedNews.Add(_product->Id);
}

} // namespace Corvanne::Core
