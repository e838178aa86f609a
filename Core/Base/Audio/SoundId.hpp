#pragma once

#include "Engine/Log.hpp"
#include "Utilities/EnumTable.hpp"

#include <compare>
#include <concepts>
#include <string>
#include <string_view>

namespace Corvanne::Core {

// Which group of the mixer a category belongs to, and which switch of the player mutes it.
enum class AudioType { Music, Sound };
constexpr auto EnumTable(AudioType) { return Utilities::OwnNames<AudioType>(); }

// Names one sound: its category is the name of an enumeration, the sound one of its values. An enumeration becomes a
// category by a constant next to its table: `constexpr AudioCategory AudioCategoryOf(CommonSounds) { return {…}; }`.
struct SoundId {
    std::string Category, Name;

    SoundId() = default;
    SoundId(std::string category, std::string name) : Category(std::move(category)), Name(std::move(name)) {}
    // "Category.Name"; further parts are ignored.
    SoundId(std::string_view fullId);
    SoundId(const char* fullId) : SoundId(std::string_view(fullId)) {}
    SoundId(const std::string& fullId) : SoundId(std::string_view(fullId)) {}
    template <Utilities::ListedEnum Key>
    SoundId(Key key) : Category(TypeName(typeid(Key))), Name(Utilities::EnumName(key))
    {
    }

    std::string ToString() const { return Category + "." + Name; }
    auto operator<=>(const SoundId&) const = default;
};

struct AudioCategory {
    AudioType SoundType = AudioType::Sound;
    bool SingleMode = false;
};

// The framework's own sounds.
enum class CommonSounds {
    DefaultClick,
    LockedClick,
    UnlockEffect,
    TubeWhoosh,
    ProgressBarMove,
    DiscoPartyRewardHighlight,
    DiscoPartyGetReward
};
constexpr auto EnumTable(CommonSounds) { return Utilities::OwnNames<CommonSounds>(); }
constexpr AudioCategory AudioCategoryOf(CommonSounds) { return {AudioType::Sound, false}; }
// For commands to the whole category.
struct CommonAudioCategories {
    static constexpr auto CommonSounds = "CommonSounds";
};

} // namespace Corvanne::Core
