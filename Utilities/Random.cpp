/*
 * Hands out generators seeded from the system's random device or, after RepeatChance(), from a
 * counter; equal results then need the same order of calls to Fresh().
 */
#include "Utilities/Random.hpp"

#include <atomic>
#include <fmt/format.h>
#include <random>

namespace Corvanne::Utilities {

namespace {

std::atomic<bool> isRepeated;
std::atomic<std::uint64_t> repeatedSeed;

} // namespace

Random Random::Fresh()
{
    if (isRepeated)
        return Random(Random(repeatedSeed++).Draw());
    std::random_device device;
    return Random(std::uint64_t{device()} << 32 | device());
}

void Random::RepeatChance(std::uint64_t seed)
{
    // Stored before the flag, so that a thread which sees the flag also finds the seed.
    repeatedSeed = Random(seed).Draw();
    isRepeated = true;
}

std::string Random::NewId()
{
    auto random = Fresh();
    auto part = [&random] { return static_cast<std::uint32_t>(random.Draw()); };
    auto a = part(), b = part(), c = part(), d = part();
    // The mask and 0x8000 keep the fourth group between 8000 and bfff.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xfff, 0x8000 | (c >> 16 & 0x3fff),
                       c & 0xffff, d);
}

} // namespace Corvanne::Utilities
