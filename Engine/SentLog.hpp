#pragma once

#include "Utilities/NamedValues.hpp"

#include <string_view>

namespace Corvanne {

// Everything that outside services would be told, line by line in the file Logs/Analytics.jsonl of the data folder, in
// the order in which it left the game:
//
//     {"at":"2026-01-15T12:00:08.83","to":"Orbisk","spot":"undo_tapped","campaign":"undo_video"}
//     {"at":"2026-01-15T12:00:09.11","to":"Firebase","event":"level_started","params":{"level_number":"8"}}
//
// A run's first line tells the session's number, the player's id and the game's version. Some weeks of play are kept,
// and a few more in Analytics.jsonl.previous.
class SentLog {
public:
    // Belongs to the main thread.
    static void Write(std::string_view service, const Utilities::Json& details);
    static void WriteEvent(std::string_view service, const std::string& name, const Utilities::NamedValues& params);
    // What this run has written.
    static std::string Lines();
};

} // namespace Corvanne
