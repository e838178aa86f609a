/*
 * Turns a sound's id into a running PlayOperation: the configuration says how to play it, the clip
 * loader locks its clip and the pool lends a source. Operations are kept by sound id, and commands
 * such as Stop or Pause act on those lists. ProcessOperations advances them in each LateUpdate,
 * and only there do finished ones give back their source and their lock on the clip.
 * InitializeAsync has to run before anything is played.
 */
#include "Core/Base/Audio/AudioService.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Application.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Sound/AudioMixer.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

namespace {

// Checks both groups at startup, since AudioSourcePool puts one of these two names on every source
// it lends. A missing group thus fails the initialization and not a later sound.
void LoadMixer(const AudioConfig& config)
{
    if (config.AudioMixer.IsEmpty())
        throw std::invalid_argument("AudioConfig names no AudioMixer");
    auto path = config.AudioMixer.RuntimeKey();
    AudioMixer::Use(path);
    for (auto group : {AudioSourcePool::SoundGroup, AudioSourcePool::MusicGroup})
        if (!AudioMixer::HasGroup(group))
            throw std::invalid_argument(path + " has no group \"" + group + "\"");
}

// Stands in when a sound has no operation, so that Stop, Pause and Resume still return a fade and
// not null. Its final value is 1 for Fade::In and 0 for Fade::Out.
std::shared_ptr<IFadeOperation> FinishedFade(Fade direction)
{
    return MakeFade<FadeOperation>(direction, 0.f, direction == Fade::In ? 1.f : 0.f);
}

} // namespace

// The order matters: the loader looks sounds up through _configs, the pool needs the root, and the
// mixer must be in use before the profile's switches set its parameters. A configuration without
// categories stops early and so needs no mixer.
Task<> AudioService::InitializeAsync(std::stop_token)
{
    _configs.Initialize(*_config);
    _clips.Initialize(_configs);
    if (_config->Categories.empty())
        co_return;
    LoadMixer(*_config);
    _root = World::Add(Node::Create("AudioService"));
    for (auto& category : _config->Categories)
        for (auto& sound : category.SoundPropertyContainers)
            if (sound.Preload)
                _clips.Preload({category.Category, sound.Name});
    _pool.Initialize(*_root, _config->AudioSourcePoolSize);
    FollowProfileAndApplication();
}

// Everything subscribed here goes into Disposers, because the callbacks capture this service.
void AudioService::FollowProfileAndApplication()
{
    Disposers() += Application::Focus().SubscribeChanges([this](bool focused) {
        if (focused)
            return;
        // Music goes on without focus even if its category has StopOnFocusLost, as the flag counts
        // only for AudioType::Sound.
        for (auto& category : _config->Categories)
            if (category.SoundType == AudioType::Sound && category.StopOnFocusLost)
                for (auto& operation : InCategory(category.Category))
                    operation->Stop();
    });
    Disposers() += Application::Paused().SubscribeChanges([this](bool paused) { _processOperationsEnabled = !paused; });
    // The inner lambda copies the pointer to the parameter's name, a literal, so it stays valid
    // after this function returns. TemporaryMuted silences just as Muted does.
    auto mute = [](const char* parameter) {
        return [parameter](AudioState state) { AudioMixer::Set(parameter, IsMuted(state) ? AudioMixer::Silence : 0); };
    };
    Disposers() += _profile->Music.Subscribe(mute("MusicVolume"));
    Disposers() += _profile->Sounds.Subscribe(mute("SoundVolume"));
    Disposers() += FrameLoop::Every(FramePhase::LateUpdate, [this] { ProcessOperations(); });
}

// Both lookups come first and throw for an unknown category or sound, before any other sound is
// stopped. After that, an existing operation is reused where the behaviour allows it; otherwise a
// new one is built from clip, settings and source.
std::shared_ptr<PlayOperation> AudioService::Play(const SoundId& sound, PlayOperationExistBehaviour existBehaviour,
                                                  float volumeFactor, float fadeInDuration)
{
    auto& category = _configs.Category(sound.Category);
    auto& entry = _configs.Sound(sound);
    if (existBehaviour == PlayOperationExistBehaviour::UseFromConfig)
        existBehaviour = entry.ExistBehaviour;
    // The sound's own operations are spared here, since existBehaviour decides about them below.
    if (category.SingleMode)
        for (auto& other : InCategory(sound.Category, &sound.Name))
            other->Stop();
    if (auto existing = FirstOperation(sound)) {
        if (existBehaviour == PlayOperationExistBehaviour::ResumeOrIgnore) {
            // Only a paused operation needs a command; one that is already playing is returned as
            // it is.
            if (existing->Command() == SoundCommand::Pause)
                existing->Resume(fadeInDuration);
            return Share(*existing);
        }
        if (existBehaviour == PlayOperationExistBehaviour::RestartFromBeginning) {
            // Stops at once, without a fade, and starts the same operation again. It keeps its
            // source and its lock, so neither is taken a second time.
            existing->Stop(0);
            existing->SetVolumeFactor(volumeFactor);
            existing->Play(fadeInDuration);
            return Share(*existing);
        }
    }
    // Without the root there is no node to hold a source, so no clip is locked. A clip that cannot
    // be loaded ends the call before an operation is listed.
    auto clip = _root ? _clips.Lock(sound) : AssetHandle<AudioClip>();
    if (!clip)
        return nullptr;
    auto operation = std::make_shared<PlayOperation>();
    operation->Initialize({category.DefaultProvider.Volume, entry.Provider.Volume, entry.Provider.FadeInTime,
                           entry.Provider.FadeOutTime, volumeFactor},
                          fadeInDuration);
    _operations[sound].push_back(operation);
    operation->SetAudioSource(_pool.Take(category.SoundType, clip, entry.Provider.Loop));
    return operation;
}

std::shared_ptr<PlayOperation> AudioService::TryPlay(const std::string& fullId,
                                                     PlayOperationExistBehaviour existBehaviour)
{
    // Before Ready the configuration may not be bound yet, so Play must not be reached.
    if (State() != ServiceState::Ready) // a popup may be answered while the game starts
        return nullptr;
    try {
        // The text becomes a SoundId inside the try, so an exception from that conversion is
        // caught as well.
        return Play(fullId, existBehaviour);
    } catch (const std::exception& exception) {
        LogError(exception.what());
        return nullptr;
    }
}

// New operations are added at the back, so the first is the oldest one still listed. The list can
// be there but empty, because ProcessOperations removes operations and not the map's entry. The
// pointer is valid only while the list holds the operation.
PlayOperation* AudioService::FirstOperation(const SoundId& sound)
{
    auto found = _operations.find(sound);
    return found == _operations.end() || found->second.empty() ? nullptr : found->second.front().get();
}

AudioService::Operations AudioService::InCategory(const std::string& category, const std::string* exceptName) const
{
    Operations all;
    for (auto& [id, operations] : _operations)
        if (id.Category == category && (!exceptName || id.Name != *exceptName))
            all.insert(all.end(), operations.begin(), operations.end());
    return all;
}

std::shared_ptr<IFadeOperation> AudioService::Stop(const SoundId& sound, float fadeOutDuration)
{
    auto operation = FirstOperation(sound);
    return operation ? operation->Stop(fadeOutDuration) : FinishedFade(Fade::Out);
}

std::shared_ptr<IFadeOperation> AudioService::Pause(const SoundId& sound, float fadeOutDuration)
{
    auto operation = FirstOperation(sound);
    return operation ? operation->Pause(fadeOutDuration) : FinishedFade(Fade::Out);
}

std::shared_ptr<IFadeOperation> AudioService::Resume(const SoundId& sound, float fadeInDuration)
{
    auto operation = FirstOperation(sound);
    return operation ? operation->Resume(fadeInDuration) : FinishedFade(Fade::In);
}

void AudioService::SetVolumeFactor(const SoundId& sound, float volumeFactor)
{
    if (auto operation = FirstOperation(sound))
        operation->SetVolumeFactor(volumeFactor);
}

template <class Command>
std::shared_ptr<IFadeOperation> AudioService::ForCategory(const std::string& category, float duration, float configured,
                                                          Command command)
{
    // A negative duration takes the category's time, and a negative configured time becomes 0: -1
    // with 2 configured gives 2, -1 with -1 gives 0. An explicit 0 stays 0.
    if (duration < 0)
        duration = std::max(configured, 0.f);
    std::vector<std::shared_ptr<IFadeOperation>> fades;
    for (auto& operation : InCategory(category))
        fades.push_back(command(*operation, duration));
    return MakeFade<GroupFadeOperation>(std::move(fades));
}

std::shared_ptr<IFadeOperation> AudioService::StopCategory(const std::string& category, float fadeOutDuration)
{
    // The lookup throws for an unknown category, even if nothing is playing. For a known one
    // without operations the result is a group of no fades.
    return ForCategory(category, fadeOutDuration, _configs.Category(category).DefaultProvider.FadeOutTime,
                       [](PlayOperation& operation, float duration) { return operation.Stop(duration); });
}

std::shared_ptr<IFadeOperation> AudioService::PauseCategory(const std::string& category, float fadeOutDuration)
{
    return ForCategory(category, fadeOutDuration, _configs.Category(category).DefaultProvider.FadeOutTime,
                       [](PlayOperation& operation, float duration) { return operation.Pause(duration); });
}

std::shared_ptr<IFadeOperation> AudioService::ResumeCategory(const std::string& category, float fadeInDuration)
{
    return ForCategory(category, fadeInDuration, _configs.Category(category).DefaultProvider.FadeInTime,
                       [](PlayOperation& operation, float duration) { return operation.Resume(duration); });
}

void AudioService::ProcessOperations()
{
    // Comes before the check for pause, so unused clips can expire while operations stand still.
    _clips.ReleaseTemporaryClips();
    if (!_processOperationsEnabled)
        return;
    for (auto& [id, operations] : _operations) {
        for (auto& operation : operations) {
            operation->Advance(Time::Delta());
            if (!operation->IsFinished())
                continue;
            // Source and lock are given back together, as each new operation took one of both.
            // MarkPlayed also restarts the clip's lifetime, which therefore counts from the end of
            // the sound.
            if (auto source = operation->MarkCompleted()) {
                _pool.Return(*source);
                _clips.MarkPlayed(id);
            }
        }
        // Erasing waits until the loop is over, since removing elements inside it would invalidate
        // its iterators.
        std::erase_if(operations, [](auto& operation) { return operation->State == PlayOperationState::Completed; });
    }
}

void AudioService::Terminate()
{
    Service::Terminate();
    if (_root)
        _root->Destroy(); // and with it the sources, before their clips go
    // Operations still running are dropped without Return or MarkPlayed; their sources went with
    // the root, and Clear discards the lock counts along with the clips.
    _operations.clear();
    _clips.Clear();
}

} // namespace Corvanne::Core
