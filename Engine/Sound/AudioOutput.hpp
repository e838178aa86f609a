#pragma once

#include "Engine/Sound/VoiceMixer.hpp"

namespace Corvanne {

// The sound card. Without one everything goes on in silence.
class AudioOutput {
public:
    // Opens the output if it isn't open yet; loading and playing sounds does so by itself.
    static void Open();
    // Before the program shuts SDL down.
    static void Close();
    static VoiceMixer& Voices();

    // Out of sight the program makes no sound; afterwards every sound goes on where it was.
    static void SetPaused(bool paused);
    // The clock of all sounds, in seconds. It stands still while paused.
    static double Now();
};

} // namespace Corvanne
