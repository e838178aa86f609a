#pragma once

#include <cstdint>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

namespace Corvanne {

// A text file in the folder Logs of the data folder, which each run continues. One that has grown too long is copied
// and then emptied, never replaced, so that whoever follows it hears of the next run too.
class LogFile {
public:
    // In bytes. A run that finds more begins the file anew.
    static constexpr std::uintmax_t Longest = 20'000'000;

    explicit LogFile(std::string name) : _name(std::move(name)) {}

    // Opens the file at the first line. What can't be written is lost, and the log says so once.
    void WriteLine(std::string_view line);
    // What this run has written.
    std::string Lines() const;
    std::filesystem::path Path() const;

private:
    void Open();
    void TryWriteLine(std::string_view line);

    std::string _name;
    std::ofstream _file;
    std::uintmax_t _begin = 0; // of what this run writes
    bool _isFailing = false;
};

} // namespace Corvanne
