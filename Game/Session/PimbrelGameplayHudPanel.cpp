/*
 * Ties the HUD's parts to the panel's life: the booster buttons are initialized and disposed of
 * with it, and restart clicks are passed on through its own subject. The other methods hand values
 * to the paginator and the moves bar, or treat all boosters as one group.
 */
#include "Game/Session/PimbrelGameplayHudPanel.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Session/Boosters/BoosterButton.hpp"
#include "Game/Session/MovesBar.hpp"
#include "Game/Session/PaginatorUI.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelGameplayHudPanel);

void PimbrelGameplayHudPanel::Describe(MemberTable& table)
{
    using P = PimbrelGameplayHudPanel;
    GameplayHudPanel::Describe(table);
    table.Member("RestartButton", &P::_restartButton);
    table.Member("Paginator", &P::_paginator).Required();
    table.Member("MovesBar", &P::_movesBar).Required();
    table.Member("BoosterButtons", &P::_boosterButtons);
    table.Member("BoardRect", &P::_boardRect).Required();
}

void PimbrelGameplayHudPanel::Initialize()
{
    GameplayHudPanel::Initialize();
    // The button is optional in the scene, so a HUD without it just never raises the restart.
    if (_restartButton)
        _disposers += _restartButton->Clicked().Subscribe([this] { _onRestartButtonClick(); });
    for (auto& button : _boosterButtons)
        button->Initialize();
}

void PimbrelGameplayHudPanel::DeInitialize()
{
    for (auto& button : _boosterButtons)
        if (button)
            button->Dispose();
    GameplayHudPanel::DeInitialize();
}

void PimbrelGameplayHudPanel::UpdatePaginator(int stage, bool isComplete, int count)
{
    _paginator->SetCount(count);
    _paginator->SetProgress(stage, isComplete);
    if (isComplete)
        Fade(_paginator->GetNode(), true); // it was away while the board was packed
}

bool PimbrelGameplayHudPanel::IsAnyBoosterActive() const
{
    return std::ranges::any_of(_boosterButtons, [](auto& button) { return button->IsActive(); });
}

Task<> PimbrelGameplayHudPanel::BounceBoosters(std::stop_token token)
{
    std::vector<Task<>> bounces;
    // Every task is collected before the wait, so no button waits for another's bounce; all share
    // one stop token.
    for (auto& button : _boosterButtons)
        bounces.push_back(button->TryBounce(token));
    return WhenAll(std::move(bounces));
}

void PimbrelGameplayHudPanel::MovesBarEnabled(bool state)
{
    _movesBar->GetNode().SetActive(state);
    // Renews the bar's subscription on every call, even when hiding it, so that it follows the
    // counter of the present mode.
    _movesBar->Initialize();
}

} // namespace Corvanne::Pimbrel
