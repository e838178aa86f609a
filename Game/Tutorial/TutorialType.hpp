#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

// Everything that teaches. Saved by number: those below 200 are played once, the tips come back whenever they help.
enum class TutorialType {
    PlayDailyChallengeTutorial = 3,
    FirstMovingTutorial = 101,
    SecondMovingTutorial = 102,
    AdditionalBoxTutorial = 103,
    ShiftCellsTutorial = 104,
    FailTip = 201,
    NonActiveTip = 202,
    FailShift = 203,
    UnavailableShift = 204
};
constexpr auto EnumTable(TutorialType)
{
    using enum TutorialType;
    return std::to_array<Utilities::EnumEntry<TutorialType>>(
        {{PlayDailyChallengeTutorial, "PlayDailyChallengeTutorial"},
         {FirstMovingTutorial, "FirstMovingTutorial"},
         {SecondMovingTutorial, "SecondMovingTutorial"},
         {AdditionalBoxTutorial, "AdditionalBoxTutorial"},
         {ShiftCellsTutorial, "ShiftCellsTutorial"},
         {FailTip, "FailTip"},
         {NonActiveTip, "NonActiveTip"},
         {FailShift, "FailShift"},
         {UnavailableShift, "UnavailableShift"}});
}

// Where a tutorial is played.
enum class TutorialMode { None, Meta, Regular, DailyChallenge };
constexpr auto EnumTable(TutorialMode) { return Utilities::OwnNames<TutorialMode>(); }

namespace TutorialTypeExt {

constexpr bool IsTip(TutorialType type) { return type >= TutorialType::FailTip; }

// The board that a tutorial belongs to; -1 for those without one.
constexpr int GetLevel(TutorialType type)
{
    switch (type) {
    case TutorialType::FirstMovingTutorial:
        return 1;
    case TutorialType::SecondMovingTutorial:
        return 2;
    case TutorialType::AdditionalBoxTutorial:
        return 7;
    case TutorialType::ShiftCellsTutorial:
        return 8;
    default:
        return -1;
    }
}

constexpr TutorialMode GetMode(TutorialType type)
{
    if (type == TutorialType::PlayDailyChallengeTutorial)
        return TutorialMode::Meta;
    return GetLevel(type) < 0 ? TutorialMode::None : TutorialMode::Regular;
}

} // namespace TutorialTypeExt

} // namespace Corvanne::Pimbrel
