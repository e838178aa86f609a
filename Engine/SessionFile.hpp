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

    // Opens the file at the first line. Throws std::runtime_error when nothing can be written.
    void WriteLine(std::string_view line);
    std::filesystem::path Path() const;

private:
    std::string _name;
    std::ofstream _file;
};

} // namespace Corvanne
