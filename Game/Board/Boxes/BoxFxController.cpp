/*
 * Scales each configured particle effect to the direction and cell count of its box in Setup,
 * which changes settings only, and starts them all together in Play.
 */
#include "Game/Board/Boxes/BoxFxController.hpp"

#include "Engine/Render/ParticleSystem.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoxFxController);

void BoxAnimationData::Describe(MemberTable& table)
{
    table.Member("ParticleSystem", &BoxAnimationData::ParticleSystem).Required();
    table.Member("DefaultStarsCount", &BoxAnimationData::DefaultStarsCount);
    table.Member("StarsPerCell", &BoxAnimationData::StarsPerCell);
    table.Member("WidthScale", &BoxAnimationData::WidthScale);
    table.Member("HeightScale", &BoxAnimationData::HeightScale);
}

void BoxFxController::Describe(MemberTable& table)
{
    table.Member("Animations", &BoxFxController::_animations);
    table.Method("Play", &BoxFxController::Play);
}

void BoxFxController::Setup(BoxDirection direction, int cellsCount)
{
    for (auto& animation : _animations) {
        auto& particles = *animation.ParticleSystem;
        // Both values are set outright, so a repeated Setup does not add up, and the system needs
        // at least one burst to write to. With the default figures a box of three cells gets 1 + 3
        // * 1 = 4 cycles and a shape of 1.75 by 3, swapped if it is not Vertical.
        particles.Bursts.at(0).Cycles = animation.DefaultStarsCount + cellsCount * animation.StarsPerCell;
        float along = animation.HeightScale * static_cast<float>(cellsCount), across = animation.WidthScale;
        particles.ShapeScale = direction == BoxDirection::Vertical ? Vector2{across, along} : Vector2{along, across};
    }
}

void BoxFxController::Play()
{
    for (auto& animation : _animations)
        animation.ParticleSystem->Play();
}

} // namespace Corvanne::Pimbrel
