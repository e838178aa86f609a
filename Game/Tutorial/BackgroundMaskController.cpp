/*
 * Fades the sprite that darkens the board to a given alpha.
 */
#include "Game/Tutorial/BackgroundMaskController.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/SpriteRenderer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BackgroundMaskController);

void BackgroundMaskController::Describe(MemberTable& table)
{
    table.Member("Mask", &BackgroundMaskController::_mask).Required();
    table.Member("MaxAlpha", &BackgroundMaskController::_maxAlpha);
}

void BackgroundMaskController::FadeTo(float alpha)
{
    if (!_mask)
        return;
    // A running fade must end first, or two tweens would drive the same alpha when Hide quickly
    // follows Show.
    Tweens::Kill(*_mask);
    Tweens::Fade(*_mask, alpha, ApplyMaskTime);
}

} // namespace Corvanne::Pimbrel
