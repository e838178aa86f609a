#pragma once

#include "Core/App/Modules/IModuleHistory.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"
#include "Engine/Render/Sprite.hpp"

namespace Corvanne::Core {

class CommonConfig;

// Makes a blurred picture of the present screen, without the layers that the configuration leaves out.
class ScreenBlur final : public Object, public IDisposable {
public:
    // Empty when nothing is drawn at all.
    Sprite CaptureScreenshotAndBlurIt();
    void Release(const Sprite& texture);
    void Dispose() override { _blurredTexture = {}; }

private:
    Need<IModuleHistory> _history{this};
    Need<CommonConfig> _commonConfig{this};
    Sprite _blurredTexture; // the last one
};

} // namespace Corvanne::Core
