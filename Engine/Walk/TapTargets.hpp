#pragma once

#include "Engine/Scene/Node.hpp"

#include <vector>

namespace Corvanne {

// What somebody who looks at the screen could press: everything that answers to a finger on its middle.
class TapTargets {
public:
    // All that might; whether something else lies over it is not asked yet.
    static std::vector<Node*> Possible();
    static bool IsFree(const Node& node);
};

} // namespace Corvanne
