#pragma once

#include "Core/Base/Audio/SoundId.hpp"

namespace Corvanne::Pimbrel {

// The game's own sounds.
enum class PimbrelSound {
    RollSwish1,
    RollSwish2,
    RollSwish3,
    StartLevelClick,
    Win,
    PlateFly1,
    PlateFly2,
    PlateFly3,
    FlyToBags,
    Clue,
    BagClose,
    BoxInBag1,
    BoxInBag2,
    BoxInBag3,
    Complete,
    ChestJumping,
    ChestOpen,
    Ice1,
    Ice2,
    Ice3,
    Stove,
    Lift,    // a sweet comes out of its box …
    PutBack, // … and goes back into it
    Refuse,  // it does not fit there
};
constexpr auto EnumTable(PimbrelSound) { return Utilities::OwnNames<PimbrelSound>(); }
constexpr Core::AudioCategory AudioCategoryOf(PimbrelSound) { return {Core::AudioType::Sound, false}; }

} // namespace Corvanne::Pimbrel
