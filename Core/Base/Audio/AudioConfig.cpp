/*
 * Describes the audio configuration to the member tables, through which it is read and written,
 * and looks up its entries by name. AudioConfigsCache first checks the whole configuration for
 * duplicates in Initialize and then answers from the same lists, without an index of its own. The
 * JSON functions at the end wrap the table of a sound to accept an older key as well.
 */
#include "Core/Base/Audio/AudioConfig.hpp"

#include <algorithm>
#include <set>
#include <stdexcept>

namespace Corvanne::Core {

using Utilities::MemberTable;

namespace {

// Leaves out UseFromConfig for a configured sound, because this setting is the very one that
// UseFromConfig refers to. It makes sense only as an argument of a play call.
bool CanDrawEnumOption(PlayOperationExistBehaviour behaviour)
{
    return behaviour != PlayOperationExistBehaviour::UseFromConfig;
}

} // namespace

void CategoryPropertyProvider::Describe(MemberTable& table)
{
    table.Member("Volume", &CategoryPropertyProvider::Volume).Range(0, 1);
    table.Member("FadeInTime", &CategoryPropertyProvider::FadeInTime);
    table.Member("FadeOutTime", &CategoryPropertyProvider::FadeOutTime);
}

void AudioPropertyProvider::Describe(MemberTable& table)
{
    table.Member("Loop", &AudioPropertyProvider::Loop);
    // May be negative, unlike the category's volume, because it is an offset to it: a category at
    // 0.8 and a sound at -0.3 give 0.5.
    table.Member("Volume", &AudioPropertyProvider::Volume).Range(-1, 1);
    table.Member("FadeInTime", &AudioPropertyProvider::FadeInTime);
    table.Member("FadeOutTime", &AudioPropertyProvider::FadeOutTime);
}

void AudioPropertyContainer::Describe(MemberTable& table)
{
    table.Member("Name", &AudioPropertyContainer::Name);
    table.Member("KeepInMemory", &AudioPropertyContainer::KeepInMemory);
    table.Member("Preload", &AudioPropertyContainer::Preload);
    table.Member("Provider", &AudioPropertyContainer::Provider);
    table.Member("Sound", &AudioPropertyContainer::Sound);
    table.Member("PlayOperationExistBehaviour", &AudioPropertyContainer::ExistBehaviour).Only(&CanDrawEnumOption);
}

void CategorySettings::Describe(MemberTable& table)
{
    table.Member("Category", &CategorySettings::Category);
    table.Member("SoundType", &CategorySettings::SoundType);
    table.Member("SingleMode", &CategorySettings::SingleMode);
    table.Member("StopOnFocusLost", &CategorySettings::StopOnFocusLost);
    table.Member("DefaultProvider", &CategorySettings::DefaultProvider);
    table.Member("SoundPropertyContainers", &CategorySettings::SoundPropertyContainers);
}

const Utilities::MemberTable& AudioConfig::Members() const { return Utilities::TableOf<AudioConfig>(); }
void AudioConfig::Describe(MemberTable& table)
{
    table.Member("AudioMixer", &AudioConfig::AudioMixer);
    table.Member("AudioSourcePoolSize", &AudioConfig::AudioSourcePoolSize);
    table.Member("UnusedAssetLifetimeSeconds", &AudioConfig::UnusedAssetLifetimeSeconds);
    // The key differs from the field's name; renaming the key would make existing files lose their
    // categories.
    table.Member("CategorySettings", &AudioConfig::Categories);
}

// Keeps a pointer, so the configuration must outlive the cache. Sounds are compared by category
// and name together, so two categories may each have a sound of the same name, but one category
// may not have it twice.
void AudioConfigsCache::Initialize(const AudioConfig& config)
{
    _config = &config;
    std::set<std::string> categories;
    std::set<SoundId> sounds;
    for (auto& category : config.Categories) {
        if (!categories.insert(category.Category).second)
            throw std::invalid_argument("AudioConfig has the category " + category.Category + " twice");
        for (auto& sound : category.SoundPropertyContainers)
            if (SoundId id(category.Category, sound.Name); !sounds.insert(id).second)
                throw std::invalid_argument("AudioConfig has the sound " + id.ToString() + " twice");
    }
}

const CategorySettings& AudioConfigsCache::Category(const std::string& name) const
{
    auto found = std::ranges::find(_config->Categories, name, &CategorySettings::Category);
    if (found == _config->Categories.end())
        throw std::out_of_range("AudioConfig has no category " + name);
    return *found;
}

// An unknown category and an unknown name within a known category end in the same exception. The
// reference points into the configuration's own list.
const AudioPropertyContainer& AudioConfigsCache::Sound(const SoundId& id) const
{
    auto category = std::ranges::find(_config->Categories, id.Category, &CategorySettings::Category);
    if (category != _config->Categories.end())
        for (auto& sound : category->SoundPropertyContainers)
            if (sound.Name == id.Name)
                return sound;
    throw std::out_of_range("AudioConfig has no sound " + id.ToString());
}

} // namespace Corvanne::Core

namespace Corvanne::Utilities {

using Core::AudioPropertyContainer;

void JsonValue<AudioPropertyContainer>::Read(const Json& json, AudioPropertyContainer& sound, JsonReader& reader)
{
    ReadMembers(TableOf<AudioPropertyContainer>(), json, &sound, reader);
    bool playOneShot = false;
    if (json.contains("PlayOneShot"))
        reader.ReadAt("PlayOneShot", json["PlayOneShot"], playOneShot);
    // Runs after the members are read, so a true "PlayOneShot" wins over
    // "PlayOperationExistBehaviour" in the same object. If it is false or absent, the value read
    // before stays.
    if (playOneShot)
        sound.ExistBehaviour = Core::PlayOperationExistBehaviour::StartNew;
}

Json JsonValue<AudioPropertyContainer>::Write(const AudioPropertyContainer& sound, JsonWriter& writer)
{
    return WriteMembers(TableOf<AudioPropertyContainer>(), &sound, writer);
}

} // namespace Corvanne::Utilities
