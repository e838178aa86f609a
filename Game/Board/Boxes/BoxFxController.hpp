#pragma once

#include "Engine/Scene/Node.hpp"
#include "Game/Board/Boxes/BoxTypes.hpp"

#include <vector>

namespace Corvanne {
class ParticleSystem;
}

namespace Corvanne::Pimbrel {

// A shower of particles that grows with the box: a longer one gets more bursts, from a longer piece. Its node is turned
// by 90 degrees, since boxes call a column Horizontal.
struct BoxAnimationData {
    Handle<ParticleSystem> ParticleSystem;
    int DefaultStarsCount = 1; // bursts of any box
    int StarsPerCell = 1;      // further ones for each cell
    float WidthScale = 1.75f;  // of the piece they come from, across the box
    float HeightScale = 1;     // along it, for each cell

    static void Describe(MemberTable& table);
};

// Fits the effects of a completed box to its size.
class BoxFxController final : public Component {
public:
    void Setup(BoxDirection direction, int cellsCount);
    void Play(); // called by the clip

    static void Describe(MemberTable& table);

private:
    std::vector<BoxAnimationData> _animations;
};

} // namespace Corvanne::Pimbrel
