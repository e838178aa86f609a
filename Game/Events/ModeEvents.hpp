// The same moments in another mode of the game.
#pragma once

#include "Game/Events/LevelEvents.hpp"

namespace Corvanne::Pimbrel {

// clang-format off
struct ModeOpenedEvent : Core::Event<EventsName::ModeOpened, Core::Param<ModeEntry>("source")> { using Event::Event; using Source = ModeEntry; };
// The unlock, start, completion and exit of a mode carry no parameters, so these events don't say
// which mode is meant.
struct ModeUnlockedEvent : Core::Event<EventsName::ModeUnlocked> { using Event::Event; };
struct ModeStartedEvent : Core::Event<EventsName::ModeStarted> { using Event::Event; };
struct ModeCompletedEvent : Core::Event<EventsName::ModeCompleted> { using Event::Event; };
struct ModeExitEvent : Core::Event<EventsName::ModeExit> { using Event::Event; };
// Takes the same five parameters in the same order as LevelOpenEvent. It is the one event in this
// group that reports the mode and the highest level.
struct ModeLevelOpenEvent : Core::Event<EventsName::ModeLevelOpen, LevelNumberParam, LevelAttemptsParam, GameplaySourceParam, LevelMaxParam, LevelModeParam> { using Event::Event; };
// Shorter than LevelStartedEvent: level_max and level_mode are left out here and in the two events
// below. Code that handles both kinds of play can't pass the same values to both.
struct ModeLevelStartedEvent : Core::Event<EventsName::ModeLevelStarted, LevelNumberParam, LevelAttemptsParam> { using Event::Event; };
// As in regular play, only a completed level reports its moves.
struct ModeLevelCompletedEvent : Core::Event<EventsName::ModeLevelCompleted, LevelNumberParam, LevelAttemptsParam, Core::Param<int>("moves")> { using Event::Event; };
struct ModeLevelFailedEvent : Core::Event<EventsName::ModeLevelFailed, LevelNumberParam, LevelAttemptsParam> { using Event::Event; };
// The lose and pause events of a mode name the level, which their regular counterparts in the
// screen events don't.
struct ModeLoseScreenOpenEvent : Core::Event<EventsName::ModeLoseScreenOpen, LevelNumberParam> { using Event::Event; };
struct ModeLoseScreenRestartEvent : Core::Event<EventsName::ModeLoseScreenRestart, LevelNumberParam> { using Event::Event; };
struct ModeLoseScreenMenuEvent : Core::Event<EventsName::ModeLoseScreenMenu, LevelNumberParam> { using Event::Event; };
struct ModeLoseScreenReviveEvent : Core::Event<EventsName::ModeLoseScreenRevive, LevelNumberParam> { using Event::Event; };
struct ModePauseScreenOpenEvent : Core::Event<EventsName::ModePauseScreenOpen, LevelNumberParam> { using Event::Event; };
struct ModePauseScreenRestartEvent : Core::Event<EventsName::ModePauseScreenRestart, LevelNumberParam> { using Event::Event; };
struct ModePauseScreenMenuEvent : Core::Event<EventsName::ModePauseScreenMenu, LevelNumberParam> { using Event::Event; };
// Takes the time away besides the level, so it has two parameters where PauseScreenResumeEvent has
// one.
struct ModePauseScreenResumeEvent : Core::Event<EventsName::ModePauseScreenResume, LevelNumberParam, Core::Param<int>("away_time")> { using Event::Event; };
// The events around a win carry no level number, unlike those of a loss or a pause. The number is
// in ModeLevelCompletedEvent.
struct ModeWinScreenOpenEvent : Core::Event<EventsName::ModeWinScreenOpen> { using Event::Event; };
struct ModeWinScreenNextLevelEvent : Core::Event<EventsName::ModeWinScreenNextLevel> { using Event::Event; };
// Its name is the array ModeMenuOpenWinScreen, not the spot MenuOpenWinScreen.
struct ModeMenuOpenWinScreenEvent : Core::Event<EventsName::ModeMenuOpenWinScreen> { using Event::Event; };
// clang-format on

} // namespace Corvanne::Pimbrel
