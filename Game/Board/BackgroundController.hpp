#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"

namespace Corvanne {
class SpriteRenderer;
}

namespace Corvanne::Pimbrel {

class CameraController;
class ViewAssetsContainer;
struct IBoardSession;

// Shows the picture behind the board, as large as the board's view and hung from its upper edge.
class BackgroundController final : public Component {
public:
    void Construct() override;

    // Puts up the picture for the present board.
    void Initialize();
    // Ends when the next picture is up. Take it before the board is set up; afterwards it is that of the next board.
    Task<> Initialized() const { return _initialized.GetTask(); }

    static void Describe(MemberTable& table);

private:
    Task<> PreparePicture();
    void ApplyBackground();

    Handle<SpriteRenderer> _background;
    Need<CameraController> _cameraController{this};
    Need<ViewAssetsContainer> _viewAssets{this};
    Need<IBoardSession> _session{this};
    Vector2 _scale; // as the scene has it
    CompletionSource<> _initialized;
};

} // namespace Corvanne::Pimbrel
