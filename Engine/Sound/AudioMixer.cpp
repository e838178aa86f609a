/*
 * Keeps one table of groups for the whole program and turns decibels into the factor that samples
 * are multiplied by. Use fills the table; Set and Get then reach a group by the name of its
 * volume, Factor by the name of the group itself.
 */
#include "Engine/Sound/AudioMixer.hpp"

#include "Engine/Assets/Assets.hpp"

namespace Corvanne {

namespace {

struct Group {
    float level; // of the file
    float volume = 0;
};
std::map<std::string, Group, std::less<>> groups;

Group* Find(std::string_view name)
{
    auto found = groups.find(name);
    return found == groups.end() ? nullptr : &found->second;
}

Group* FindByVolume(std::string_view volume)
{
    constexpr std::string_view ending = "Volume";
    return volume.ends_with(ending) ? Find(volume.substr(0, volume.size() - ending.size())) : nullptr;
}

} // namespace

void AudioMixer::Use(std::string_view path)
{
    std::map<std::string, float> levels;
    Utilities::JsonReader reader{std::string(path)};
    reader.Read(Assets::Json(path), levels);
    // Emptied only once the file is read, so an exception leaves the old groups in place. The new
    // ones begin at volume 0.
    groups.clear();
    for (auto& [name, level] : levels)
        groups[name] = {level};
}

bool AudioMixer::HasGroup(std::string_view group) { return Find(group); }

bool AudioMixer::Set(std::string_view volume, float decibels)
{
    auto group = FindByVolume(volume);
    if (group)
        group->volume = decibels;
    return group;
}

float AudioMixer::Get(std::string_view volume)
{
    auto group = FindByVolume(volume);
    return group ? group->volume : 0;
}

float AudioMixer::Factor(std::string_view name)
{
    auto group = Find(name);
    if (!group)
        return 1;
    // A level of -3 and a volume of -17 make -20 decibels, a factor of 0.1. Silence is compared
    // with the volume alone, not with the sum.
    return group->volume <= Silence ? 0 : std::pow(10.f, (group->level + group->volume) / 20);
}

} // namespace Corvanne
