#pragma once

#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "SceneUtilities/AssetReference.hpp"

namespace Corvanne::Utilities {

// Gets assets by references that come from data and may lead nowhere.
class AssetReferenceExtensions {
public:
    static bool IsValidReference(const AssetReference& reference)
    {
        return !reference.IsEmpty() && Assets::Exists(reference.RuntimeKey());
    }
    // Invalid for an asset that can't be loaded; its error says why.
    template <class T>
    static AssetHandle<T> LoadAssetReference(const AssetReference& reference)
    {
        return AssetHandle<T>::Load(reference.RuntimeKey());
    }
    // One handle for each asset that could be loaded; references to the same asset count once.
    template <class T>
    static std::vector<AssetHandle<T>> LoadAllAssetReferences(const std::vector<AssetReference>& references)
    {
        std::vector<AssetHandle<T>> loaded;
        for (auto& reference : references)
            if (auto asset = LoadAssetReference<T>(reference);
                asset && std::ranges::find(loaded, asset) == loaded.end())
                loaded.push_back(std::move(asset));
        return loaded;
    }
    // What can't be loaded leaves the target as it was, and a line in the log.
    static void SetSpriteReference(Image& image, const AssetReference& reference);
    static void SetSpriteReference(SpriteRenderer& renderer, const AssetReference& reference);
    static void SetTextReference(Label& label, const AssetReference& reference);
};

} // namespace Corvanne::Utilities
