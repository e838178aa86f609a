#pragma once

#include "Core/Panels/Panel.hpp"
#include "Core/Panels/SystemView/ScreenBlur.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Pimbrel {

// A loading view that is always the blurred last screen. A template may have it in place of Core::LoadingPanel, which
// blurs the screen only when the next module comes quickly.
class LoadingPanelBlur final : public Core::Panel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

private:
    Task<> SetupBlur();

    Handle<Image> _blurImage;
    Need<Core::ScreenBlur> _screenBlur{this};
};

} // namespace Corvanne::Pimbrel
