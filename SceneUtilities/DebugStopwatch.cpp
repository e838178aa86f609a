/*
 * Measures from construction to destruction and builds a tree of records on the way. A stopwatch
 * with a parent hands its record up when it ends. The outermost one writes the whole tree as a
 * single log entry, so nothing appears before it ends.
 */
#include "SceneUtilities/DebugStopwatch.hpp"

#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

#include <fmt/format.h>
#include <map>

namespace Corvanne::Utilities {

DebugStopwatch::DebugStopwatch(std::string context, DebugStopwatch* parent)
    : _context(std::move(context)),
      _parent(parent),
      _frame(Time::FrameCount()),
      _start(std::chrono::steady_clock::now())
{
}

DebugStopwatch::~DebugStopwatch()
{
    auto elapsed = std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - _start);
    Record record{std::move(_context), Time::FrameCount() - _frame, elapsed.count(), std::move(_records)};
    if (_parent) {
        // Touches the parent, which must therefore still be alive.
        _parent->_records.push_back(std::move(record));
        return;
    }
    std::string text;
    Append(0, record, text);
    text.pop_back(); // the log ends the last line itself
    Log::Info(text);
}

void DebugStopwatch::Append(int indent, Record& record, std::string& text)
{
    // Two dashes for each level: a step at indent 2 starts with "----".
    text += fmt::format("{:-<{}}Elapsed={}ms; Frames={}", "", 2 * indent, record.ElapsedMs, record.Frames);
    if (record.Records.empty()) {
        text += fmt::format(" - {}\n", record.Context);
        return;
    }
    std::int64_t sum = 0;
    // A multimap, since steps that took equally long must both be listed. The pointers hold
    // because the records don't change meanwhile.
    std::multimap<std::int64_t, Record*, std::greater<>> longestFirst;
    for (auto& child : record.Records) {
        sum += child.ElapsedMs;
        longestFirst.emplace(child.ElapsedMs, &child);
    }
    text += fmt::format("; Child={} ({}ms) - {}:\n", record.Records.size(), sum, record.Context);
    for (auto& [elapsed, child] : longestFirst)
        Append(indent + 1, *child, text);
}

} // namespace Corvanne::Utilities
