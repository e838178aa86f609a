/*
 * Puts referenced sprites and texts into images, renderers and labels. The target changes only
 * once the asset has proved usable; otherwise a line is logged.
 */
#include "SceneUtilities/AssetReferenceExtensions.hpp"

namespace Corvanne::Utilities {

namespace {

void SetSprite(Sprite& target, const AssetReference& reference)
{
    Sprite sprite(reference.RuntimeKey());
    // The file's existence isn't enough: a sprite without a natural size is turned down too.
    if (AssetReferenceExtensions::IsValidReference(reference) && sprite.NaturalSize() != Vector2())
        target = sprite;
    else
        Log::Info(sprite.Path + " is not valid Sprite");
}

} // namespace

void AssetReferenceExtensions::SetSpriteReference(Image& image, const AssetReference& reference)
{
    SetSprite(image.Sprite, reference);
}

void AssetReferenceExtensions::SetSpriteReference(SpriteRenderer& renderer, const AssetReference& reference)
{
    SetSprite(renderer.Sprite, reference);
}

void AssetReferenceExtensions::SetTextReference(Label& label, const AssetReference& reference)
{
    if (auto text = LoadAssetReference<std::string>(reference))
        label.Text = *text;
    else
        Log::Info("AssetReference is not valid TextAsset");
}

} // namespace Corvanne::Utilities
