#include "Engine/Sound/AudioMixer.hpp"

#include <cmath>

namespace Corvanne {

namespace {

struct Group {
    std::string_view name, volume;
    float decibels;
} groups[] = {{"Sound", "SoundVolume", 0}, {"Music", "MusicVolume", 0}};

Group* Find(std::string_view Group::* member, std::string_view text)
{
    for (auto& group : groups)
        if (group.*member == text)
            return &group;
    return nullptr;
}

} // namespace

bool AudioMixer::HasGroup(std::string_view group) { return Find(&Group::name, group); }

bool AudioMixer::Set(std::string_view volume, float decibels)
{
    auto group = Find(&Group::volume, volume);
    if (group)
        group->decibels = decibels;
    return group;
}

float AudioMixer::Get(std::string_view volume)
{
    auto group = Find(&Group::volume, volume);
    return group ? group->decibels : 0;
}

float AudioMixer::Factor(std::string_view name)
{
    auto group = Find(&Group::name, name);
    if (!group)
        return 1;
    return group->decibels <= Silence ? 0 : std::pow(10.f, group->decibels / 20);
}

} // namespace Corvanne
