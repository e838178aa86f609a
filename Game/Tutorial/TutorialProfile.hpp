#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Game/Tutorial/TutorialType.hpp"
#include "Rules/State/MergesState.hpp"

#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {
class CommonProfile;
}

namespace Corvanne::Pimbrel {

// How far the player has come in one tutorial.
struct TutorialInfo {
    TutorialType Type = TutorialType::FirstMovingTutorial;
    Pimbrel::TutorialMode TutorialMode = Pimbrel::TutorialMode::None;
    std::vector<TutorialType> RequestedTypes; // to be completed before it may start
    bool Completed = false;                   // or skipped
    std::string CurrentPart;                  // the step that was begun last; empty before the first
    // The board when the tutorial began, and when that step did.
    std::optional<Gameplay::MergesState> InitialState, CurrentState;

    bool IsActive() const { return !Completed && !CurrentPart.empty(); }
    static void Describe(Utilities::MemberTable& table);
};

// Which tutorials there are, and which the player has seen.
class TutorialProfile final : public Core::ProfileSection {
public:
    std::vector<TutorialInfo> TutorialInfos; // as they begin
    std::vector<TutorialInfo> Tutorials;     // as they stand

    TutorialInfo& Get(TutorialType type);      // throws for a tip: those are not remembered
    bool IsCompleted(TutorialType type) const; // also true for one that is not known
    bool IsStarted(TutorialType type) const;   // on a board that the player has not left yet
    // The tutorial that belongs to a board, if there is one.
    static std::optional<TutorialType> HasTutorialForLevel(int level);
    // Whether everything has been completed that must come before it.
    bool CanStart(const TutorialInfo& info);
    void Complete(TutorialType type);
    // Whoever has won a tutorial's board no longer needs it, even if it was cut off.
    void SkipPassed();
    // The board of the common pack that is played next.
    int CurrentLevel() const;

    // Ends whatever is being taught, and leaves it as far as it came.
    void FreezeProgress() { _onFreezeProgress(); }
    const Subject<>& OnFreezeProgress() const { return _onFreezeProgress; }
    // Everything will be taught again, where the player has yet to pass its board.
    void ResetProgress();

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

protected:
    void SectionLoaded() override;

private:
    Subject<> _onFreezeProgress;
    Need<Core::CommonProfile> _common{this};
};

} // namespace Corvanne::Pimbrel
