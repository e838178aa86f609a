#pragma once

#include "Core/Panels/Panel.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Core {

// The strip behind the advertisement banner, with a cross for those who would rather have none.
class BannerBackground : public Panel {
public:
    // In pixels, above what rounded corners cover.
    void SetHeight(float height);
    void SetColor(Color background, Color close);
    void SetVisibleCloseBannerButton(bool isVisible);
    // The panel itself stays.
    const Subject<>& OnCloseButtonClicked() const { return _closeButtonClicked; }

    void Enabled() override;
    static void Describe(MemberTable& table);

protected:
    void HideByCloseButton() override { _closeButtonClicked.Publish(); }

private:
    void UpdateHeight();
    void UpdateColors();

    Handle<Image> _background, _close, _backgroundClose;
    float _backgroundCloseTabletScale = 0.8f;
    float _height = 0;
    Color _colorBackground, _colorClose{0, 0, 0, 1};
    Subject<> _closeButtonClicked;
};

} // namespace Corvanne::Core
