#pragma once

#include <string_view>

namespace Corvanne {

// The volumes of whole groups of sounds, "Sound" and "Music", each under its name and "Volume": "MusicVolume". They are
// in decibels: 0 leaves the sounds as they are, -80 and less is silence.
class AudioMixer {
public:
    static constexpr float Silence = -80;

    static bool HasGroup(std::string_view group);
    // False if there is no such volume.
    static bool Set(std::string_view volume, float decibels);
    static float Get(std::string_view volume); // 0 if there is none
    // What the group's sounds are multiplied with; 1 for a group that does not exist.
    static float Factor(std::string_view group);
};

} // namespace Corvanne
