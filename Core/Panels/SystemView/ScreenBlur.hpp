#pragma once

#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

class CommonConfig;

// Makes a blurred picture of the present screen, without the layers that the configuration leaves out.
class ScreenBlur final : public Object, public IDisposable {
public:
    // Empty when nothing is drawn at all.
    Sprite CaptureScreenshotAndBlurIt();
    // The same in two steps: keeping the screen is quick, blurring it takes longer than a frame.
    Sprite CaptureScreenshot();
    Sprite Blur(const Sprite& screenshot);
    // A panel that already covers the screen stays out of its picture until the handle is released.
    [[nodiscard]] static Subscription LeaveOut(Node& cover);
    void Release(const Sprite& texture);
    void Dispose() override { _blurredTexture = {}; }

private:
    Need<IModuleHistory> _history{this};
    Need<CommonConfig> _commonConfig{this};
    Sprite _blurredTexture; // the last one
};

} // namespace Corvanne::Core
