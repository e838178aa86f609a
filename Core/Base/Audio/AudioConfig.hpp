#pragma once

#include "Core/Base/Audio/SoundId.hpp"
#include "Core/Base/Config/ConfigSection.hpp"
#include "SceneUtilities/AssetReference.hpp"

#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

// What playing a sound does when it is already being played.
enum class PlayOperationExistBehaviour { UseFromConfig = -1, RestartFromBeginning, ResumeOrIgnore, StartNew };
constexpr auto EnumTable(PlayOperationExistBehaviour) { return Utilities::OwnNames<PlayOperationExistBehaviour>(); }

// Volume and fades of a whole category. Negative times mean no fade.
struct CategoryPropertyProvider {
    float Volume = 1;
    float FadeInTime = -1, FadeOutTime = -1;
    static void Describe(Utilities::MemberTable& table);
};

// The same for one sound; its volume is added to its category's.
struct AudioPropertyProvider {
    bool Loop = false;
    float Volume = 0;
    float FadeInTime = -1, FadeOutTime = -1;
    static void Describe(Utilities::MemberTable& table);
};

struct AudioPropertyContainer {
    std::string Name;
    bool KeepInMemory = false;
    bool Preload = false;
    AudioPropertyProvider Provider;
    Utilities::AssetReference Sound;
    PlayOperationExistBehaviour ExistBehaviour = PlayOperationExistBehaviour::RestartFromBeginning;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

namespace Corvanne::Utilities {

// Older files say "PlayOneShot" for StartNew. It is still read, and never written.
template <>
struct JsonValue<Core::AudioPropertyContainer> {
    static void Read(const Json& json, Core::AudioPropertyContainer& sound, JsonReader& reader);
    static Json Write(const Core::AudioPropertyContainer& sound, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

namespace Corvanne::Core {

struct CategorySettings {
    std::string Category;
    AudioType SoundType = AudioType::Music;
    bool SingleMode = false;      // a sound stops the category's others
    bool StopOnFocusLost = false; // for categories of sounds
    CategoryPropertyProvider DefaultProvider;
    std::vector<AudioPropertyContainer> SoundPropertyContainers;
    static void Describe(Utilities::MemberTable& table);
};

// How every category and sound is played.
class AudioConfig final : public ConfigSection {
public:
    Utilities::AssetReference AudioMixer;
    int AudioSourcePoolSize = 10;
    float UnusedAssetLifetimeSeconds = 5;
    std::vector<CategorySettings> Categories;

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

// Finds categories and sounds of the configuration by name; a name that occurs twice or not at all is an error. The
// lists may be edited while the game runs, so nothing that was found may be kept.
class AudioConfigsCache {
public:
    void Initialize(const AudioConfig& config);
    const AudioConfig& OriginalConfig() const { return *_config; }
    const CategorySettings& Category(const std::string& name) const;
    const AudioPropertyContainer& Sound(const SoundId& id) const;

private:
    const AudioConfig* _config = nullptr;
};

} // namespace Corvanne::Core
