#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"

#include <string>

namespace Corvanne {
class Animator;
class SortingGroup;
class SpriteRenderer;
} // namespace Corvanne

namespace Corvanne::Pimbrel {

// The carton that takes the boxes of one board. It stands open while they land in it, and is one picture afterwards.
class PackageObject final : public Component {
public:
    // The packages of earlier boards are closed from the start.
    void Initialize(bool isCurrent, std::stop_token cancellationToken);

    // Each ends with its clip.
    Task<> ShowPlaced() { return PlayAnim("Place", "place_anim"); } // bounces as a box lands
    Task<> ShowMoveInBag() { return PlayAnim("InBag", "in_bag_anim"); }
    Task<> ShowClosing();
    Task<> ShowClosed() { return PlayAnim("Closed", "closed_anim"); }

    // Puts the shadow behind everything else of the package.
    void ChangeShadow();
    // Drawn as one picture at this place, instead of around the boxes that fly in.
    void Group(int order);
    Vector3 PackagedPoint() const { return _packagedPoint->WorldPosition(); } // its opening

    static void Describe(MemberTable& table);

private:
    Task<> PlayAnim(std::string trigger, std::string clip);

    Handle<SortingGroup> _sortingGroup;
    Handle<Animator> _animator;
    Handle<SpriteRenderer> _shadow;
    Handle<Node> _packagedPoint;
    std::stop_token _cancellationToken;
};

} // namespace Corvanne::Pimbrel
