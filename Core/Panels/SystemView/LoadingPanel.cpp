/*
 * Chooses one of three screens for the wait between modules and prepares it. Initialize() lets
 * DetermineScreenType() decide, then switches the nodes and sets up the hint or the blur.
 * AverageLoadingTime has to be set before that, as the choice depends on it. WaitMinimumDelay() is
 * for the caller to await before hiding, and DeInitialize() gives back the hint and the pictures.
 */
#include "Core/Panels/SystemView/LoadingPanel.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Time.hpp"
#include "Utilities/ListExtensions.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(LoadingPanel);

namespace {

// A panel that starts hiding within 0.3 seconds is never blurred; otherwise the blur is fully
// visible after 0.5 seconds.
constexpr float BlurDelay = 0.3f, BlurSeconds = 0.2f;

}

void LoadingPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("HintRoot", &LoadingPanel::_hintRoot).Required();
    table.Member("Default", &LoadingPanel::_default).Required();
    table.Member("BlurImage", &LoadingPanel::_blurImage);
    table.Member("StillImage", &LoadingPanel::_stillImage);
}

void LoadingPanel::Initialize()
{
    auto type = DetermineScreenType();
    _default->SetActive(type == ScreenType::Image);
    if (_blurImage)
        _blurImage->GetNode().SetActive(false);
    if (_stillImage)
        _stillImage->GetNode().SetActive(false);
    if (type == ScreenType::Blur)
        AddInitializer([this] { return SetupBlur(); });
    if (type == ScreenType::Hint)
        SetupHint();
    Panel::Initialize();
}

// The order decides: no token or a forced loading screen gives the plain picture, then comes the
// hint the token wishes for, then the blur for quick loads, then a hint that is free for use. A
// wished tag that no hint carries falls through to the later choices. With 2 seconds acceptable,
// an average of 1.5 gives the blur and 2 does not.
LoadingPanel::ScreenType LoadingPanel::DetermineScreenType()
{
    if (!_token || _token->ForceShowLoading())
        return ScreenType::Image;
    if (auto& wished = _token->NextHint()) {
        _hint = AnyHint([&](auto& hint) { return hint.Tag == *wished; });
        if (_hint)
            return ScreenType::Hint;
    }
    if (_blurImage && AverageLoadingTime < _config->AcceptableLoadingTime)
        return ScreenType::Blur;
    _hint = AnyHint([&](auto& hint) { return hint.Tag.empty() || _config->AvailableHintTags.contains(hint.Tag); });
    return _hint ? ScreenType::Hint : ScreenType::Image;
}

std::optional<HintInfo> LoadingPanel::AnyHint(const std::function<bool(const HintInfo&)>& fits) const
{
    std::vector<const HintInfo*> fitting;
    for (auto& hint : _config->Hints)
        if (fits(hint))
            fitting.push_back(&hint);
    auto random = Utilities::Random::Fresh();
    // With no fitting hint there is nothing to pick and the result is empty.
    auto hint = Utilities::GetRandom(fitting, random);
    return hint ? std::optional(**hint) : std::nullopt;
}

void LoadingPanel::SetupHint()
{
    _hintObject = Templates::Spawn(_hint->Ref.RuntimeKey(), _hintRoot, _container);
    _initializeTime = Time::SinceStart();
}

Task<> LoadingPanel::SetupBlur()
{
    for (auto& animator : _animators)
        animator.ShowConfig.UseInstance = true; // it fades into the next scene, which may come a moment later
    // Keeps this panel out of the pictures taken below, until the function ends.
    auto leftOut = ScreenBlur::LeaveOut(GetNode());
    if (_stillImage && Renderer::IsRunning()) {
        _stillImage->Sprite = Renderer::Snapshot();
        _stillImage->GetNode().SetActive(true);
        _blurImage->Color.a = 0;
        // Most modules come so quickly that a blurred screen would only flash. Then it is never made.
        auto fade = Tweens::Fade(*_blurImage, 1, BlurSeconds).Delay(BlurDelay);
        // The screenshot is taken here, while the panel is still left out; only the blurring waits
        // for the fade to start.
        fade.OnStart([this, screenshot = _screenBlur->CaptureScreenshot()] {
            _blurImage->Sprite = _screenBlur->Blur(screenshot);
        });
        _disposers += State().SubscribeChanges([fade](PanelState state) {
            if (IsHiddenOrHiding(state))
                fade.Kill();
        });
    } else {
        _blurImage->Sprite = _screenBlur->CaptureScreenshotAndBlurIt();
    }
    _blurImage->GetNode().SetActive(true);
    co_return;
}

Task<> LoadingPanel::WaitMinimumDelay()
{
    // With a minimum of 3 seconds and 1 already gone, 2 more are waited. Other screens return at
    // once.
    if (_hintObject)
        co_await Delay(_config->MinimumHintTime - (Time::SinceStart() - _initializeTime), DestroyToken());
}

void LoadingPanel::DeInitialize()
{
    if (_hintObject)
        _hintObject->Destroy();
    // The image lets go of the sprite before it is released. If the fade never started there is no
    // sprite to give back.
    if (_blurImage && _blurImage->Sprite)
        _screenBlur->Release(std::exchange(_blurImage->Sprite, {}));
    if (_stillImage)
        _stillImage->Sprite = {};
    Panel::DeInitialize();
}

} // namespace Corvanne::Core
