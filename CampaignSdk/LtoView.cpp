/*
 * Shows an offer's badge, either as one picture or as the main object of a loaded bundle.
 * PrepareAsset puts Content in place but hidden, Show reveals it, and ReleaseContent takes it down
 * before letting Content go. Content must be set before PrepareAsset, and PrepareAsset must run
 * before Show.
 */
#include "CampaignSdk/LtoView.hpp"

namespace Corvanne::Orbisk {

SCENE_COMPONENT(LtoTextureView);
SCENE_COMPONENT(LtoBundleView);

void LtoTextureView::Describe(MemberTable& table)
{
    table.Member("Image", &LtoTextureView::_image).Required();
    table.Member("Ratio", &LtoTextureView::_ratio).Required();
}

void LtoTextureView::PrepareAsset()
{
    _image->Sprite = *Content.Value;
    _image->SetEnabled(false);
}

void LtoTextureView::Show()
{
    auto size = _image->Sprite.NaturalSize();
    _image->SetEnabled(true);
    // Width over height: 300 by 150 gives 2.
    _ratio->Ratio = size.x / size.y;
}

void LtoTextureView::ReleaseContent()
{
    if (_image) {
        _image->Sprite = {};
        _image->SetEnabled(false);
    }
    LtoContentView::ReleaseContent();
}

namespace {

// What stands around the badge knows the game's texts and services.
std::shared_ptr<Container> ContainerAround(const Node& place)
{
    // Starts at the place itself and climbs, so the nearest container wins.
    for (auto node = &place; node; node = node->Parent())
        for (auto& component : node->Components())
            if (auto container = Container::Of(*component))
                return container;
    return nullptr;
}

} // namespace

void LtoBundleView::Describe(MemberTable& table) { table.Member("Parent", &LtoBundleView::_parent).Required(); }

void LtoBundleView::PrepareAsset()
{
    auto instance = Content.Value->MakeMainObject();
    // Services are handed over before the instance joins the tree; without a container it joins
    // without them.
    if (auto container = ContainerAround(*_parent))
        instance->InjectAll(*container);
    instance->SetActive(false);
    instance->Rect() = RectTransform::Stretch();
    instance->SetLocalScale({1, 1});
    _instance = _parent->AddChild(std::move(instance));
}

void LtoBundleView::Show() { _instance->SetActive(true); }

void LtoBundleView::ReleaseContent()
{
    // The instance goes before the bundle it was made from.
    if (_instance)
        _instance->Destroy();
    LtoContentView::ReleaseContent();
}

} // namespace Corvanne::Orbisk
