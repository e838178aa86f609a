#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne {
class SpriteRenderer;
}

namespace Corvanne::Pimbrel {

// Darkens the board, so that only what is lifted above it catches the eye. It takes no touches.
class BackgroundMaskController final : public Component {
public:
    static constexpr float ApplyMaskTime = 0.35f; // seconds

    void Show() { FadeTo(_maxAlpha); }
    void Hide() { FadeTo(0); }

    static void Describe(MemberTable& table);

private:
    void FadeTo(float alpha); // ends an earlier fade

    Handle<SpriteRenderer> _mask;
    float _maxAlpha = 1;
};

} // namespace Corvanne::Pimbrel
