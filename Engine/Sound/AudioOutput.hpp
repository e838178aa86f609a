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
};

} // namespace Corvanne
