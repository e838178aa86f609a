/*
 * Loads a campaign's picture, fits the panel to its proportions and binds the buttons to the
 * products by index. PrepareCreative answers with an error text, and an empty one means success.
 * Clicks go through OnBuyProduct, which subclasses can replace, to the base panel's choice.
 */
#include "Core/Money/Campaigns/TextureCreativePanel.hpp"

#include "CampaignSdk/Storage.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

SCENE_COMPONENT(TextureCreativePanel);

void TextureCreativePanel::Describe(MemberTable& table)
{
    using P = TextureCreativePanel;
    CreativePanel::Describe(table);
    table.Member("Image", &P::_image).Required();
    table.Member("Ratio", &P::_ratio).Required();
    table.Member("ItemsButtons", &P::_itemsButtons);
    table.Member("ColoredParts", &P::_coloredParts);
    table.Member("OpacityParts", &P::_opacityParts);
}

Task<std::string> TextureCreativePanel::PrepareCreative(Orbisk::CampaignWithCreativePtr campaign, float timeout,
                                                        std::stop_token token)
{
    auto creative = std::dynamic_pointer_cast<const Orbisk::ImageCreative>(campaign->Creative);
    // The portrait picture is preferred and the landscape one is used when it is missing,
    // whichever way the screen is turned.
    auto address = !creative ? "" : creative->Portrait.empty() ? creative->Landscape : creative->Portrait;
    if (address.empty())
        co_return fmt::format("Creative url for {} ({}) is empty. isPortrait={}", campaign->Name,
                              Utilities::EnumName(campaign->Type), OrbiskManager::IsPortrait());
    auto content = co_await OrbiskManager::Storage::LoadImage(address, timeout, std::move(token));
    if (content.Code != Orbisk::StorageResultCode::Success)
        co_return "Failed to load creative: " + Utilities::EnumName(content.Code);
    _picture = content.Value;
    _image->Sprite = *_picture;
    auto size = _picture->NaturalSize();
    // Width by height: a picture of 1080 by 1920 gives 0.5625.
    _ratio->Ratio = size.x / size.y;
    co_return "";
}

void TextureCreativePanel::Initialize()
{
    CreativePanel::Initialize();
    if (auto creative = dynamic_cast<const Orbisk::ImageCreative*>(Creative().get()); creative && creative->Background)
        ShowBackground(*creative->Background);
    // With three buttons and two products the third button is hidden and gets the answer for null.
    // Products beyond the last button have none.
    for (std::size_t i = 0; i < _itemsButtons.size(); ++i) {
        auto& button = *_itemsButtons[i];
        button.GetNode().SetActive(i < Products().size());
        button.SetAnswer(ProductDefExtensions::AnswerFor(i < Products().size() ? Products()[i] : nullptr));
        // The products are read again at the click, so the index is checked once more.
        _disposers += button.Clicked().Subscribe([this, i] {
            if (i < Products().size())
                OnBuyProduct(Products()[i]);
        });
    }
}

void TextureCreativePanel::ShowBackground(const Orbisk::CreativeBackground& background)
{
    for (auto& part : _coloredParts)
        part->Color = background.Color;
    // Opacity is a percentage: 60 becomes an alpha of 0.6. This loop runs last, so a part in both
    // lists ends up with the alpha.
    for (auto& part : _opacityParts)
        part->Color = background.Color.WithAlpha(static_cast<float>(background.Opacity) / 100);
}

void TextureCreativePanel::OnBuyProduct(Orbisk::ProductPtr product) { Detach(ChooseAfterClick(std::move(product))); }

void TextureCreativePanel::DeInitialize()
{
    _picture.reset();
    CreativePanel::DeInitialize();
}

} // namespace Corvanne::Core
