#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Render/Sprite.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne::LevelEditor {

// Takes a picture of one part of the screen.
class ScreenShotsSaver final : public Component {
public:
    Task<Sprite> TakeScreenShot();
    static void Describe(MemberTable& table);

private:
    Handle<Node> _target;
};

} // namespace Corvanne::LevelEditor
