#pragma once

#include "Engine/Observables/Property.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

// The player's switch for music or sounds. TemporaryMuted silences it for a while without changing the choice.
enum class AudioState { Enabled, Muted, TemporaryMuted };
constexpr auto EnumTable(AudioState) { return Utilities::OwnNames<AudioState>(); }
constexpr bool IsMuted(AudioState state) { return state != AudioState::Enabled; }
inline bool IsMuted(const Property<AudioState>& state) { return IsMuted(state.Value()); }

} // namespace Corvanne::Core
