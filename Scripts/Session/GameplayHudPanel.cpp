/*
 * Ties the panel's fields to named members of the scene and passes clicks on the pause button to a
 * callback until the panel is destroyed.
 */
#include "Scripts/Session/GameplayHudPanel.hpp"

namespace Corvanne::Pimbrel {

void GameplayHudPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("PauseButton", &GameplayHudPanel::_pauseButton).Required();
    table.Member("FlexBoxTarget", &GameplayHudPanel::_flexBoxTarget).Required();
    table.Member("WinStateInvisibleObjects", &GameplayHudPanel::WinStateInvisibleObjects);
}

void GameplayHudPanel::Init(std::function<void()> pause)
{
    // Uses the button without a check, so the described members must be filled in before Init.
    UntilDestroyed() += _pauseButton->Clicked().Subscribe(std::move(pause));
}

} // namespace Corvanne::Pimbrel
