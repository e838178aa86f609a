#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Motion/Curve.hpp"
#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne {
class Image;
class ParticleSystem;
} // namespace Corvanne

namespace Corvanne::Pimbrel {

// Makes a button glow, once or until it is told to stop, with sparkles around it.
class ButtonGlowAnimation final : public Component {
public:
    bool IsAnimating() const { return _isAnimating; } // a looped glow runs
    void Initialize() { HideImage(); }
    void HideImage();
    Task<> PlayGlow();
    void PlayLoopedGlow();
    void StopLoopedGlow();
    void StopParticles();

    static void Describe(MemberTable& table);

private:
    Task<> Loop(std::stop_token token);
    // Moves the picture's alpha along the curve. Cancelled, it jumps to the end and ends normally.
    Task<> Highlight(Curve curve, float duration, float delay, std::stop_token token);
    Task<> PlayParticles(float delay, bool loop);

    std::vector<Handle<ParticleSystem>> _particles;
    Handle<Image> _image;
    Curve _highlightCurve, _bounceCurve, _appearCurve; // of one glow, a pulse of the loop, the loop's first half pulse
    float _highlightDuration = 1, _bounceDuration = 1, _highlightDelay = 0;
    Disposables _looping;
    bool _isAnimating = false;
};

} // namespace Corvanne::Pimbrel
