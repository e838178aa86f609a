#pragma once

#include <cstdint>
#include <future>
#include <memory>
#include <string_view>
#include <vector>

namespace Corvanne {

// A sound in memory, decoded for the output: two channels, one sample of each after the other. Music is decoded on a
// thread of its own: nobody waits for it, it begins a moment later.
class AudioClip {
public:
    static constexpr int Rate = 44100;

    explicit AudioClip(std::vector<std::int16_t> samples) : _samples(std::move(samples)) {}
    explicit AudioClip(std::future<std::vector<std::int16_t>> decoding) : _decoding(std::move(decoding)) {}
    static std::shared_ptr<const AudioClip> LoadAsset(std::string_view path);

    // False while it is being decoded; whoever asks for more then has to wait.
    bool IsReady() const;
    const std::vector<std::int16_t>& Samples() const;
    std::size_t FrameCount() const { return Samples().size() / 2; }
    double Length() const { return static_cast<double>(FrameCount()) / Rate; } // seconds

private:
    std::vector<std::int16_t> _samples;
    std::shared_future<std::vector<std::int16_t>> _decoding;
};

} // namespace Corvanne
