#pragma once

#include "Engine/Observables/Subscription.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne {
class CanvasGroup;
class Label;
} // namespace Corvanne

namespace Corvanne::Pimbrel {

struct IPlates;

// The badge with the number of plates that the player owns. Without a plate it offers a video, if there is one to
// watch, and hides otherwise. Its button pales when there is no way to a plate.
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
    Handle<CanvasGroup> _button; // optional: what the badge hangs on
    Subscription _following;
};

} // namespace Corvanne::Pimbrel
