#pragma once

#include "Engine/Render/Image.hpp"
#include "Engine/Widgets/AspectFitter.hpp"

namespace Corvanne::Pimbrel {

using namespace Engine;

// Fills the whole screen with a picture, which is cropped and never distorted.
class FullscreenCropImage final : public Component {
public:
    void Construct(Named<Node*, "SystemPopupsRootId"> systemPopupsRoot);
    void SetSprite(const Sprite& sprite);
    static void Describe(MemberTable& table);

private:
    Handle<Node> _parent; // takes the size of the screen
    Handle<Image> _image;
};

} // namespace Corvanne::Pimbrel
