#pragma once

#include "Core/App/Modules/IModuleHistory.hpp"
#include "Engine/Object.hpp"
#include "Engine/Render/Sprite.hpp"

namespace Corvanne::Core {

class CommonConfig;

// Makes a blurred picture of the present screen, without the layers that the configuration leaves out.
class ScreenBlur final : public Engine::Object, public Engine::IDisposable {
public:
    void Construct(IModuleHistory& history, CommonConfig& commonConfig);

    // Empty when nothing is drawn at all.
    Engine::Sprite CaptureScreenshotAndBlurIt();
    void Release(const Engine::Sprite& texture);
    void Dispose() override { _blurredTexture = {}; }

private:
    IModuleHistory* _history = nullptr;
    CommonConfig* _commonConfig = nullptr;
    Engine::Sprite _blurredTexture; // the last one
};

} // namespace Corvanne::Core
