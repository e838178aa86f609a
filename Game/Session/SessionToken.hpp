#pragma once

#include "Engine/Flows/Task.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne::Pimbrel {

// How one board ended: WinLevel on the last of its order, WinSubLevel on any other.
enum class SessionResult { ExitLevel, FailLevel, WinLevel, WinSubLevel };
constexpr auto EnumTable(SessionResult) { return Utilities::OwnNames<SessionResult>(); }

// Lets others wait for the end of a board, and keeps how it ended.
class SessionToken {
public:
    using SessionResult = Pimbrel::SessionResult;

    Task<bool> WaitForResult() const { return _finished.GetTask(); }
    SessionResult Result() const { return _result; }
    void Finish(SessionResult result)
    {
        _result = result;
        _finished.TrySet(true);
    }

private:
    CompletionSource<bool> _finished;
    SessionResult _result = SessionResult::ExitLevel;
};

} // namespace Corvanne::Pimbrel
