#pragma once

#include "Engine/Scene/Node.hpp"
#include "Utilities/Random.hpp"

namespace Corvanne::Utilities {

// Shakes its node around its place for a moment, as an answer that says no.
class TransformShaker final : public Component {
public:
    void Shake(); // during a shake, it makes that last longer
    bool Shaking() const { return _shakeTime > 0; }

    void Update() override;
    static void Describe(MemberTable& table);

private:
    float _shakeAmount = 6; // largest displacement, in the node's units
    float _decreaseFactor = 1;
    float _shakeDuration = 0.25f;
    Vector3 _originalPos;
    float _shakeTime = 0;
    Random _random = Random::Fresh();
};

} // namespace Corvanne::Utilities
