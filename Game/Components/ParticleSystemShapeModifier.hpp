#pragma once

#include "Engine/Render/ParticleSystem.hpp"

namespace Corvanne::Pimbrel {

// Makes particles come from as large an area as a rectangle of the screen has become.
class ParticleSystemShapeModifier final : public Component {
public:
    void ResizeParticleSystemShape();

    void Created() override { ResizeParticleSystemShape(); }
    static void Describe(MemberTable& table);

private:
    Handle<ParticleSystem> _particleSystem;
    Handle<Node> _rectTransform;
    Vector2 _refParticleShapeScale{1, 1}; // what fits a rectangle of the reference size
    Vector2 _refRectTransformSize{100, 100};
};

} // namespace Corvanne::Pimbrel
