#pragma once

#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// One entry of a list of content that the makers publish.
struct ContentItem {
    std::string Key, Link;
    std::vector<std::string> Previews, Tags;
};

} // namespace Corvanne::Orbisk
