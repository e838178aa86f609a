#pragma once

#include <cstdint>
#include <string>

namespace Corvanne::Utilities {

// A seeded source of random numbers. Every draw advances it by exactly one step, whatever range is asked for, so that
// the same seed and the same calls give the same game on every machine.
class Random {
public:
    explicit Random(std::uint64_t seed) : _state(seed) {}

    // One that nobody can foresee or repeat, unless chance itself was told to repeat.
    static Random Fresh();
    // From now on everything that is left to chance goes as it did after the same seed before, for those who play a run
    // again.
    static void RepeatChance(std::uint64_t seed);

    // A random identifier in the form that back ends know: 8-4-4-4-12 hexadecimal digits, the version and variant
    // marked.
    static std::string NewId();

    // A whole number from 0 up to, but not including, 2147483647.
    int Next() { return Next(INT32_MAX); }
    // A whole number in [0, bound); 0 for an empty range.
    int Next(int bound) { return Next(0, bound); }
    // A whole number in [from, to); `from` for an empty range.
    int Next(int from, int to)
    {
        auto range = to > from ? static_cast<std::uint32_t>(to) - static_cast<std::uint32_t>(from) : 0;
        return static_cast<int>(static_cast<std::uint32_t>(from) +
                                static_cast<std::uint32_t>((Draw() >> 32) * range >> 32));
    }

private:
    std::uint64_t Draw() // SplitMix64
    {
        auto z = _state += 0x9E3779B97F4A7C15;
        z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
        z = (z ^ z >> 27) * 0x94D049BB133111EB;
        return z ^ z >> 31;
    }
    std::uint64_t _state;
};

} // namespace Corvanne::Utilities
