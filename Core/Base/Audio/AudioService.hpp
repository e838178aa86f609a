#pragma once

#include "Core/Base/Audio/AudioClipLoader.hpp"
#include "Core/Base/Audio/AudioSourcePool.hpp"
#include "Core/Base/Audio/PlayOperation.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Services/Service.hpp"

#include <map>

namespace Corvanne::Core {

class CommonProfile;

// The one entry point for sound. A sound is named by its enumeration value (CommonSounds::DefaultClick) or by text
// ("CommonSounds.DefaultClick"); AudioConfig says how it is played. Durations are seconds, negative ones mean the
// configured default, 0 means at once.
class AudioService final : public Service {
public:
    // Starts the sound, or does what the configuration says when it is already playing. Gives nothing for a sound
    // without a clip; a sound or category that the configuration lacks is an error.
    std::shared_ptr<PlayOperation>
    Play(const SoundId& sound, PlayOperationExistBehaviour existBehaviour = PlayOperationExistBehaviour::UseFromConfig,
         float volumeFactor = 1, float fadeInDuration = -1);
    // The same for screens, which must not stop working for a sound's sake: a failure is logged and gives nothing.
    std::shared_ptr<PlayOperation>
    TryPlay(const std::string& fullId,
            PlayOperationExistBehaviour existBehaviour = PlayOperationExistBehaviour::UseFromConfig);
    // These act on the first of the sound's operations.
    std::shared_ptr<IFadeOperation> Stop(const SoundId& sound, float fadeOutDuration = -1);
    std::shared_ptr<IFadeOperation> Pause(const SoundId& sound, float fadeOutDuration = -1);
    std::shared_ptr<IFadeOperation> Resume(const SoundId& sound, float fadeInDuration = -1);
    void SetVolumeFactor(const SoundId& sound, float volumeFactor);

    std::shared_ptr<IFadeOperation> StopCategory(const std::string& category, float fadeOutDuration = -1);
    std::shared_ptr<IFadeOperation> PauseCategory(const std::string& category, float fadeOutDuration = -1);
    std::shared_ptr<IFadeOperation> ResumeCategory(const std::string& category, float fadeInDuration = -1);

    void Terminate() override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    using Operations = std::vector<std::shared_ptr<PlayOperation>>;
    PlayOperation* FirstOperation(const SoundId& sound);
    // A copy, since commands may change the lists.
    Operations InCategory(const std::string& category, const std::string* exceptName = nullptr) const;
    template <class Command>
    std::shared_ptr<IFadeOperation> ForCategory(const std::string& category, float duration, float configured,
                                                Command command);

    void FollowProfileAndApplication();
    void ProcessOperations();

    Need<AudioConfig> _config{this};
    Ready<CommonProfile> _profile{this};
    AudioConfigsCache _configs;
    AudioClipLoader _clips;
    std::map<SoundId, Operations> _operations;
    AudioSourcePool _pool;
    Handle<Node> _root;
    bool _processOperationsEnabled = true;
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core
