#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"

#include <stop_token>
#include <string>

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
struct ILocalizer;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelGameplayHudPanel;
class TutorialPanel;

// What the tutorials say, in a speech bubble at one of the places that the HUD keeps for it.
class TutorialDescriptions final : public Object {
public:
    // Waits for the HUD, and for an earlier text to go. The tag is a node of the HUD.
    Task<> Show(std::string key, std::string tagId, std::stop_token token);
    void Hide();

private:
    Need<Core::IPanel<TutorialPanel>> _panel{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel
