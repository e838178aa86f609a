#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

namespace Corvanne {

// A text file of this run in the data folder. The file of the run before is kept beside it, older ones go, so that they
// never fill the disk.
class SessionFile {
public:
    explicit SessionFile(std::string name) : _name(std::move(name)) {}

    // Opens the file at the first line. What can't be written is lost, and the log tells it once.
    void WriteLine(std::string_view line);
    std::filesystem::path Path() const;

private:
    void TryWriteLine(std::string_view line);

    std::string _name;
    std::ofstream _file;
    bool _isFailing = false;
};

} // namespace Corvanne
