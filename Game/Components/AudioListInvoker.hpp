#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {
class AudioService;
class PlayOperation;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// Plays one sound of a list: in turn, at random, or by the place among several items.
class AudioListInvoker final : public Component {
public:
    bool PlayOnStart = false;
    std::vector<std::string> Keys{"CommonSounds.DefaultClick"};
    bool FromBeginning = true; // a sound that is already playing starts again
    bool Randomize = false;

    void Construct() override;
    void InvokeAudio();
    // Ends with the sound, which stops when this component is destroyed.
    Task<> InvokeAudioAsync();
    // For item num (from 0) of count: with fewer sounds than items the last item has the last sound, and the others
    // share the first two.
    void InvokeAudioSpecial(int count, int num);

    static void Describe(MemberTable& table);

private:
    std::size_t NextIndex() const;
    std::shared_ptr<Core::PlayOperation> Play(std::size_t index);

    Need<Core::AudioService> _audioService{this};
};

} // namespace Corvanne::Pimbrel
