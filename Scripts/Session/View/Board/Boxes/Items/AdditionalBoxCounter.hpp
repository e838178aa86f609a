#pragma once

#include "Engine/Observables/Subscription.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::Engine {
class Label;
}

namespace Corvanne::Pimbrel {

using namespace Engine;

struct IPlates;

// The badge with the number of plates that the player owns. Without a plate it offers a video, if there is one to
// watch, and hides otherwise.
class AdditionalBoxCounter final : public Component {
public:
    void Initialize(IPlates& plates);
    void Dispose() { _following.Dispose(); }

    void Destroyed() override { Dispose(); }
    static void Describe(MemberTable& table);

private:
    void SetCount(int count, bool hasVideo);

    Handle<Node> _root, _shortCounter, _largeCounter;
    Handle<Label> _counterText;
    Subscription _following;
};

} // namespace Corvanne::Pimbrel
