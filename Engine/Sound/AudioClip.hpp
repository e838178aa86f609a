#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Corvanne {

// A sound in memory, decoded for the output: two channels, one sample of each after the other.
class AudioClip {
public:
    static constexpr int Rate = 44100;

    explicit AudioClip(std::vector<std::int16_t> samples) : _samples(std::move(samples)) {}
    static std::shared_ptr<const AudioClip> LoadAsset(std::string_view path);

    const std::vector<std::int16_t>& Samples() const { return _samples; }
    std::size_t FrameCount() const { return _samples.size() / 2; }
    double Length() const { return static_cast<double>(FrameCount()) / Rate; } // seconds

private:
    std::vector<std::int16_t> _samples;
};

} // namespace Corvanne
