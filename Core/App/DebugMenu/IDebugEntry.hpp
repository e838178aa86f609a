#pragma once

#include "SceneUtilities/Prefs.hpp"

#include <string>

namespace Corvanne::Core {

// What the debug menu does after a page has been drawn.
enum class DebugEntryResult { Nothing, Close, Restart, Quit };

// One page of the debug menu. Every bound one is shown, including those of the running module.
struct IDebugEntry {
    virtual std::string Name() const = 0;
    // Behind a foldout, or always open.
    virtual bool Foldable() const { return true; }
    // Pages stand in ascending order.
    virtual float SortingWeight() const = 0;
    // Draws the page with GUITools and answers to what is pressed on it.
    virtual DebugEntryResult Draw(Utilities::Prefs& prefs) = 0;
    virtual ~IDebugEntry() = default;
};

} // namespace Corvanne::Core
