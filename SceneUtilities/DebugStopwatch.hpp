#pragma once

#include <chrono>
#include <cstdint>
#include <string>
#include <vector>

namespace Corvanne::Utilities {

// Times a step of the program, in milliseconds and frames, and writes it to the log when it ends. Steps inside it are
// made with it as their parent, end before it and are listed below it, the longest first.
class DebugStopwatch {
public:
    explicit DebugStopwatch(std::string context) : DebugStopwatch(std::move(context), nullptr) {}
    DebugStopwatch(std::string context, DebugStopwatch& parent) : DebugStopwatch(std::move(context), &parent) {}
    DebugStopwatch(const DebugStopwatch&) = delete;
    ~DebugStopwatch();

private:
    struct Record {
        std::string Context;
        std::int64_t Frames;
        std::int64_t ElapsedMs;
        std::vector<Record> Records;
    };
    DebugStopwatch(std::string context, DebugStopwatch* parent);
    static void Append(int indent, Record& record, std::string& text);

    std::string _context;
    DebugStopwatch* _parent;
    std::vector<Record> _records;
    std::int64_t _frame;
    std::chrono::steady_clock::time_point _start;
};

} // namespace Corvanne::Utilities
