/*
 * Keeps the player's progress in the tutorials and answers which may start. Loading adds an entry
 * for each tutorial without one and then completes those of levels already passed. Tutorials holds
 * the progress that the queries read, while TutorialInfos only supplies the first values of a new
 * entry.
 */
#include "Game/Tutorial/TutorialProfile.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Pimbrel {

void TutorialInfo::Describe(Utilities::MemberTable& table)
{
    table.Member("Type", &TutorialInfo::Type);
    table.Member("TutorialMode", &TutorialInfo::TutorialMode);
    table.Member("RequestedTypes", &TutorialInfo::RequestedTypes);
    table.Member("Completed", &TutorialInfo::Completed);
    table.Member("CurrentPart", &TutorialInfo::CurrentPart);
    table.Member("InitialState", &TutorialInfo::InitialState);
    table.Member("CurrentState", &TutorialInfo::CurrentState);
}

const Utilities::MemberTable& TutorialProfile::Members() const { return Utilities::TableOf<TutorialProfile>(); }
void TutorialProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("TutorialInfos", &TutorialProfile::TutorialInfos);
    table.Member("Tutorials", &TutorialProfile::Tutorials);
}

// A build may bring tutorials that the player's file does not know.
void TutorialProfile::SectionLoaded()
{
    for (auto& member : Utilities::EnumMembers<TutorialType>()) {
        auto type = member.value;
        // Tips can come again and again, so no progress is kept for them.
        if (TutorialTypeExt::IsTip(type) || std::ranges::count(Tutorials, type, &TutorialInfo::Type))
            continue;
        auto known = std::ranges::find(TutorialInfos, type, &TutorialInfo::Type);
        // Insert returns the place of the new entry, so the copy below works in both cases.
        if (known == TutorialInfos.end())
            known = TutorialInfos.insert(known, {.Type = type, .TutorialMode = TutorialTypeExt::GetMode(type)});
        Tutorials.push_back(*known);
        Save();
    }
    SkipPassed();
}

// Throws for a type without an entry, tips included, where IsCompleted only warns.
TutorialInfo& TutorialProfile::Get(TutorialType type)
{
    auto found = std::ranges::find(Tutorials, type, &TutorialInfo::Type);
    if (found == Tutorials.end())
        throw std::out_of_range("No progress is kept for " + std::string(Utilities::EnumName(type)));
    return *found;
}

bool TutorialProfile::CanStart(const TutorialInfo& info)
{
    // With no requested types the second half is true, and only Completed decides.
    return !info.Completed && std::ranges::all_of(info.RequestedTypes, [this](auto type) { return IsCompleted(type); });
}

bool TutorialProfile::IsCompleted(TutorialType type) const
{
    auto found = std::ranges::find(Tutorials, type, &TutorialInfo::Type);
    if (found == Tutorials.end())
        Log::Warning("Can't found Tutorial with type " + Utilities::EnumText(type));
    // A tutorial without an entry counts as completed, so it can't block those that request it.
    return found == Tutorials.end() || found->Completed;
}

bool TutorialProfile::IsStarted(TutorialType type) const
{
    auto found = std::ranges::find(Tutorials, type, &TutorialInfo::Type);
    // Both states are needed. Complete clears them, so a finished tutorial is no longer a started
    // one.
    return found != Tutorials.end() && found->InitialState && found->CurrentState;
}

std::optional<TutorialType> TutorialProfile::HasTutorialForLevel(int level)
{
    for (auto& member : Utilities::EnumMembers<TutorialType>())
        if (level > 0 && TutorialTypeExt::GetLevel(member.value) == level)
            return member.value;
    return {};
}

void TutorialProfile::Complete(TutorialType type)
{
    auto& info = Get(type);
    info.Completed = true;
    // The stored boards are of no more use once the tutorial is over, and they would make it look
    // started.
    info.InitialState = info.CurrentState = {};
    Save();
}

void TutorialProfile::ResetProgress()
{
    for (auto& info : Tutorials)
        info.Completed = false;
}

void TutorialProfile::SkipPassed()
{
    for (auto& info : Tutorials) {
        int level = TutorialTypeExt::GetLevel(info.Type);
        // On level 4 an open tutorial of level 3 is completed and one of level 4 stays open. A
        // negative level is never passed.
        if (!info.Completed && level >= 0 && level < CurrentLevel())
            Complete(info.Type);
    }
}

int TutorialProfile::CurrentLevel() const
{
    auto& levels = _common->LevelsInfo;
    // The level being played is one past those passed: 3 passed give 4. With no record yet it is
    // 1.
    return levels && levels->contains("common") ? levels->at("common").PassedLevels + 1 : 1;
}

} // namespace Corvanne::Pimbrel
