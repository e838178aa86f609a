/*
 * Holds what the HUD of every board shares: the pause button, the target for refills and a fade
 * that shows or hides a node.
 */
#include "Game/Session/GameplayHudPanel.hpp"

#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/CanvasGroup.hpp"

namespace Corvanne::Pimbrel {

namespace {
constexpr float FadeSeconds = 0.25f;
}

void GameplayHudPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("PauseButton", &GameplayHudPanel::_pauseButton).Required();
    table.Member("FlexBoxTarget", &GameplayHudPanel::_flexBoxTarget).Required();
    table.Member("WinStateInvisibleObjects", &GameplayHudPanel::WinStateInvisibleObjects);
}

void GameplayHudPanel::Init(std::function<void()> pause)
{
    UntilDestroyed() += _pauseButton->Clicked().Subscribe(std::move(pause));
}

void GameplayHudPanel::Fade(Node& node, bool isVisible)
{
    auto& group = node.GetOrAdd<CanvasGroup>();
    // An earlier fade must not go on pulling the alpha the other way.
    Tweens::Kill(group);
    // The node has to be active for either fade to be seen; one that goes away is switched off
    // only at the end, though it stops taking input at once.
    node.SetActive(true);
    group.Interactable = isVisible;
    Tweens::Fade(group, isVisible ? 1 : 0, FadeSeconds).OnComplete([&node, isVisible] { node.SetActive(isVisible); });
}

} // namespace Corvanne::Pimbrel
