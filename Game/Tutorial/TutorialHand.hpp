#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne {
class Animator;
}

namespace Corvanne::Pimbrel {

class ScreenWatch;

// A hand over the board or the HUD that shows what to do, over and over. It can't be seen while something else has the
// screen.
class TutorialHand final : public Component {
public:
    void Drag(Vector3 from, Vector3 to);
    void Click(Vector3 place);
    void Hide() { _showing.request_stop(); }

    void Update() override;
    void Destroyed() override { Hide(); }
    static void Describe(MemberTable& table);

private:
    Task<> RepeatDrag(Vector3 from, Vector3 to, std::stop_token token);
    Task<> MoveTo(Vector3 place, float speed, std::stop_token token);
    Task<> Play(const char* clip, std::stop_token token);

    Handle<Node> _picture;
    Handle<Animator> _animator;
    float _handSpeed = 1; // world units a second
    std::stop_source _showing{std::nostopstate};
    Need<ScreenWatch*> _screen{this}; // a board without a session has none
};

} // namespace Corvanne::Pimbrel
