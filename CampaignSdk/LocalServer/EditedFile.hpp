#pragma once

#include "Utilities/Json.hpp"

#include <filesystem>
#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// A JSON object in a file that a person may edit while the game runs. A missing file holds an empty one.
class EditedFile {
public:
    explicit EditedFile(std::filesystem::path path) : _path(std::move(path)) {}

    // Answers whether there is something new. A broken text is logged once, and what was read before stays.
    bool Refresh();
    const Utilities::Json& Content() const { return _content; }
    std::string Name() const { return _path.string(); }

private:
    std::filesystem::path _path;
    std::string _text = "{}";
    std::string _problem;               // the last one that was told
    std::vector<std::string> _repeated; // names that were told to stand twice
    Utilities::Json _content = Utilities::Json::object();
};

} // namespace Corvanne::Orbisk
