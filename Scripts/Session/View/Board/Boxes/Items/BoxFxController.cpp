/*
 * Throws bursts of small pictures from the area of a box. Setup has to give the direction and the
 * number of cells before Play, which spreads the bursts over time according to that number. Each
 * Burst builds its own nodes, and their tweens move, fade and finally destroy them.
 */
#include "Scripts/Session/View/Board/Boxes/Items/BoxFxController.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/SpriteRenderer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoxFxController);

namespace {

constexpr float SecondsBetweenBursts = 0.05f, StarSeconds = 0.75f, StarWay = 1.1f;
constexpr int StarOrder = 20; // above everything that may lie on the box

} // namespace

void BoxAnimationData::Describe(MemberTable& table)
{
    table.Member("Pictures", &BoxAnimationData::Pictures);
    table.Member("Size", &BoxAnimationData::Size);
    table.Member("PicturesPerBurst", &BoxAnimationData::PicturesPerBurst);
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
    _direction = direction;
    _cellsCount = cellsCount;
}

void BoxFxController::Play()
{
    // With the default counts a box of 3 cells gets 1 + 1 * 3 = 4 bursts, at 0, 0.05, 0.1 and 0.15
    // seconds. The callbacks hold references into _animations, so the list must not change while
    // bursts are pending.
    for (auto& data : _animations)
        for (int i = 0; i < data.DefaultStarsCount + data.StarsPerCell * _cellsCount; ++i)
            Tweens::After(static_cast<float>(i) * SecondsBetweenBursts, [this, &data] { Burst(data); }).Target(*this);
}

void BoxFxController::Burst(const BoxAnimationData& data)
{
    float along = data.HeightScale * static_cast<float>(_cellsCount);
    Vector2 area =
        _direction == BoxDirection::Vertical ? Vector2{along, data.WidthScale} : Vector2{data.WidthScale, along};
    // Next(1001) gives 0 to 1000, so the result can reach both ends of the range.
    auto random = [this](float from, float to) {
        return Lerp(from, to, static_cast<float>(_random.Next(1001)) / 1000);
    };
    // An empty list ends the loop at once, before a picture is drawn from it.
    for (int i = 0; i < data.PicturesPerBurst && !data.Pictures.empty(); ++i) {
        Vector2 place{random(-0.5f, 0.5f) * area.x, random(-0.5f, 0.5f) * area.y};
        auto& star = GetNode().AddChild("Star");
        star.SetLocalPosition(place);
        star.SetLocalScale({0, 0});
        star.SetLocalRotation(random(-40, 40));
        auto& picture = star.Add<SpriteRenderer>();
        picture.Sprite = data.Pictures[static_cast<std::size_t>(_random.Next(static_cast<int>(data.Pictures.size())))];
        picture.Size = Vector2{1, 1} * (data.Size * random(0.6f, 1.2f));
        picture.SortingOrder = StarOrder;

        // The place itself, slightly shaken, gives the direction, so stars tend to fly outwards
        // from the middle. Normalizing it leaves the distance to the last factor alone: 0.4 to
        // 1.1.
        auto away = (place + Vector2{random(-0.3f, 0.3f), random(-0.3f, 0.3f)}).Normalized() * random(0.4f, StarWay);
        Tweens::ScaleTo(star, 1, StarSeconds * 0.3f).Ease(Ease::BackOut).Target(star);
        Tweens::RotateBy(star, random(-120, 120), StarSeconds).Target(star);
        // Starts at 0.45 seconds and takes 0.3, so the star has faded just when its flight ends at
        // 0.75.
        Tweens::Fade(picture, 0, StarSeconds * 0.4f).Delay(StarSeconds * 0.6f);
        // Runs for the full StarSeconds, which is why this tween is the one to destroy the node.
        Tweens::MoveLocalTo(star, place + away, StarSeconds).Target(star).OnComplete([&star] { star.Destroy(); });
    }
}

} // namespace Corvanne::Pimbrel
