#pragma once

#include <string_view>

namespace Corvanne {

// Groups of sounds whose volume is changed together. A file names them, and how loud each is in decibels:
//
//     {"Sound": 0, "Music": -3}
//
// The game turns them down and up by a volume that is named after the group, "MusicVolume". 0 leaves the group as the
// file wants it, -80 and less is silence.
class AudioMixer {
public:
    static constexpr float Silence = -80;

    // Takes the groups of a file in Assets/ in place of those before. Throws if it can't be read.
    static void Use(std::string_view path);

    static bool HasGroup(std::string_view group);
    // False if there is no such volume.
    static bool Set(std::string_view volume, float decibels);
    static float Get(std::string_view volume); // 0 if there is none
    // What the group's sounds are multiplied by; 1 for a group that does not exist.
    static float Factor(std::string_view group);
};

} // namespace Corvanne
