#pragma once

#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/Types/ContentHandle.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Widgets/AspectFitter.hpp"

namespace Corvanne::Orbisk {

// The picture of an offer's badge, whatever it is made of.
class LtoView : public Component {
public:
    // Takes the content in, and shows nothing yet.
    virtual void PrepareAsset() = 0;
    virtual void Show() = 0;
    virtual void ReleaseContent() = 0;
};

// A badge of loaded content.
template <class T>
class LtoContentView : public LtoView {
public:
    ContentHandle<T> Content;
    void ReleaseContent() override { Content = {}; }
};

class LtoTextureView final : public LtoContentView<Sprite> {
public:
    void PrepareAsset() override;
    void Show() override;
    void ReleaseContent() override;
    static void Describe(MemberTable& table);

private:
    Handle<Image> _image;
    Handle<AspectFitter> _ratio;
};

class LtoBundleView final : public LtoContentView<AssetBundle> {
public:
    void PrepareAsset() override;
    void Show() override;
    void ReleaseContent() override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _parent; // of what the bundle brings
    Handle<Node> _instance;
};

} // namespace Corvanne::Orbisk
