#pragma once

#include "Engine/Scene/Node.hpp"
#include "Modules/Common/BubbleHint/BubbleHintModel.hpp"

namespace Corvanne::Core {
struct IRemoteConfig;
}

namespace Corvanne::Pimbrel {

class BubbleHintController;
class PanelsConfig;
class PimbrelEventService;

// Explains the thing that it stands on with a bubble, a few times, when the player has not touched the screen for a
// while. A remote value may take the place of its settings.
class BubbleHintInvoker final : public Component {
public:
    void Enabled() override { _idleTime = 0; }
    void Started() override { LoadModel(); }
    void Update() override;
    static void Describe(MemberTable& table);

private:
    void LoadModel();
    void ShowBubbleHint();

    std::string _remoteKey;
    BubbleHintModel _model;
    Handle<BubbleHintController> _bubble;
    int _openCount = 0;
    float _idleTime = 0;
    Need<Core::IRemoteConfig*> _remoteConfig{this};
    Need<PanelsConfig> _panelsConfig{this};
    Need<PimbrelEventService> _events{this};
};

} // namespace Corvanne::Pimbrel
