#pragma once

#include "Utilities/Json.hpp"

#include <map>
#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// Keeps a screen that came from outside within bounds, before anything is made of it: it can't hold the game up by its
// size, and uses only those parts of the game that are there for offers.
class BundleCheck {
public:
    // Reads the text of a bundle. Throws a JsonError that names the place.
    static Utilities::Json Read(std::string_view text, std::string_view name);

private:
    explicit BundleCheck(std::string_view name) : _reader(std::string(name)) {}
    void Look(const Utilities::Json& part, int depth);
    void LookAt(const std::string& text);
    int CountNodes(const Utilities::Json& node);
    int CountNodesOf(const std::string& path);

    Utilities::JsonReader _reader;
    std::size_t _letters = 0;
    std::map<std::string, int> _nodesOf; // templates
};

} // namespace Corvanne::Orbisk
