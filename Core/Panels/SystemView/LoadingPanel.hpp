#pragma once

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Modules/ModuleToken.hpp"
#include "Core/Panels/Panel.hpp"
#include "Core/Panels/SystemView/ScreenBlur.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Core {

// What the player sees between two modules: the blurred last screen when the next one comes quickly, else a hint or the
// plain picture.
class LoadingPanel final : public Panel {
public:
    enum class ScreenType { Image, Hint, Blur };

    float AverageLoadingTime = 0; // seconds that the coming load should take
    // A hint stays long enough to be read.
    Task<> WaitMinimumDelay();

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;

private:
    ScreenType DetermineScreenType();
    std::optional<HintInfo> AnyHint(const std::function<bool(const HintInfo&)>& fits) const;
    void SetupHint();
    Task<> SetupBlur();

    Handle<Node> _hintRoot;
    Handle<Node> _default;
    Handle<Image> _blurImage;  // without it the screen is never blurred
    Handle<Image> _stillImage; // the screen as it was, under the blurred one
    Need<Container> _container{this};
    Need<CommonConfig> _config{this};
    Need<ScreenBlur> _screenBlur{this};
    Need<ModuleToken*, "ModuleTokenId"> _token{this}; // of the ending module
    std::optional<HintInfo> _hint;                    // a copy: the list may be edited while the panel is shown
    Handle<Node> _hintObject;
    double _initializeTime = 0;
};

} // namespace Corvanne::Core
