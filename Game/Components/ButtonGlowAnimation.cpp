/*
 * Drives a picture's alpha along curves and plays particle systems beside it. PlayGlow does one
 * run; PlayLoopedGlow starts a detached loop that pulses until its token is cancelled. Cancelling
 * doesn't break the loop off: the running tween completes, then the loop sees the token, clears
 * its flag and hides the picture.
 */
#include "Game/Components/ButtonGlowAnimation.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/ParticleSystem.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ButtonGlowAnimation);

void ButtonGlowAnimation::Describe(MemberTable& table)
{
    table.Member("Particles", &ButtonGlowAnimation::_particles);
    table.Member("Image", &ButtonGlowAnimation::_image).Required();
    table.Member("HighlightCurve", &ButtonGlowAnimation::_highlightCurve);
    table.Member("BounceCurve", &ButtonGlowAnimation::_bounceCurve);
    table.Member("AppearCurve", &ButtonGlowAnimation::_appearCurve);
    table.Member("HighlightDuration", &ButtonGlowAnimation::_highlightDuration);
    table.Member("BounceDuration", &ButtonGlowAnimation::_bounceDuration);
    table.Member("HighlightDelay", &ButtonGlowAnimation::_highlightDelay);
    table.Method("PlayLoopedGlow", &ButtonGlowAnimation::PlayLoopedGlow);
    table.Method("StopLoopedGlow", &ButtonGlowAnimation::StopLoopedGlow);
}

void ButtonGlowAnimation::HideImage() { _image->Color.a = 0; }

Task<> ButtonGlowAnimation::PlayGlow()
{
    // Has the same delay as the highlight, so that both begin together. The returned task covers
    // only the highlight.
    Detach(PlayParticles(_highlightDelay, false));
    // The empty token can't be cancelled, so StopLoopedGlow doesn't cut this glow short.
    return Highlight(_highlightCurve, _highlightDuration, _highlightDelay, {});
}

void ButtonGlowAnimation::PlayLoopedGlow()
{
    // Ends an earlier loop before the new one takes its token.
    StopLoopedGlow();
    Detach(PlayParticles(0, true));
    Detach(Loop(_looping.Token()));
}

void ButtonGlowAnimation::StopLoopedGlow()
{
    StopParticles();
    _looping.Clear();
}

void ButtonGlowAnimation::StopParticles()
{
    for (auto& particles : _particles)
        if (particles)
            particles->Stop(true);
}

Task<> ButtonGlowAnimation::Loop(std::stop_token token)
{
    _isAnimating = true;
    // Fades in over half a pulse, 0.5 s for a bounce of 1 s, so that the first full pulse can
    // carry on from there.
    co_await Highlight(_appearCurve, _bounceDuration * 0.5f, 0, token);
    // Checked between pulses, as a cancelled Highlight ends without throwing.
    while (!token.stop_requested() && IsAlive())
        co_await Highlight(_bounceCurve, _bounceDuration, 0, token);
    _isAnimating = false;
    // The component may have been destroyed during the wait.
    if (IsAlive())
        HideImage();
}

Task<> ButtonGlowAnimation::Highlight(Curve curve, float duration, float delay, std::stop_token token)
{
    auto& image = *_image;
    // Clamped because a curve may overshoot: 1.2 counts as 1. The setter holds a plain reference
    // to the picture, so the picture is made the tween's owner.
    co_await Tweens::Value(
        0, 1, duration, [&image, curve](float value) { image.Color.a = std::clamp(curve.Evaluate(value), 0.f, 1.f); })
        .Delay(delay)
        .Owner(image)
        .Wait(token, OnCancel::Complete);
}

Task<> ButtonGlowAnimation::PlayParticles(float delay, bool loop)
{
    // Gives up if the component is destroyed during the delay.
    if (!co_await TryDelay(delay, DestroyToken()))
        co_return;
    for (auto& particles : _particles)
        if (particles) {
            // Written before each Play, because single and looped glows share these systems.
            particles->Loop = loop;
            particles->Play();
        }
}

} // namespace Corvanne::Pimbrel
