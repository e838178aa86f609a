#pragma once

#include "Engine/Render/Graphic.hpp"
#include "Engine/Render/Sprite.hpp"

namespace Corvanne {

enum class ImageType { Simple, Sliced, Filled };
// From which side the picture fills, or which way round from the top.
enum class FillMethod { Left, Right, Bottom, Top, Clockwise, CounterClockwise };
constexpr auto EnumTable(ImageType) { return Utilities::OwnNames<ImageType>(); }
constexpr auto EnumTable(FillMethod) { return Utilities::OwnNames<FillMethod>(); }

// A picture on a canvas. It fills the node's rectangle; a picture with borders keeps their size. Without a sprite it is
// a plain rectangle in its colour.
class Image final : public Graphic {
public:
    Sprite Sprite;
    ImageType Type = ImageType::Simple;
    FillMethod FillMethod = FillMethod::Left;
    float FillAmount = 1;        // how much of a filled picture is seen
    bool PreserveAspect = false; // the largest undistorted picture within the rectangle
    float BorderScale = 1;       // of its borders

    // Gives the node's rectangle the picture's own size.
    void SetNativeSize();

    void Draw(DrawList& list, const DrawState& state) override;
    static void Describe(MemberTable& table);

private:
    Rect Place() const;
    void DrawFilled(DrawList& list, const DrawState& state, const Rect& place) const;
};

} // namespace Corvanne
