#pragma once

#include "Core/App/Profile/ProfileSection.hpp"
#include "Engine/Container/Need.hpp"
#include "Scripts/Tutorial/TutorialType.hpp"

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

    bool IsActive() const { return !Completed && !CurrentPart.empty(); }
    static void Describe(Utilities::MemberTable& table);
};

// Which tutorials there are, and which the player has seen.
class TutorialProfile final : public Core::ProfileSection {
public:
    std::vector<TutorialInfo> TutorialInfos; // as they begin
    std::vector<TutorialInfo> Tutorials;     // as they stand

    TutorialInfo& Get(TutorialType type); // throws for a tip: those are not remembered
    bool IsCompleted(TutorialType type) { return Get(type).Completed; }
    // Whether everything has been completed that must come before it.
    bool CanStart(const TutorialInfo& info);
    void Complete(TutorialType type);
    // Whoever has won a tutorial's board needs it no more, also one that was cut off.
    void SkipPassed();
    // The board of the common pack that is played next.
    int CurrentLevel() const;

    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<TutorialProfile>(); }
    static void Describe(Utilities::MemberTable& table);

protected:
    void SectionLoaded() override;

private:
    Need<Core::CommonProfile> _common{this};
};

} // namespace Corvanne::Pimbrel
