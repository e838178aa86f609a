#pragma once

#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Utilities/Scene/AssetReference.hpp"

namespace Corvanne::Utilities {

// Gets assets by references that come from data and may lead nowhere.
class AssetReferenceExtensions {
public:
    static bool IsValidReference(const AssetReference& reference)
    {
        return !reference.IsEmpty() && Engine::Assets::Exists(reference.Guid);
    }
    // Invalid for an asset that can't be loaded; its error says why.
    template<class T>
    static Engine::AssetHandle<T> LoadAssetReference(const AssetReference& reference)
    {
        return Engine::AssetHandle<T>::Load(reference.Guid);
    }
    // What can't be loaded leaves the target as it was, and a line in the log.
    static void SetSpriteReference(Engine::Image& image, const AssetReference& reference);
    static void SetSpriteReference(Engine::SpriteRenderer& renderer, const AssetReference& reference);
    static void SetTextReference(Engine::Label& label, const AssetReference& reference);
};

} // namespace Corvanne::Utilities
