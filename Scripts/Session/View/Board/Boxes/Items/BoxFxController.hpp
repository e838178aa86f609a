#pragma once

#include "Engine/Render/Sprite.hpp"
#include "Engine/Scene/Node.hpp"
#include "Scripts/Session/View/Board/Boxes/BoxTypes.hpp"
#include "Utilities/Random.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

using namespace Engine;

// A shower of small pictures that grows with the box: a longer one gives off more of them, over a longer piece.
struct BoxAnimationData {
    std::vector<Sprite> Pictures;
    float Size = 0.6f; // of a picture, in units of the world
    int PicturesPerBurst = 3;
    int DefaultStarsCount = 1; // bursts of any box
    int StarsPerCell = 1;      // further ones for each cell
    float WidthScale = 1.75f;  // of the piece they come from, across the box
    float HeightScale = 1;     // along it, for each cell

    static void Describe(MemberTable& table);
};

// Throws stars when a box is complete.
class BoxFxController final : public Component {
public:
    void Setup(BoxDirection direction, int cellsCount);
    // Called by the clip.
    void Play();

    static void Describe(MemberTable& table);

private:
    void Burst(const BoxAnimationData& data);

    std::vector<BoxAnimationData> _animations;
    BoxDirection _direction = BoxDirection::Vertical;
    int _cellsCount = 0;
    Utilities::Random _random = Utilities::Random::Fresh();
};

} // namespace Corvanne::Pimbrel
