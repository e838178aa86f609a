#pragma once

#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Widgets/AspectFitter.hpp"

namespace Corvanne::Core {

// Shows a campaign that is a picture. Over it lie buttons, one for each product in their order.
class TextureCreativePanel : public CreativePanel {
public:
    Task<std::string> PrepareCreative(Orbisk::CampaignWithCreativePtr campaign, float timeoutSeconds,
                                      std::stop_token token) override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;
    virtual void OnBuyProduct(Orbisk::ProductPtr product);

private:
    void ShowBackground(const Orbisk::CreativeBackground& background);

    Handle<Image> _image;
    Handle<AspectFitter> _ratio;
    std::vector<Handle<Button>> _itemsButtons;
    std::vector<Handle<Graphic>> _coloredParts, _opacityParts; // take the colour behind the picture
    std::shared_ptr<const Sprite> _picture;                    // kept loaded while it is seen
};

} // namespace Corvanne::Core
