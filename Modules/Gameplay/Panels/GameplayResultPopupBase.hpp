#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Game/GameplayToken.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Modules/Gameplay/Panels/PopupWithPromo.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

// A popup that asks the player what comes next. The answer is given the moment the player chooses; whether the popup
// then hides is up to itself or to whoever asked. Only the first choice of a show counts.
class GameplayResultPopupBase : public PopupWithPromo<ModuleResult> {
public:
    // Cancelled if the popup goes without a choice.
    Task<ModuleResult> ShowAndWaitForGameplayPopupResult(std::optional<bool> instantShow = {},
                                                         std::optional<bool> instantHide = {});

    void Destroyed() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

    // The player's choices. An override tells others, hides or waits, and calls these to give the answer.
    virtual Task<> OnMenu() { return Answer(ModuleResult::Menu); }
    virtual Task<> OnNext() { return Answer(ModuleResult::NextLevel); }
    virtual Task<> OnRestart() { return Answer(ModuleResult::Restart); }
    virtual Task<> OnRevive() { return Answer(ModuleResult::Revive); }
    virtual Task<> OnResume() { return Answer(ModuleResult::Resume); }
    virtual void OnUserChoice(ModuleResult result);

    // Makes a button, or the Back key, a choice for as long as the popup is shown.
    void Connect(const Handle<Button>& button, std::function<Task<>()> choice);
    void ConnectBackKey(std::function<Task<>()> choice);

    Need<PimbrelEventService> _events{this};

private:
    void Choose(const std::function<Task<>()>& choice);
    Task<> Answer(ModuleResult result);
    Task<> OnSettingsButton();

    Handle<Button> _settingsButton, _exitButton; // optional
    Need<Core::IPanel<Core::Panel>*, PanelIds::Settings> _settingsPanel{this};
    Need<Core::IPlatformNavigationStack> _navigationStack{this};
    std::optional<CompletionSource<ModuleResult>> _resultToken;
};

} // namespace Corvanne::Pimbrel
