#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"

namespace Corvanne::Pimbrel {

class MovesController;

// Shows the moves that are left on a level with a limit.
class MovesBar final : public Component {
public:
    // Follows the counter of the present mode.
    void Initialize();

    static void Describe(MemberTable& table);

private:
    void SetMovesText(int value);

    std::string _localizationKey;
    Handle<Label> _counter, _movesSubtitle;
    Need<MovesController> _moves{this};
    Need<Core::ILocalizer> _localizer{this};
    Subscription _subscription;
};

} // namespace Corvanne::Pimbrel
