#pragma once

#include <string>
#include <vector>

namespace Corvanne::Core {

// The social network's own advertisements, and what they may do with a player's data.
class AudienceNetwork {
public:
    static void SetDataProcessingOptions(const std::vector<std::string>& options);
    static void SetDataProcessingOptions(const std::vector<std::string>& options, int country, int state);
};

} // namespace Corvanne::Core
