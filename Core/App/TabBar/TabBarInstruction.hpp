#pragma once

#include "Engine/Object.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Core {

// What the tab bars of a menu are told from outside, by their keys: where to begin, and what is closed.
class TabBarInstruction final : public Object {
public:
    struct TabBarInstructionModel {
        int InitScreenIndex = 0;
        bool ReturnToPrevScreen = false; // the tab bar remembers here where it was left
        std::vector<int> DisabledScreensIndexes;
    };
    std::map<std::string, TabBarInstructionModel> Instructions;
};

} // namespace Corvanne::Core
