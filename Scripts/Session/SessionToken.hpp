#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

// How one board ended: WinLevel on the last of its order, WinSubLevel on any other.
enum class SessionResult { ExitLevel, FailLevel, WinLevel, WinSubLevel };
constexpr auto EnumTable(SessionResult)
{
    using enum SessionResult;
    return std::to_array<Utilities::EnumEntry<SessionResult>>(
        {{ExitLevel, "ExitLevel"}, {FailLevel, "FailLevel"}, {WinLevel, "WinLevel"}, {WinSubLevel, "WinSubLevel"}});
}

} // namespace Corvanne::Pimbrel
