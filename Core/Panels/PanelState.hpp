/*
 * Defines the stages of a panel's showing and its answers to the Back key, with name tables for
 * both. The two helpers count a panel in transition as already being in the state it is heading
 * for.
 */
#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

enum class PanelState { Hide, Show, Hiding, Showing };
constexpr auto EnumTable(PanelState) { return Utilities::OwnNames<PanelState>(); }
constexpr bool IsShownOrShowing(PanelState state) { return state == PanelState::Show || state == PanelState::Showing; }
constexpr bool IsHiddenOrHiding(PanelState state) { return !IsShownOrShowing(state); }

// What a panel does with the Back key while it is initialised.
enum class BackButtonHandle { Ignore, Block, Hide, HandleBack = Hide };
constexpr auto EnumTable(BackButtonHandle)
{
    using enum BackButtonHandle;
    // Hide and HandleBack are one value with two names, and both are listed so that each name has
    // an entry.
    return std::to_array<Utilities::EnumEntry<BackButtonHandle>>(
        {{Ignore, "Ignore"}, {Block, "Block"}, {Hide, "Hide"}, {HandleBack, "HandleBack"}});
}

} // namespace Corvanne::Core
