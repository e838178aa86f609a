#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Widgets/AspectFitter.hpp"
#include "SceneUtilities/AssetReference.hpp"

namespace Corvanne::Pimbrel {

// Fills the whole screen with a picture, which is cropped and never distorted.
class FullscreenCropImage final : public Component {
public:
    void Construct() override;
    void SetSprite(const Sprite& sprite);
    void SetSpriteReference(const Utilities::AssetReference& reference) { SetSprite(reference.RuntimeKey()); }
    static void Describe(MemberTable& table);

private:
    Handle<Node> _parent; // takes the size of the screen
    Handle<Image> _image;
    Need<Node*, "SystemPopupsRootId"> _systemPopupsRoot{this};
};

} // namespace Corvanne::Pimbrel
